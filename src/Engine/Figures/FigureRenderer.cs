using System.Numerics;
using Brix;

namespace Engine;

/// <summary>A figure standing in the world on its ground point, with shadow, ring and life bar.</summary>
public sealed class FigureRenderer : Renderer
{
    private Puppet? puppet;

    /// <summary>The figure itself: dress it, play its clips, listen to their moments.</summary>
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

    public LifeBar Life { get; } = new();
    public bool Shadow { get; set; } = true;

    /// <summary>Whether it stands in a ring: the thin gold one of the player's hero, if no other is chosen.</summary>
    public bool Ring { get; set; }

    /// <summary>The effect that is its ring.</summary>
    public string RingEffect { get; set; } = "ring";

    public override bool Lit => true;

    /// <summary>A socket's place in the world now.</summary>
    public Vector3 Socket(string name) => Transform.ToWorld(new(Puppet.Socket(name) * PictureSpace.Pixel, 0));

    public override void Draw(DrawList list)
    {
        if (puppet == null) return;
        list.Push(PictureSpace.ToWorld);
        float here = Puppet.Whole;
        if (Shadow) GroundMarks.Shadow(list, Puppet.Data.Radius * Puppet.Data.Scale, here);
        if (Ring) EffectLibrary.Find(RingEffect).Draw(list, Vector2.Zero, 0, 1, Color.White.WithAlpha(here));
        Puppet.Draw(list, Vector2.One, SharedMaterial);
        // Sparks shine and bars are read by themselves, whatever the light.
        list.Tint = Color.White;
        list.Haze = Color.Clear;
        if (here is > 0 and < 1) Sparkle(list, 1 - here);
        if (here > 0) Life.Draw(list, Puppet.Socket("top"));
        list.Pop();
    }

    /// <summary>A few sparks where the figure is falling apart, one after the other.</summary>
    private void Sparkle(DrawList list, float gone)
    {
        const int sparks = 4;
        EffectData effect = EffectLibrary.Find("sparkle");
        float width = Puppet.Data.Radius * PictureSpace.PixelsPerUnit,
            height = Puppet.Data.Height * PictureSpace.PixelsPerHeight * .6f;
        for (int i = 0; i < sparks; i++)
        {
            float age = (gone - (float)i / sparks * .6f) / .4f;
            if (age is < 0 or >= 1) continue;
            float side = i * .618f % 1 * 2 - 1;
            effect.Draw(list, new(side * width, height * (i + age) / sparks), effect.FrameAt(age * effect.Time));
        }
    }

    protected override void OnFrame(float delta) => puppet?.Advance(delta);
}
