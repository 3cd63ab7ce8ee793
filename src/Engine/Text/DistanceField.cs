namespace Engine;

/// <summary>Turns how much a shape covers each pixel into the distance to its edge: 128 on it, more inside.</summary>
internal static class DistanceField
{
    private const float Far = 1e10f;

    public static byte[] From(ReadOnlySpan<byte> cover, int width, int height, int reach)
    {
        int fullWidth = width + 2 * reach, fullHeight = height + 2 * reach;
        float[] outside = new float[fullWidth * fullHeight], inside = new float[fullWidth * fullHeight];
        Array.Fill(outside, Far);
        for (int i = 0; i < width * height; i++)
        {
            float a = cover[i] / 255f;
            if (a == 0) continue;
            int at = (i / width + reach) * fullWidth + i % width + reach;
            outside[at] = a < .5f ? (.5f - a) * (.5f - a) : 0;
            inside[at] = a == 1 ? Far : a > .5f ? (a - .5f) * (a - .5f) : 0;
        }
        Squares(outside, fullWidth, fullHeight);
        Squares(inside, fullWidth, fullHeight);
        var field = new byte[fullWidth * fullHeight];
        for (int i = 0; i < field.Length; i++)
            field[i] = (byte)Math.Clamp(128 - (MathF.Sqrt(outside[i]) - MathF.Sqrt(inside[i])) * 127 / reach, 0, 255);
        return field;
    }

    /// <summary>Squared distance to the nearest zero: first along the columns, then along the rows.</summary>
    private static void Squares(float[] grid, int width, int height)
    {
        int longest = Math.Max(width, height);
        Span<float> values = stackalloc float[longest], cuts = stackalloc float[longest + 1];
        Span<int> tops = stackalloc int[longest];
        for (int x = 0; x < width; x++) Sweep(grid, x, width, height, values, cuts, tops);
        for (int y = 0; y < height; y++) Sweep(grid, y * width, 1, width, values, cuts, tops);
    }

    /// <summary>One line: the lower envelope of a parabola on every pixel.</summary>
    private static void Sweep(
        float[] grid, int start, int step, int count, Span<float> values, Span<float> cuts, Span<int> tops)
    {
        for (int i = 0; i < count; i++) values[i] = grid[start + i * step];
        int top = 0;
        tops[0] = 0;
        cuts[0] = float.NegativeInfinity;
        cuts[1] = float.PositiveInfinity;
        for (int q = 1; q < count; q++)
        {
            float cut;
            while ((cut = (values[q] - values[tops[top]] + q * q - tops[top] * tops[top]) / (q - tops[top]) / 2)
                <= cuts[top])
                top--;
            tops[++top] = q;
            cuts[top] = cut;
            cuts[top + 1] = float.PositiveInfinity;
        }
        top = 0;
        for (int q = 0; q < count; q++)
        {
            while (cuts[top + 1] < q) top++;
            grid[start + q * step] = values[tops[top]] + (q - tops[top]) * (q - tops[top]);
        }
    }
}
