using System.Numerics;
using Engine;

namespace Brix;

/// <summary>The light of a moment: it flares up from the ground, sparks rise out of it, and it is gone.</summary>
internal static class Flare
{
    private const float Rise = .3f, SparkRate = 1.6f, SparkStagger = .09f, GoldenAngle = 2.4f;
    private const int Sparks = 7;

    /// <summary>How much of it is left, from 1 to 0.</summary>
    public static float Left(float age, float seconds) => Math.Clamp((seconds - age) / Rise, 0, 1);

    /// <summary>Drawn in pixels around the ground point.</summary>
    /// <param name="height">Of whoever stands in it.</param>
    public static void Draw(DrawList list, float height, float age, float seconds, float size)
    {
        float wide = size * Easing.Out.At(age / Rise), left = Left(age, seconds);
        Vector2 middle = new(0, height / 2);
        EffectLibrary.Find("pool").Draw(list, Vector2.Zero, 0, 1.5f * wide, Color.White.WithAlpha(left));
        EffectLibrary.Find("glow").Draw(list, middle, 0, 2.4f * wide, Color.White.WithAlpha(.45f * left));
        EffectData spark = EffectLibrary.Find("sparkle");
        for (int i = 0; i < Sparks; i++)
        {
            float rising = SparkRate * age / seconds - i * SparkStagger;
            if (rising is < 0 or >= 1) continue;
            (float up, float aside) = MathF.SinCos(i * GoldenAngle);
            Vector2 at = new(aside * 70, up * 40 + 60 * rising);
            spark.Draw(list, middle + size * at, spark.FrameAt(rising * spark.Time));
        }
    }
}
