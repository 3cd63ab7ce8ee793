using Brix;

namespace Engine;

/// <summary>An area with round corners, cut into level strips: the middle, and thin ones above and below it.</summary>
internal readonly struct RoundCorners(Rect area, float radius)
{
    private readonly int rounded = (int)MathF.Min(radius, MathF.Min(area.Width, area.Height) / 2);

    public int Count => 1 + 2 * rounded;

    public Rect this[int strip]
    {
        get
        {
            if (strip == 0) return new(area.X, area.Y + rounded, area.Width, area.Height - 2 * rounded);
            (int y, int upper) = Math.DivRem(strip - 1, 2);
            float rise = rounded - y - .5f, inset = rounded - MathF.Sqrt(rounded * rounded - rise * rise);
            return new(area.X + inset, upper == 0 ? area.Y + y : area.YMax - y - 1, area.Width - 2 * inset, 1);
        }
    }
}
