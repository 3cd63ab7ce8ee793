namespace Engine;

/// <summary>One texture of letters, filled row by row.</summary>
internal sealed class GlyphPage
{
    public const int Width = 4096, Height = 2048;

    private int penX = 1, penY = 1, rowHeight;
    private Texture? texture;

    public Texture Texture => texture ??= new(Width, Height, TextureFormat.Single, name: "letters");

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        if (penX + width >= Width)
        {
            penX = 1;
            penY += rowHeight + 1;
            rowHeight = 0;
        }
        x = penX;
        y = penY;
        if (penY + height >= Height) return false;
        penX += width + 1;
        rowHeight = Math.Max(rowHeight, height);
        return true;
    }

    /// <summary>
    /// Sends a letter with the empty rim that its smooth edges reach into. The rest of a new page is never touched.
    /// </summary>
    public void Write(int x, int y, int width, int height, byte[] field)
    {
        var rimmed = new byte[(width + 2) * (height + 2)];
        for (int row = 0; row < height; row++)
            field.AsSpan(row * width, width).CopyTo(rimmed.AsSpan((row + 1) * (width + 2) + 1));
        Texture.Update(x - 1, y - 1, width + 2, height + 2, rimmed);
    }
}
