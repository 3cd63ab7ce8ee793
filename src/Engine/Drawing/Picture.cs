namespace Engine;

/// <summary>Pixels in memory: red, green, blue, alpha, colour already multiplied by alpha, uppermost row first.</summary>
public sealed record Picture(int Width, int Height, byte[] Pixels)
{
    /// <summary>Reads a PNG file's bytes; the name is for the error.</summary>
    public static Picture Decode(ReadOnlySpan<byte> png, string name) => Backend.PictureFile.Decode(png, name);

    public void SavePng(string path) => Backend.PictureFile.SavePng(this, path);

    public (byte R, byte G, byte B, byte A) this[int x, int y]
    {
        get
        {
            int i = (y * Width + x) * 4;
            return (Pixels[i], Pixels[i + 1], Pixels[i + 2], Pixels[i + 3]);
        }
    }
}
