using System.Numerics;
using Brix;

namespace Engine;

public enum LabelAnchor { Top, Middle, Bottom }

/// <summary>A text in its element's rectangle. Measures are right at once, without waiting for the layout.</summary>
public class Label : Graphic, ILayoutSize
{
    private readonly TextLayout shown = new();
    private readonly TextLayout line = new();
    private float longestWord;

    public string Text { get; set => field = value ?? ""; } = "";

    /// <summary>
    /// Font, size, outline and alignment. The colour is the label's own; tags may give single words another.
    /// </summary>
    public TextStyle Style { get => field ??= new(Font.Find("NanumSquareRoundB"), 30); set; }

    public LabelAnchor Anchor { get; set; } = LabelAnchor.Middle;

    /// <summary>The text with every letter in its place, for the rectangle as it is now.</summary>
    public TextLayout Layout
    {
        get
        {
            shown.Set(Text, Style, Area.Width);
            return shown;
        }
    }

    public int LineCount => Layout.Lines.Count;

    /// <summary>What the letters take up now.</summary>
    public Vector2 VisibleSize => Layout.Size;

    /// <summary>The width of the text when no line has to be broken.</summary>
    public float FullWidth
    {
        get
        {
            MeasureLine();
            return MathF.Ceiling(line.Size.X);
        }
    }

    /// <summary>The link under a point of the window.</summary>
    public string? LinkAt(Vector2 screen) =>
        HitTest.ToElement(Object, screen) is { } point ? Layout.LinkAt(point - Origin) : null;

    /// <summary>Where the text's upper left corner stands in the element's own coordinates.</summary>
    public Vector2 Origin
    {
        get
        {
            Rect area = Area;
            float free = area.Height - Layout.Size.Y;
            return new(area.X,
                area.YMax - free * Anchor switch { LabelAnchor.Top => 0, LabelAnchor.Middle => .5f, _ => 1 });
        }
    }

    /// <summary>The width below which a word would have to be broken.</summary>
    private float LongestWord
    {
        get
        {
            if (!Style.Wrap) return FullWidth;
            MeasureLine();
            return longestWord;
        }
    }

    public float Smallest(int axis) => axis == 0 ? LongestWord : Preferred(1);
    public float Preferred(int axis) => axis == 0 ? FullWidth : MathF.Ceiling(Layout.Size.Y);

    private void MeasureLine()
    {
        if (!line.Set(Text, Style)) return;
        float longest = 0, word = 0;
        for (int i = 0; i < line.Glyphs.Count; i++)
        {
            PlacedGlyph letter = line.Glyphs[i];
            word = Text[letter.Index] is ' ' or '\n' ? 0 : word + letter.Glyph.Advance * letter.Size;
            longest = MathF.Max(longest, word);
        }
        longestWord = MathF.Ceiling(longest);
    }

    public override void Draw(DrawList list)
    {
        if (Text.Length > 0) list.Text(Layout, Origin, Shade with { A = Shade.A * Color.A }, Color with { A = 1 });
    }
}
