using System.Numerics;
using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>Sparks around a part for a moment: how a great step up is seen. They take no presses.</summary>
public sealed class Sparkles : Graphic
{
    private const float Seconds = .9f, Stagger = .05f, Turn = 2.4f, Reach = .62f, Size = 1.5f;
    private const int Sparks = 8;

    private float time = Seconds;

    public Sparkles() => Hit = false;

    public bool IsPlaying => time < Seconds;

    /// <summary>Nothing is seen of a part that doesn't show.</summary>
    public static void Play(SceneObject part)
    {
        if (!part.ActiveInHierarchy) return;
        Sparkles around = part.GetBelow<Sparkles>() ?? Parts.Layers().Cover().Under(part).Add<Sparkles>();
        around.time = 0;
    }

    public override void Draw(DrawList list)
    {
        if (!IsPlaying) return;
        EffectData spark = EffectLibrary.Find("sparkle");
        for (int i = 0; i < Sparks; i++)
        {
            float age = (time - i * Stagger) / (Seconds - Sparks * Stagger);
            if (age is < 0 or >= 1) continue;
            (float up, float aside) = MathF.SinCos(i * Turn);
            Vector2 at = Area.Center + Reach * (1 + .2f * age) * new Vector2(aside, up) * Area.Size;
            spark.Draw(list, at, spark.FrameAt(age * spark.Time), Size);
        }
    }

    protected override void OnLateFrame(float delta)
    {
        if (IsPlaying) time += Clock.UnscaledDelta;
    }

    protected override void OnDisabled() => time = Seconds;
}
