using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// A figure as an interface element, standing in the middle of its rectangle's lower edge.
/// It goes on moving while the game's time stands still.
/// </summary>
public sealed class FigureImage : Graphic
{
    private Puppet? puppet;

    public Puppet Puppet =>
        puppet ?? throw new InvalidOperationException($"{this} has no figure yet: set Figure to its name first.");

    /// <summary>
    /// The figure's name; with none, nothing is drawn. Setting one makes a new figure, undressed and idling.
    /// </summary>
    public string? Figure
    {
        get => puppet?.Data.Name;
        set
        {
            puppet = value == null ? null : new(value);
            puppet?.Play("idle");
        }
    }

    /// <summary>Reference px for one px of the figure's pictures.</summary>
    public float Scale { get; set; } = 1;
    public bool Shadow { get; set; } = true;

    public override void Draw(DrawList list)
    {
        if (puppet == null) return;
        Rect area = Area;
        list.Push(Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateTranslation(area.Center.X, area.Y, 0));
        if (Shadow) GroundMarks.Shadow(list, Puppet.Data.Radius * Puppet.Data.Scale, Puppet.Whole * Shown.A);
        Puppet.Color = Shown;
        Puppet.Grey = Grey;
        Puppet.Draw(list, Vector2.One, Material);
        list.Pop();
    }

    protected override void OnFrame(float delta) => puppet?.Advance(Clock.UnscaledDelta);
}
