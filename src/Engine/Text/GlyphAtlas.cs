using Brix;

namespace Engine;

/// <summary>
/// Letters as distance fields: one picture of each serves every size and outline. Fonts share the pages, and a page is added when the last is full.
/// Letters asked for while texts are laid out are drawn and sent before the frame's first draw.
/// </summary>
public static class GlyphAtlas
{
    /// <summary>Letter size of the stored pictures, and how far around the letter distances are known.</summary>
    private const int Em = 40, Reach = 8;

    /// <summary>Thickest outline in letter sizes.</summary>
    public const float MaxOutline = (Reach - 1f) / Em;

    private static readonly List<GlyphPage> AllPages = [];
    private static readonly List<Glyph> Wanted = [];
    private static bool changed;

    public static int Pages => AllPages.Count;

    internal static void Want(Glyph glyph)
    {
        if (!glyph.Drawn) Wanted.Add(glyph);
    }

    /// <summary>Draws and sends what is missing. Costs nothing when nothing is.</summary>
    internal static void Prepare()
    {
        if (Wanted.Count > 0)
        {
            foreach (Glyph glyph in Wanted) Draw(glyph);
            Wanted.Clear();
        }
        if (!changed) return;
        changed = false;
        foreach (GlyphPage page in AllPages) page.Send();
    }

    internal static void Draw(Glyph glyph)
    {
        if (glyph.Drawn) return;
        glyph.Drawn = true;
        byte[]? cover = glyph.Font.Cover(glyph, Em, out int w, out int h, out int left, out int top);
        if (cover == null) return;
        int fullW = w + 2 * Reach, fullH = h + 2 * Reach;
        byte[] field = DistanceField.From(cover, w, h, Reach);
        if (AllPages.Count == 0 || !AllPages[^1].TryPlace(fullW, fullH, out int x, out int y))
        {
            AllPages.Add(new());
            if (!AllPages[^1].TryPlace(fullW, fullH, out x, out y)) throw new InvalidOperationException($"A letter of {glyph.Font.Name} is larger than a page of the atlas.");
        }
        GlyphPage page = AllPages[^1];
        page.Write(x, y, fullW, fullH, field);
        changed = true;
        glyph.Page = page;
        glyph.Uv = new((float)x / GlyphPage.Width, (float)y / GlyphPage.Height, (float)fullW / GlyphPage.Width, (float)fullH / GlyphPage.Height);
        glyph.Offset = new((left - Reach) / (float)Em, -(top + h + Reach) / (float)Em);
        glyph.Size = new(fullW / (float)Em, fullH / (float)Em);
    }

    /// <summary>How far the edge moves outwards in the shader for an outline, from 0 to 1.</summary>
    internal static float Spread(float outline, float size) => Math.Clamp(outline / size / MaxOutline, 0, 1);

    internal static void Reset()
    {
        AllPages.Clear();
        Wanted.Clear();
        changed = false;
    }
}
