using System.Buffers.Binary;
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

    public void Forget() => (texture, whiteSpot, half) = (null, null, false);

    /// <summary>Reads the page at the scale that suits the window, into the texture it already has or a new one.</summary>
    private Texture Load()
    {
        half = HalfSuffices;
        string path = Path.Combine(folder, files[half ? ^1 : 0]);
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

    /// <summary>The file holds width and height as 32-bit numbers, then the pixels as a zlib stream.</summary>
    private void Read(string path, [NotNull] ref Texture? into)
    {
        const int stripRows = 64;
        using FileStream file = File.OpenRead(path);
        Span<byte> head = stackalloc byte[8];
        file.ReadExactly(head);
        int width = BinaryPrimitives.ReadInt32LittleEndian(head), height = BinaryPrimitives.ReadInt32LittleEndian(head[4..]);
        if (width is <= 0 or > 16384 || height is <= 0 or > 16384) throw new InvalidDataException($"A page can't be {width} x {height}.");
        if (into == null)
        {
            into = new(width, height, name: name);
            // PERF: what stands in the world is shown at about its own size; smaller copies cost a tenth of a second a page.
            if (name != "world" && !name.StartsWith("field_", StringComparison.Ordinal)) into.KeepSmaller();
        }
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
}
