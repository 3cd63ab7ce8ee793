namespace Engine;

/// <summary>
/// Letters as distance fields: one picture of each serves every size and outline. Fonts share the pages,
/// and a page is added when the last is full. Letters asked for while texts are laid out are drawn and sent
/// before the frame's first draw.
/// </summary>
public static class GlyphAtlas
{
    /// <summary>Letter size of the stored pictures, and how far around the letter distances are known.</summary>
    private const int Em = 48, Reach = 7;

    /// <summary>Thickest outline in letter sizes.</summary>
    public const float MaxOutline = (Reach - 1f) / Em;

    private static readonly List<GlyphPage> AllPages = [];
    private static readonly List<Glyph> Wanted = [];

    /// <summary>Goes up when all pages are dropped; letters and texts from before ask for theirs anew.</summary>
    internal static int Generation { get; private set; } = 1;

    public static int Pages => AllPages.Count;

    internal static void Want(Glyph glyph)
    {
        if (glyph.Generation == Generation) return;
        glyph.Generation = Generation;
        glyph.Page = null;
        Wanted.Add(glyph);
    }

    /// <summary>Draws and sends what is missing. Costs nothing when nothing is.</summary>
    internal static void Prepare()
    {
        if (Wanted.Count == 0) return;
        Field?[] fields = DrawWanted();
        for (int i = 0; i < fields.Length; i++)
            if (fields[i] is { } field) Place(Wanted[i], field);
        Wanted.Clear();
    }

    /// <summary>
    /// PERF: a new screen brings a hundred letters at half a millisecond each; they don't depend on each other.
    /// </summary>
    private static Field?[] DrawWanted()
    {
        var fields = new Field?[Wanted.Count];
        Parallel.For(0, fields.Length, i => fields[i] = Draw(Wanted[i]));
        return fields;
    }

    private sealed record Field(int Width, int Height, int Left, int Top, byte[] Distances);

    private static Field? Draw(Glyph glyph)
    {
        if (glyph.Font.Cover(glyph, Em) is not var (cover, width, height, left, top)) return null;
        return new(width + 2 * Reach, height + 2 * Reach, left - Reach, top - Reach,
            DistanceField.From(cover, width, height, Reach));
    }

    private static void Place(Glyph glyph, Field field)
    {
        int width = field.Width;
        int height = field.Height;
        if (AllPages.Count == 0 || !AllPages[^1].TryPlace(width, height, out int x, out int y))
        {
            AllPages.Add(new());
            if (!AllPages[^1].TryPlace(width, height, out x, out y))
                throw new InvalidOperationException(
                    $"A letter of {glyph.Font.Name} is larger than a page of the atlas.");
        }
        GlyphPage page = AllPages[^1];
        page.Write(x, y, width, height, field.Distances);
        glyph.Page = page;
        glyph.Uv = new((float)x / GlyphPage.Width, (float)y / GlyphPage.Height,
            (float)width / GlyphPage.Width, (float)height / GlyphPage.Height);
        glyph.Offset = new(field.Left / (float)Em, -(field.Top + height) / (float)Em);
        glyph.Size = new(width / (float)Em, height / (float)Em);
    }

    /// <summary>How far the edge moves outwards in the shader for an outline, from 0 to 1.</summary>
    internal static float Spread(float outline, float size) => Math.Clamp(outline / size / MaxOutline, 0, 1);

    internal static void Reset()
    {
        AllPages.Clear();
        Wanted.Clear();
        Generation++;
    }
}
