using System.Diagnostics.CodeAnalysis;
using System.IO.Compression;
using System.Numerics;

namespace Engine;

/// <summary>One page of pictures. It is read when the first of them is asked for, at the scale that suits the window.</summary>
internal sealed class AtlasPage(string name, string folder, Vector2 size, Vector2 white, string[] files)
{
    private static readonly WindowFit reference = new();
    private Texture? texture;
    private Sprite? whiteSpot;
    private bool half;
    private (string Path, Task<PagePixels> Pixels)? ahead;

    /// <summary>In reference px, whatever scale is loaded.</summary>
    public Vector2 Size => size;

    /// <summary>A white spot on the page, for plain areas among its pictures.</summary>
    public Sprite White => whiteSpot ??= new(Texture, new(white / size, Vector2.Zero), Vector2.One, Sprite.Middle, default, "white");

    public Texture Texture => texture ??= Load();

    /// <summary>Pictures half as large suffice for the smallest windows, and cost them far less.</summary>
    private static bool HalfSuffices => reference.Scale(new(Screen.Width, Screen.Height)) <= .5f;

    /// <summary>Goes over to the large pictures once the window has grown. It never goes back: that would only cost time.</summary>
    public void Fit()
    {
        if (half && !HalfSuffices) Load();
    }

    /// <summary>Begins to read the page on another thread, for a window of that size.</summary>
    public void ReadAhead(Vector2 window)
    {
        if (texture != null || ahead != null) return;
        string path = PathOf(reference.Scale(window) <= .5f);
        ahead = (path, Task.Run(() => PagePixels.Read(path)));
    }

    public void Forget() => (texture, whiteSpot, half) = (null, null, false);

    /// <summary>Reads the page at the scale that suits the window, into the texture it already has or a new one.</summary>
    private Texture Load()
    {
        half = HalfSuffices;
        string path = PathOf(half);
        Texture? into = texture;
        try
        {
            Read(path, ref into);
            return into;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            half = false;
            Log.Error($"The pictures in {path} can't be read, a pattern stands in for them: {e.Message}");
            if (into != texture) into?.Dispose();
            return texture ?? Graphics.Missing;
        }
    }

    private string PathOf(bool half) => Path.Combine(folder, files[half ? ^1 : 0]);

    private void Read(string path, [NotNull] ref Texture? into)
    {
        if (ahead is { } begun)
        {
            ahead = null;
            using PagePixels page = begun.Pixels.GetAwaiter().GetResult();
            if (begun.Path == path)
            {
                into = Make(page.Width, page.Height, page.Pixels);
                return;
            }
        }

        const int stripRows = 64;
        using FileStream file = File.OpenRead(path);
        (int width, int height) = PagePixels.ReadSize(file);
        if (into == null) into = Make(width, height);
        else into.Resize(width, height);

        // PERF: strip by strip, for fresh memory for a whole page costs more time than unpacking it.
        using var zip = new ZLibStream(file, CompressionMode.Decompress);
        var strip = new byte[width * stripRows * 4];
        for (int y = 0; y < height; y += stripRows)
        {
            int rows = Math.Min(stripRows, height - y);
            Span<byte> pixels = strip.AsSpan(0, width * rows * 4);
            zip.ReadExactly(pixels);
            into.Update(0, y, width, rows, pixels);
        }
    }

    private Texture Make(int width, int height, ReadOnlySpan<byte> pixels = default)
    {
        var made = new Texture(width, height, TextureFormat.Rgba, pixels, name);
        // PERF: what stands in the world is shown at about its own size; smaller copies cost a tenth of a second a page.
        if (name != "world" && !name.StartsWith("field_", StringComparison.Ordinal)) made.KeepSmaller();
        return made;
    }
}
