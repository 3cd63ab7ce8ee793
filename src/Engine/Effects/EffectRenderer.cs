using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// Plays one effect in the world, its anchor on the object's place. Those that don't repeat switch off at their end.
/// </summary>
public sealed class EffectRenderer : Renderer
{
    private EffectData? data;
    private float time;
    private bool finishing;

    /// <summary>The effect's name; with none, nothing is drawn.</summary>
    public string? Effect
    {
        get => data?.Name;
        set
        {
            data = value == null ? null : EffectLibrary.Find(value);
            time = 0;
            finishing = false;
        }
    }

    public float Scale { get; set; } = 1;
    public Color Color { get; set; } = Color.White;

    /// <summary>Degrees, against the clock; missiles point to the right at 0.</summary>
    public float Turn { get; set; }
    public bool Mirrored { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>The frame shown instead of playing, for effects that are there to choose from.</summary>
    public int? Frame { get; set; }

    /// <summary>Raised when an effect that doesn't repeat has been shown.</summary>
    public SceneEvent Ended { get; } = new();

    /// <summary>Starts again from the first frame.</summary>
    public void Play()
    {
        time = 0;
        finishing = false;
        Enabled = true;
    }

    /// <summary>Lets an effect that repeats end with the round that is being shown.</summary>
    public void Finish()
    {
        if (finishing || data is not { Loop: true, Time: > 0 }) return;
        finishing = true;
        time %= data.Time;
    }

    public override void Draw(DrawList list)
    {
        if (data == null) return;
        // What lies on the ground turns there, not on the screen.
        float height = data.Flat ? EffectData.SeenFromAbove : 1;
        Matrix4x4 turned =
            Matrix4x4.CreateScale(Mirrored ? -1 : 1, 1 / height, 1) * Matrix4x4.CreateRotationZ(Turn * MathF.PI / 180);
        list.Push(turned * Matrix4x4.CreateScale(1, height, 1) * PictureSpace.ToWorld);
        data.Draw(list, Vector2.Zero, Frame ?? data.FrameAt(time), Scale, Color, SharedMaterial);
        list.Pop();
    }

    protected override void OnFrame(float delta)
    {
        time += delta * Speed;
        if (data == null || data.Loop && !finishing || data.Time <= 0 || Frame != null || time < data.Time) return;
        Enabled = false;
        Ended.Raise();
    }
}
