namespace Engine;

/// <summary>One texture of letters, filled row by row.</summary>
internal sealed class GlyphPage
{
    public const int Width = 4096, Height = 2048;

    private readonly byte[] pixels = new byte[Width * Height];
    private int penX = 1, penY = 1, rowHeight, dirtyFrom = int.MaxValue, dirtyTo;
    private Texture? texture;

    public Texture Texture => texture ??= new(Width, Height, TextureFormat.Single, name: "letters");

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        if (penX + width >= Width) (penX, penY, rowHeight) = (1, penY + rowHeight + 1, 0);
        (x, y) = (penX, penY);
        if (penY + height >= Height) return false;
        penX += width + 1;
        rowHeight = Math.Max(rowHeight, height);
        return true;
    }

    public void Write(int x, int y, int width, int height, byte[] field)
    {
        for (int row = 0; row < height; row++) field.AsSpan(row * width, width).CopyTo(pixels.AsSpan((y + row) * Width + x));
        (dirtyFrom, dirtyTo) = (Math.Min(dirtyFrom, y - 1), Math.Max(dirtyTo, y + height + 1));
    }

    /// <summary>Sends the changed rows, with the empty ones around them that smooth edges reach into. The rest of a new page is never touched.</summary>
    public void Send()
    {
        if (dirtyFrom >= dirtyTo) return;
        Texture.Update(0, dirtyFrom, Width, dirtyTo - dirtyFrom, pixels.AsSpan(dirtyFrom * Width, (dirtyTo - dirtyFrom) * Width));
        (dirtyFrom, dirtyTo) = (int.MaxValue, 0);
    }
}
