namespace Engine;

/// <summary>
/// How much of each pixel a letter covers, row by row, and where the picture lies from the pen, y down.
/// </summary>
internal sealed record Coverage(byte[] Pixels, int Width, int Height, int Left, int Top)
{
    /// <summary>What stands for a letter that no font has.</summary>
    public static Coverage Box(int em)
    {
        int side = (int)(em * .7f);
        var pixels = new byte[side * side];
        for (int i = 0; i < pixels.Length; i++)
        {
            int x = i % side, y = i / side;
            if (Math.Min(Math.Min(x, side - 1 - x), Math.Min(y, side - 1 - y)) < em / 12) pixels[i] = 255;
        }
        return new(pixels, side, side, em / 10, -side);
    }

    public Coverage UpsideDown() => this with { Pixels = [.. Pixels.Chunk(Width).Reverse().SelectMany(row => row)] };

    public Coverage With(Coverage other)
    {
        int left = Math.Min(Left, other.Left), top = Math.Min(Top, other.Top);
        int width = Math.Max(Left + Width, other.Left + other.Width) - left;
        int height = Math.Max(Top + Height, other.Top + other.Height) - top;
        var pixels = new byte[width * height];
        foreach (Coverage part in (ReadOnlySpan<Coverage>)[this, other])
        {
            for (int i = 0; i < part.Pixels.Length; i++)
            {
                ref byte pixel =
                    ref pixels[(part.Top - top + i / part.Width) * width + part.Left - left + i % part.Width];
                pixel = Math.Max(pixel, part.Pixels[i]);
            }
        }
        return new(pixels, width, height, left, top);
    }
}
