using System.Numerics;

namespace Engine;

/// <summary>
/// One page of pictures. It is read when the first of them is drawn, at the scale that suits the window. Its texture
/// may be replaced or dropped between two frames, so whoever draws asks for it each time.
/// </summary>
internal sealed class AtlasPage(
    Atlas atlas, string name, Vector2 size, Vector2 white, string largeFile, string smallFile)
{
    /// <summary>What a frame reads of the large pictures: a few milliseconds' work.</summary>
    private const int BytesPerFrame = 4 << 20;

    private static readonly WindowFit reference = new();
    private Texture? texture;
    private Sprite? whiteSpot;
    private PageFile? reading;
    private bool small, damaged;
    private long lastDrawn;

    /// <summary>In reference px, whatever scale is loaded.</summary>
    public Vector2 Size => size;

    /// <summary>A white spot on the page, for plain areas among its pictures.</summary>
    public Sprite White => whiteSpot ??=
        new Sprite(this, new(white, Vector2.Zero), Sprite.Middle, default, "white") with { Size = Vector2.One };

    public Texture Texture
    {
        get
        {
            lastDrawn = atlas.Frame;
            if (texture is null && !damaged) Read(half: HalfSuffices || atlas.SmallFirst, long.MaxValue);
            return texture ?? Graphics.Missing;
        }
    }

    /// <summary>Frames that were drawn without it since it was last needed.</summary>
    public long Unseen => atlas.Frame - lastDrawn;

    /// <summary>The memory that its pixels take, or are about to.</summary>
    public long Bytes => texture is null ? 0
        : reading is not null ? (long)(size.X * size.Y) * 4
        : (long)texture.Width * texture.Height * 4;

    /// <summary>
    /// Whether it should go over to the large pictures. It never goes back: that would only cost time.
    /// </summary>
    public bool Outgrown => small && !damaged && !HalfSuffices && (reading is not null || Unseen == 0);

    /// <summary>Pictures half as large suffice for the smallest windows, and cost them far less.</summary>
    private static bool HalfSuffices => reference.Scale(new(Screen.Width, Screen.Height)) <= .5f;

    /// <summary>Reads on in the large pictures; the small ones are shown until those are whole.</summary>
    public void Grow() => Read(half: false, atlas.SmallFirst ? BytesPerFrame : long.MaxValue);

    /// <summary>Gives its memory back, to be read anew when it is next drawn.</summary>
    public void Drop()
    {
        texture?.Dispose();
        EndReading();
        (texture, small, damaged) = (null, false, false);
    }

    private void Read(bool half, long bytes)
    {
        string path = half ? smallFile : largeFile;
        try
        {
            reading ??= new(path, MakeTexture);
            if (reading.Read(bytes) is not { } whole) return;
            texture?.Dispose();
            (texture, small) = (whole, half);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            string standIn = texture is null ? "a pattern stands" : "smaller ones stand";
            Log.Error($"The pictures in {path} can't be read, {standIn} in for them: {e.Message}");
            damaged = true;
        }
        EndReading();
    }

    private void EndReading()
    {
        reading?.Dispose();
        reading = null;
    }

    /// <summary>What stands in the world is shown at about its own size, and needs no smaller copies.</summary>
    private Texture MakeTexture(int width, int height) =>
        name is "world" or "effects" || name.StartsWith("field_", StringComparison.Ordinal)
            ? new(width, height, name: name)
            : Texture.WithSmaller(width, height, name);
}
