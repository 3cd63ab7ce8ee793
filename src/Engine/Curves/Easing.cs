namespace Engine;

/// <summary>
/// How a motion gathers and loses speed: a cubic Bézier curve from 0, 0 to 1, 1 by its two handles, as
/// the look's tokens write it.
/// </summary>
public readonly record struct Easing(float X1, float Y1, float X2, float Y2)
{
    public static Easing Linear => new(0, 0, 1, 1);
    public static Easing In => new(.55f, 0, .9f, .4f);
    public static Easing Out => new(.22f, 1, .36f, 1);
    public static Easing InOut => new(.65f, 0, .35f, 1);
    /// <summary>Shoots a little past its end and comes back.</summary>
    public static Easing Back => new(.34f, 1.4f, .64f, 1);

    /// <summary>The easing that art files call by this name.</summary>
    public static bool TryGet(string name, out Easing easing)
    {
        (easing, bool known) = name switch
        {
            "linear" => (Linear, true),
            "in" => (In, true),
            "out" => (Out, true),
            "inOut" => (InOut, true),
            "back" => (Back, true),
            _ => (Linear, false),
        };
        return known;
    }

    /// <summary>The share of the way done after a share of the time.</summary>
    public float At(float time)
    {
        if (!(time > 0)) return 0;
        if (time >= 1) return 1;
        if (X1 == Y1 && X2 == Y2) return time;

        // Newton's steps find the curve's parameter quickly; the shrinking bracket catches them
        // where the curve is steep.
        float low = 0, high = 1, s = time;
        for (int i = 0; i < 16; i++)
        {
            float miss = Along(s, X1, X2) - time;
            if (MathF.Abs(miss) < 1e-6f) break;
            if (miss < 0) low = s;
            else high = s;
            s -= miss / Slope(s, X1, X2);
            if (!(s > low && s < high)) s = (low + high) / 2;
        }
        return Along(s, Y1, Y2);
    }

    private static float Along(float s, float a, float b) =>
        ((1 + 3 * a - 3 * b) * s + 3 * b - 6 * a) * s * s + 3 * a * s;
    private static float Slope(float s, float a, float b) =>
        (3 * (1 + 3 * a - 3 * b) * s + 2 * (3 * b - 6 * a)) * s + 3 * a;
}
