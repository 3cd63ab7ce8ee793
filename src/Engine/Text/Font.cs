using System.Globalization;
using System.Text;
using StbTrueTypeSharp;

namespace Engine;

/// <summary>The letters of a TrueType file, for every size.</summary>
public sealed unsafe class Font
{
    /// <summary>Has every Hangul syllable; lends what other fonts lack.</summary>
    private const string Spare = "NanumBarunGothicBold";

    private const int Missing = -1;
    private const float BlankAdvance = .3f, BoxAdvance = .9f;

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
        Ascent = up * perUnit;
        Descent = -down * perUnit;
    }

    public string Name { get; }

    /// <summary>How far letters reach above and below the base line, in letter sizes.</summary>
    public float Ascent { get; } = .8f;
    public float Descent { get; } = .2f;

    /// <summary>
    /// A font of the content; when it is missing or damaged, the log says so and every letter is a box.
    /// </summary>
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

    public Glyph Glyph(int rune) => glyphs.TryGetValue(rune, out Glyph? known) ? known : glyphs[rune] = Make(rune);

    /// <summary>The letter's picture at this size; nothing for blanks.</summary>
    internal Coverage? Cover(Glyph glyph, int em)
    {
        if (glyph.Index == Missing) return glyph.Advance < BoxAdvance ? null : Coverage.Box(em);
        Coverage? letter = Cover(glyph.Index, em);
        if (glyph.Turned) letter = letter?.UpsideDown();
        foreach (Accent accent in glyph.Accents)
        {
            if (letter is not null && Cover(StbTrueType.stbtt_FindGlyphIndex(info, accent.Sign), em) is { } sign)
                letter = accent.Put(sign, letter, gap: em / 24);
        }
        return letter;
    }

    internal static void Reset() => Known.Clear();

    private Glyph Make(int rune)
    {
        if (info == null) return new(this, Missing, rune == ' ' ? BlankAdvance : BoxAdvance);
        int advance, bearing, index = StbTrueType.stbtt_FindGlyphIndex(info, rune);
        // Korean fonts show the won sign in its place.
        if (rune == '\\' && Glyph('/') is var slash)
            return new(slash.Font, slash.Index, slash.Advance) { Turned = true };
        // Many fonts list every syllable but have drawn only the usual ones.
        if (IsSeen(rune) && (index == 0 || StbTrueType.stbtt_IsGlyphEmpty(info, index) != 0))
        {
            if (Accent.Split(rune) is var (letter, accents) && Glyph(letter) is var plain)
                return new(plain.Font, plain.Index, plain.Advance) { Accents = accents };
            return Name == Spare ? new(this, Missing, BoxAdvance) : Find(Spare).Glyph(rune);
        }
        StbTrueType.stbtt_GetGlyphHMetrics(info, index, &advance, &bearing);
        return new(this, index, advance * perUnit);
    }

    private Coverage? Cover(int index, int em)
    {
        int width, height, left, top;
        byte* cover = StbTrueType.stbtt_GetGlyphBitmap(
            info, perUnit * em, perUnit * em, index, &width, &height, &left, &top);
        if (cover == null) return null;
        byte[] pixels = new ReadOnlySpan<byte>(cover, width * height).ToArray();
        StbTrueType.stbtt_FreeBitmap(cover, null);
        return pixels.Length == 0 ? null : new(pixels, width, height, left, top);
    }

    private static bool IsSeen(int rune) =>
        Rune.GetUnicodeCategory(new(rune)) is not (UnicodeCategory.SpaceSeparator or UnicodeCategory.Control
            or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);
}
