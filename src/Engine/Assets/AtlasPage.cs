using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Engine;

/// <summary>One page of pictures. It is read when the first of them is drawn, at the scale that suits the window.</summary>
internal sealed class AtlasPage(Catalogue owner, string name, string folder, Vector2 size, Vector2 white, string[] files)
{
    private static readonly WindowFit reference = new();
    private Texture? texture;
    private Sprite? whiteSpot;
    private Task<PageFile>? ahead;
    private bool half;

    /// <summary>In reference px, whatever scale is loaded.</summary>
    public Vector2 Size => size;

    /// <summary>A white spot on the page, for plain areas among its pictures.</summary>
    public Sprite White =>
        whiteSpot ??= new Sprite(this, new(white, Vector2.Zero), Sprite.Middle, default, "white") with { Size = Vector2.One };

    public Texture Texture => texture ??= Load();

    /// <summary>Pictures half as large suffice for the smallest windows, and cost them far less.</summary>
    private static bool HalfSuffices => reference.Scale(new(Screen.Width, Screen.Height)) <= .5f;

    /// <summary>Whether it should go over to the large pictures: the window has grown, or they are read at last. It never goes back: that would only cost time.</summary>
    public bool Outgrown => half && !HalfSuffices && ahead is not { IsCompleted: false };

    public void Grow() => Load();

    public void Forget() => (texture, whiteSpot, half, ahead) = (null, null, false, null);

    /// <summary>Reads the page at the scale that suits the window, into the texture it already has or a new one.</summary>
    private Texture Load()
    {
        half = HalfSuffices || (owner.SmallFirst && texture is null);
        string path = PathOf(half);
        Texture? into = texture;
        try
        {
            using PageFile page = ahead?.GetAwaiter().GetResult() ?? new(path);
            Read(page, ref into);
            ahead = half && !HalfSuffices ? Task.Run(() => new PageFile(PathOf(half: false)).Unpack()) : null;
            return into;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            (half, ahead) = (false, null);
            string standIn = texture is null ? "a pattern stands" : "smaller ones stand";
            Log.Error($"The pictures in {path} can't be read, {standIn} in for them: {e.Message}");
            if (into != texture) into?.Dispose();
            return texture ?? Graphics.Missing;
        }
    }

    private string PathOf(bool half) => Path.Combine(folder, files[half ? ^1 : 0]);

    private void Read(PageFile page, [NotNull] ref Texture? into)
    {
        const int stripRows = 64;
        if (into != null) into.Resize(page.Width, page.Height);
        // What stands in the world is shown at about its own size.
        else if (name is "world" or "effects" || name.StartsWith("field_", StringComparison.Ordinal))
            into = new(page.Width, page.Height, name: name);
        else into = Texture.WithSmaller(page.Width, page.Height, name);
        for (int y = 0; y < page.Height; y += stripRows)
        {
            int rows = Math.Min(stripRows, page.Height - y);
            into.Update(0, y, page.Width, rows, page.Read(rows));
        }
    }
}
