using System.Globalization;
using System.Text;
using StbTrueTypeSharp;

namespace Engine;

/// <summary>The letters of a TrueType file, for every size.</summary>
public sealed unsafe class Font
{
    /// <summary>Has every Hangul syllable; lends what other fonts lack.</summary>
    private const string Spare = "NanumBarunGothicBold";

    private static readonly Dictionary<string, Font> Known = [];

    private readonly StbTrueType.stbtt_fontinfo? info;
    private readonly Dictionary<int, Glyph> glyphs = [];
    private readonly float perUnit = 1;

    /// <param name="file">The TrueType file; without one every letter is a box.</param>
    public Font(string name, byte[]? file)
    {
        Name = name;
        if (file == null) return;
        FontFile.Check(name, file);
        info = StbTrueType.CreateFont(file, 0) ?? throw new InvalidDataException($"{name} is no TrueType font.");
        perUnit = StbTrueType.stbtt_ScaleForMappingEmToPixels(info, 1);
        int up, down, gap;
        StbTrueType.stbtt_GetFontVMetrics(info, &up, &down, &gap);
        (Ascent, Descent) = (up * perUnit, -down * perUnit);
    }

    public string Name { get; }

    /// <summary>How far letters reach above and below the base line, in letter sizes.</summary>
    public float Ascent { get; } = .8f;
    public float Descent { get; } = .2f;

    /// <summary>A font of the content; when it is missing or damaged, the log says so and every letter is a box.</summary>
    public static Font Find(string name)
    {
        if (Known.TryGetValue(name, out Font? font)) return font;
        try
        {
            font = new(name, Content.Catalogue.ReadBytes("look/fonts/" + name));
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException)
        {
            Log.Error($"Letters of the font {name} are shown as boxes: {fault.Message}");
            font = new(name, null);
        }
        return Known[name] = font;
    }

    public bool Has(int rune) => info != null && StbTrueType.stbtt_FindGlyphIndex(info, rune) != 0;

    public Glyph Glyph(int rune)
    {
        if (glyphs.TryGetValue(rune, out Glyph? known)) return known;
        if (info == null) return glyphs[rune] = new(this, -1, rune == ' ' ? .3f : .9f);
        int advance, bearing, index = StbTrueType.stbtt_FindGlyphIndex(info, rune);
        // Many fonts list every syllable but have drawn only the usual ones.
        if (Name != Spare && IsSeen(rune) && (index == 0 || StbTrueType.stbtt_IsGlyphEmpty(info, index) != 0)) return glyphs[rune] = Find(Spare).Glyph(rune);
        StbTrueType.stbtt_GetGlyphHMetrics(info, index, &advance, &bearing);
        return glyphs[rune] = new(this, index, advance * perUnit);
    }

    /// <summary>How much of each pixel the letter covers at this size, and where it lies from the pen, y down; nothing for blanks.</summary>
    internal byte[]? Cover(Glyph glyph, int em, out int width, out int height, out int left, out int top)
    {
        if (info == null) return Box(glyph, em, out width, out height, out left, out top);
        int w, h, x, y;
        byte* cover = StbTrueType.stbtt_GetGlyphBitmap(info, perUnit * em, perUnit * em, glyph.Index, &w, &h, &x, &y);
        (width, height, left, top) = (w, h, x, y);
        if (cover == null) return null;
        byte[] copy = new ReadOnlySpan<byte>(cover, w * h).ToArray();
        StbTrueType.stbtt_FreeBitmap(cover, null);
        return copy.Length == 0 ? null : copy;
    }

    internal static void Reset() => Known.Clear();

    private static bool IsSeen(int rune) =>
        Rune.GetUnicodeCategory(new(rune)) is not (UnicodeCategory.SpaceSeparator or UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);

    private static byte[]? Box(Glyph glyph, int em, out int width, out int height, out int left, out int top)
    {
        (width, height, left, top) = ((int)(em * .7f), (int)(em * .7f), em / 10, (int)(em * -.7f));
        if (glyph.Advance < .5f) return null;
        var box = new byte[width * height];
        for (int i = 0; i < box.Length; i++)
        {
            int x = i % width, y = i / width;
            if (Math.Min(Math.Min(x, width - 1 - x), Math.Min(y, height - 1 - y)) < em / 12) box[i] = 255;
        }
        return box;
    }
}
