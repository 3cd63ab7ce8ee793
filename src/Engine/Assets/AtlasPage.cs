using System.Numerics;

namespace Engine;

/// <summary>
/// One page of pictures. It is read when the first of them is drawn, at the scale that suits the window. Its texture
/// may be replaced or dropped between two frames, so whoever draws asks for it each time.
/// </summary>
/// <param name="versions">Its files, from the smallest to the largest.</param>
internal sealed class AtlasPage(Atlas atlas, string name, Vector2 size, Vector2 white, AtlasPage.Version[] versions)
{
    public sealed record Version(float Scale, string Path);

    /// <summary>What a frame reads of larger pictures: a few milliseconds' work.</summary>
    private const int BytesPerFrame = 4 << 20;

    private static readonly WindowFit reference = new();
    private Texture? texture;
    private Sprite? whiteSpot;
    private PageFile? reading;
    private Version? newest;
    private bool damaged;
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
            if (newest is null) Read(atlas.SmallFirst ? versions[0] : Suitable(), long.MaxValue);
            return texture ?? Graphics.Missing;
        }
    }

    /// <summary>Frames that were drawn without it since it was last needed.</summary>
    public long Unseen => atlas.Frame - lastDrawn;

    /// <summary>The reference px that it holds in memory.</summary>
    public long Held => texture is null ? 0 : (long)(size.X * size.Y);

    /// <summary>Whether it should go over to larger pictures. Going back would only cost time.</summary>
    public bool Outgrown => reading is not null || (Unseen == 0 && !damaged && newest?.Scale < Suitable().Scale);

    /// <summary>Reads on in the larger pictures; those it has are shown until they are whole.</summary>
    public void Grow() =>
        Read(reading is null ? Suitable() : newest!, atlas.SmallFirst ? BytesPerFrame : long.MaxValue);

    /// <summary>Gives its memory back, to be read anew when it is next drawn.</summary>
    public void Drop()
    {
        texture?.Dispose();
        reading?.Dispose();
        texture = null;
        reading = null;
        newest = null;
        damaged = false;
    }

    /// <summary>The smallest pictures that the window needn't enlarge.</summary>
    private Version Suitable()
    {
        float scale = reference.Scale(new(Screen.Width, Screen.Height));
        foreach (Version version in versions)
            if (version.Scale >= scale) return version;
        return versions[^1];
    }

    private void Read(Version version, long bytes)
    {
        newest = version;
        try
        {
            reading ??= new(version.Path, MakeTexture);
            if (reading.Read(bytes) is not { } whole) return;
            texture?.Dispose();
            texture = whole;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            string standIn = texture is null ? "a pattern stands" : "smaller ones stand";
            Log.Error($"The pictures in {version.Path} can't be read, {standIn} in for them: {e.Message}");
            damaged = true;
        }
        reading?.Dispose();
        reading = null;
    }

    /// <summary>What stands in the world is shown at about its own size, and needs no smaller copies.</summary>
    private Texture MakeTexture(int width, int height) =>
        name is "world" or "effects" || name.StartsWith("field_", StringComparison.Ordinal)
            ? new(width, height, name: name)
            : Texture.WithSmaller(width, height, name);
}
