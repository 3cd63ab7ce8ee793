using System.Numerics;

namespace Engine;

/// <summary>A half-plane of allowed velocities: those beyond the point, in the direction of the normal.</summary>
internal readonly record struct VelocityLine(Vector2 Point, Vector2 Normal)
{
    public Vector2 Along => new(Normal.Y, -Normal.X);

    /// <summary>How far a velocity lies on the forbidden side.</summary>
    public float Miss(Vector2 velocity) => Vector2.Dot(Point - velocity, Normal);
}

/// <summary>
/// Finds the allowed velocity nearest to a wish by linear programming in the plane: the lines are taken in one by one,
/// and when the best so far breaks the next one, the new best lies on that line.
/// </summary>
internal static class VelocitySolver
{
    private const float Tiny = 1e-5f;

    /// <param name="firm">
    /// The number of lines at the start that hold at any price; when not all can hold, the others give.
    /// </param>
    public static Vector2 Solve(ReadOnlySpan<VelocityLine> lines, int firm, Vector2 wish, float maxSpeed)
    {
        Vector2 best = wish.LengthSquared() > maxSpeed * maxSpeed ? Vector2.Normalize(wish) * maxSpeed : wish;
        int broken = Fit(lines, wish, false, maxSpeed, ref best);
        if (broken < lines.Length) Relax(lines, firm, broken, maxSpeed, ref best);
        return best;
    }

    /// <summary>Returns the first line that cannot hold together with those before it, or their number.</summary>
    private static int Fit(
        ReadOnlySpan<VelocityLine> lines, Vector2 wish, bool isDirection, float maxSpeed, ref Vector2 best)
    {
        for (int i = 0; i < lines.Length; i++)
            if (lines[i].Miss(best) > 0 && !FitOn(lines, i, wish, isDirection, maxSpeed, ref best)) return i;
        return lines.Length;
    }

    private static bool FitOn(
        ReadOnlySpan<VelocityLine> lines, int index, Vector2 wish, bool isDirection, float maxSpeed, ref Vector2 best)
    {
        VelocityLine line = lines[index];
        Vector2 along = line.Along;
        float middle = Vector2.Dot(line.Point, along);
        float room = middle * middle + maxSpeed * maxSpeed - line.Point.LengthSquared();
        if (room < 0) return false;
        room = MathF.Sqrt(room);
        float low = -middle - room, high = -middle + room;

        for (int i = 0; i < index; i++)
        {
            float slope = Vector2.Dot(along, lines[i].Normal), miss = lines[i].Miss(line.Point);
            if (MathF.Abs(slope) <= Tiny)
            {
                if (miss > Tiny) return false;
                continue;
            }
            if (slope > 0) low = MathF.Max(low, miss / slope);
            else high = MathF.Min(high, miss / slope);
            if (low > high) return false;
        }

        float place = isDirection
            ? Vector2.Dot(wish, along) > 0 ? high : low
            : Math.Clamp(Vector2.Dot(wish - line.Point, along), low, high);
        best = line.Point + along * place;
        return true;
    }

    /// <summary>
    /// Not all lines can hold: finds the velocity that breaks the worst broken one least, and no firm one.
    /// </summary>
    private static void Relax(ReadOnlySpan<VelocityLine> lines, int firm, int broken, float maxSpeed, ref Vector2 best)
    {
        Span<VelocityLine> even = stackalloc VelocityLine[lines.Length];
        lines[..firm].CopyTo(even);
        float worst = 0;
        for (int i = Math.Max(broken, firm); i < lines.Length; i++)
        {
            if (lines[i].Miss(best) <= worst) continue;
            int count = firm;
            for (int j = firm; j < i; j++)
                if (Evened(lines[i], lines[j]) is { } line) even[count++] = line;

            Vector2 before = best;
            best = lines[i].Normal * maxSpeed;
            // Fails only by rounding: what was found before is still good.
            if (Fit(even[..count], lines[i].Normal, true, maxSpeed, ref best) < count) best = before;
            worst = lines[i].Miss(best);
        }
    }

    /// <summary>The line on whose allowed side the second one is broken less than the first.</summary>
    private static VelocityLine? Evened(VelocityLine first, VelocityLine second)
    {
        Vector2 normal = second.Normal - first.Normal;
        float length = normal.Length();
        if (length < Tiny) return null;
        float slope = Vector2.Dot(first.Along, second.Normal);
        Vector2 point = MathF.Abs(slope) <= Tiny
            ? (first.Point + second.Point) / 2
            : first.Point + first.Along * (second.Miss(first.Point) / slope);
        return new(point, normal / length);
    }
}
