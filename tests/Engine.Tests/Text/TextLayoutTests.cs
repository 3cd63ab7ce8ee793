/*
 * Checks how TextLayout breaks, aligns, tags and measures text and maps carets to places, and that
 * fonts and the glyph atlas supply the pictures. Most tests use one style of size 30 and Hangul
 * syllables of equal width, so Room can give widths in syllables and Lines can turn a layout back
 * into strings to compare. The last test draws into a Recording device and counts what reached it.
 */
using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine.Tests.Text;

public class TextLayoutTests : SceneTest
{
    private static readonly TextStyle Style = new(Font.Find("NanumSquareRoundB"), 30);

    /// <summary>The width of so many syllables; all are equally wide.</summary>
    private static float Room(float syllables) => syllables * 30 * Style.Font.Glyph('가').Advance;

    /// <summary>
    /// Rebuilds each line from its glyphs: First is included, End is not, and a glyph's Index leads
    /// back to its character in the text. Line feeds do not show up in the result, so "가\n\n나\n"
    /// gives four lines, of which the second and fourth are empty.
    /// </summary>
    private static string[] Lines(TextLayout layout)
    {
        string Line(TextLine line) =>
            string.Concat(layout.Glyphs.Skip(line.First).Take(line.End - line.First).Select(g => layout.Text[g.Index]));
        return [.. layout.Lines.Select(Line)];
    }

    /// <summary>
    /// A blank stays at the end of the line it closes and may hang over the edge: three syllables
    /// fill a room of 3, yet the three blanks after them stay on that line. A no-break space offers
    /// no break of its own, but a word wider than the room is cut wherever the room ends, even
    /// beside such a space.
    /// </summary>
    [Theory]
    [InlineData("가나 다라 마바", 5f, "가나 다라 |마바")]
    [InlineData("가나다 라마바사", 5f, "가나다 |라마바사")]
    [InlineData("가나다라마바사", 3f, "가나다|라마바|사")]
    [InlineData("가나다   라", 3f, "가나다   |라")]
    [InlineData("가 나\u00A0다 라", 3f, "가 |나\u00A0다 |라")]
    [InlineData("가나\u00A0다라", 3f, "가나\u00A0|다라")]
    [InlineData("가\u00A0나다라", 3f, "가\u00A0|나다라")]
    [InlineData("가\n\n나\n", 9f, "가||나|")]
    [InlineData("", 9f, "")]
    public void LinesBreakAtBlanksAndOnlyTooLongWordsWithin(string text, float room, string expected)
    {
        var layout = new TextLayout(text, Style, Room(room));
        Assert.Equal(expected, string.Join('|', Lines(layout)));
        // Each line is 1.3 times the font size high, empty ones too: the four lines of "가\n\n나\n"
        // make 4 * 39 = 156.
        Assert.Equal(layout.Lines.Count * 30 * 1.3f, layout.Size.Y, .01f);
        Assert.True(layout.Size.X <= Room(room) + .01f);
    }

    [Theory]
    [InlineData('é', 'e')]
    [InlineData('ü', 'u')]
    [InlineData('ç', 'c')]
    [InlineData('Ñ', 'N')]
    [InlineData('ש', ' ')]
    public void AnAccentAddsToItsLetterAndWhatNoFontHasIsABox(char letter, char plain)
    {
        // A sign without a picture counts as height 0. The last case compares with a blank, so
        // there the box itself must have a height within the range.
        Assert.InRange(Height(letter) - Height(plain), 5, 40);

        static int Height(char sign) =>
            Style.Font.Glyph(sign) is var glyph ? glyph.Font.Cover(glyph, 48)?.Height ?? 0 : 0;
    }

    /// <summary>Korean fonts have the won sign there, which would stand in every path of Windows.</summary>
    [Fact]
    public void ABackslashLooksLikeOne()
    {
        Coverage back = Cover('\\'), slash = Cover('/');
        // A slash turned upside down has the shape of a backslash. The second check makes sure
        // that the two differ unturned, as one sign used for both might pass the first.
        Assert.Equal(slash.Pixels, back.UpsideDown().Pixels);
        Assert.NotEqual(slash.Pixels, back.Pixels);

        static Coverage Cover(char sign) => Style.Font.Glyph(sign) is var glyph ? glyph.Font.Cover(glyph, 48)! : null!;
    }

