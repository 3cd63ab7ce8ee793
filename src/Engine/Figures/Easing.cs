using System.Numerics;

namespace Engine;

/// <summary>How a movement gathers and loses speed: a curve through (0, 0) and (1, 1) bent by two points, as the look's tokens name them.</summary>
public sealed class Easing
{
    private const int Steps = 64;
    private static Dictionary<string, Easing>? known;
    private readonly float[] values = new float[Steps + 1];

    public Easing(Vector2 from, Vector2 to)
    {
        // Walking along the curve in small stretches and noting its height at even steps of x.
        Vector2 last = Vector2.Zero;
        int step = 1;
        for (int i = 1; i <= Steps * 8 && step < Steps; i++)
        {
            float t = i / (Steps * 8f), s = 1 - t;
            Vector2 p = 3 * s * s * t * from + 3 * s * t * t * to + t * t * t * Vector2.One;
            for (; step < Steps && p.X >= (float)step / Steps; step++)
                values[step] = last.Y + (p.Y - last.Y) * ((float)step / Steps - last.X) / MathF.Max(p.X - last.X, 1e-9f);
            last = p;
        }
        values[Steps] = 1;
    }

    /// <summary>The curve of that name in the tokens: "in", "out", "inOut" or "back".</summary>
    public static Easing Named(string name) =>
        (known ??= Read()).TryGetValue(name, out Easing? easing) ? easing : throw new KeyNotFoundException($"There is no easing \"{name}\": the look's tokens have {string.Join(", ", known.Keys)}.");

    public float At(float part)
    {
        float at = Math.Clamp(part, 0, 1) * Steps;
        int i = Math.Min((int)at, Steps - 1);
        return values[i] + (values[i + 1] - values[i]) * (at - i);
    }

    internal static void Reset() => known = null;

    private static Dictionary<string, Easing> Read() =>
        Assets.Catalogue.Read("look/tokens", tokens => tokens.GetProperty("easing").EnumerateObject().ToDictionary(e => e.Name, e => new Easing(e.Value.Point(), e.Value.Point(2)))) ?? [];
}
