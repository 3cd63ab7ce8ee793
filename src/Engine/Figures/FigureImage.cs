using System.Numerics;
using Brix;

namespace Engine;

/// <summary>A figure as an interface element, standing in the middle of its rectangle's lower edge. It goes on moving while the game's time stands still.</summary>
public sealed class FigureImage : Graphic
{
    public Puppet Puppet { get; private set; } = null!;

    /// <summary>The figure's name. Setting another makes a new one, undressed and idling.</summary>
    public string Figure
    {
        get => Puppet.Data.Name;
        set
        {
            Puppet = new(value);
            Puppet.Play("idle");
        }
    }

    /// <summary>Reference px for one px of the figure's pictures.</summary>
    public float Scale { get; set; } = 1;
    public bool Shadow { get; set; } = true;

    public override void Draw(DrawList list)
    {
        Rect area = Area;
        list.Push(Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateTranslation(area.Center.X, area.Y, 0));
        if (Shadow) GroundMarks.Shadow(list, Puppet.Data.Radius * Puppet.Data.Scale, Puppet.Whole * Shown.A);
        (Puppet.Color, Puppet.Grey) = (Shown, Grey);
        Puppet.Draw(list, Vector2.One, Material);
        list.Pop();
    }

    protected override void OnFrame(float delta) => Puppet.Advance(Clock.UnscaledDelta);
}