    [Fact]
    public void TagsColourSizeAndLinkTheirPartsAndNestProperly()
    {
        var layout = new TextLayout("가<color=#FF0000>나<size=60>다</size>라</color><link=\"shop\">마</link><b>", Style);
        // The unknown tag <b> stays in the text as three ordinary signs, which is why the checks
        // below take only the first five glyphs.
        Assert.Equal("가나다라마<b>", Lines(layout)[0]);
        Color red = new(1, 0, 0);
        // Closing the size tag ends only the size: 라 comes after it and is still red.
        Assert.Equal([null, red, red, red, null], layout.Glyphs.Take(5).Select(g => g.Color));
        Assert.Equal([30, 30, 60, 30, 30], layout.Glyphs.Take(5).Select(g => g.Size));
        // The largest size in a line sets its height, here 60 * 1.3 = 78.
        Assert.Equal(60 * 1.3f, layout.Size.Y, .01f);
        // Y is negative going down, so -40 lies inside the 78 high line. The point is 5 to the
        // right of where 마 begins; 20 to the left of it falls on 라, outside the link.
        Vector2 onLink = new(layout.Glyphs[4].At.X + 5, -40);
        Assert.Equal(("shop", null), (layout.LinkAt(onLink), layout.LinkAt(onLink - new Vector2(20, 0))));
        Assert.Equal("<size=9>", Lines(new("<size=9>", Style with { Rich = false }))[0]);
    }

    /// <summary>
    /// The trailing blank does not count, so two syllables stand in a room of four and two are left
    /// over. None, half or all of that goes before the first glyph, hence 0, 1 and 2.
    /// </summary>
    [Theory]
    [InlineData(TextAlign.Left, 0f)]
    [InlineData(TextAlign.Center, 1f)]
    [InlineData(TextAlign.Right, 2f)]
    public void ShortLinesStandWhereTheyAreAligned(TextAlign align, float syllablesFromLeft) =>
        Assert.Equal(
            Room(syllablesFromLeft), new TextLayout("가나 ", Style with { Align = align }, Room(4)).Glyphs[0].At.X, .01f);

    [Fact]
    public void ACaretFindsItsPlaceAndThePlaceFindsTheCaret()
    {
        const string text = "가나\n\n다라마";
        // Room for two syllables wraps 마 onto a fourth line. Index 6, the place between 라 and 마,
        // belongs to the start of that line and not to the end of the one before.
        var layout = new TextLayout(text, Style, Room(2));
        (int Line, float Column)[] expected = [(0, 0), (0, 1), (0, 2), (1, 0), (2, 0), (2, 1), (3, 0), (3, 1)];
        for (int i = 0; i <= text.Length; i++)
        {
            var (foot, height) = layout.CaretAt(i);
            // The foot is at the bottom of its line, so dividing by the height gives the line's
            // number plus one. The index stands on both sides only to show up in a failure.
            Assert.Equal((i, expected[i]),
                (i, ((int)MathF.Round(-foot.Y / height) - 1, MathF.Round(foot.X / Room(1)))));
            // Half a height up is the middle of the line; the foot itself lies on the border with
            // the next.
            Assert.Equal(i, layout.IndexAt(foot + new Vector2(0, height / 2)));
        }
    }

    [Fact]
    public void EverySyllableHasAPictureAndSeparateLettersJoin()
    {
        foreach (string name in new[] { "NanumSquareRoundB", "NanumSquareRoundEB" })
        {
            Font font = Font.Find(name);
            // Gathers those of the 11172 syllables that have no pixel above 127, or no picture, so
            // that a failure names them.
            string blank = string.Concat(Enumerable.Range('가', '힣' - '가' + 1)
                .Select(r => (Letter: (char)r, Glyph: font.Glyph(r)))
                .Where(s => s.Glyph.Font.Cover(s.Glyph, 12)?.Pixels?.Any(p => p > 127) != true).Select(s => s.Letter));
            Assert.Equal("", blank);
        }
        // Six conjoining letters must become two syllables, which with the exclamation mark makes
        // three glyphs.
        var layout = new TextLayout("\u1112\u1161\u11AB\u1100\u1173\u11AF!", Style);
        Assert.Equal([Style.Font.Glyph('한'), Style.Font.Glyph('글'), Style.Font.Glyph('!')],
            layout.Glyphs.Select(g => g.Glyph));
    }

    [Fact]
    public void NewLettersAreSentBeforeTheFirstDrawAndFillPageAfterPage()
    {
        var device = new Recording();
        Graphics.Use(device);
        string all = string.Concat(Enumerable.Range('가', 3000).Select(r => (char)r));
        var layout = new TextLayout(all, Style, 1000);
        Graphics.BeginFrame();
        // Both counts are taken after BeginFrame and before anything is drawn. If drawing sent
        // letters itself, the number of uploads would have grown by the end of the frame.
        int pages = GlyphAtlas.Pages;
        int uploads = device.Uploads;
        var list = new DrawList();
        list.Begin(Matrix4x4.Identity, new(0, 0, 10, 10));
        list.Text(layout, default, Color.White);
        list.End();
        Graphics.EndFrame();
        Assert.Equal((2, uploads), (pages, device.Uploads));
        // Each syllable has four vertices, 12000 in all, so none is lost where the letters go over
        // to the second page.
        Assert.Equal(3000 * 4, device.Batches.Sum(b => b.Vertices.Length));
        Assert.Equal(2, device.Batches.Select(b => b.Texture).Distinct().Count());
    }
}
