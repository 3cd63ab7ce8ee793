using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// A letter in its place: the pen's point on the base line, from the upper left corner of the text, y up.
/// </summary>
/// <param name="Color">Its own colour, if a tag gave it one.</param>
/// <param name="Index">Where it stands in the source text.</param>
/// <param name="Link">Its link's place among those of the text, or -1; see <see cref="TextLayout.LinkAt"/>.</param>
public readonly record struct PlacedGlyph(Glyph Glyph, Vector2 At, float Size, Color? Color, int Index, int Link);

/// <summary>A line: its letters from First to End, and its place below the upper edge of the text.</summary>
public readonly record struct TextLine(int First, int End, float Left, float Width, float Top, float Height);

/// <summary>
/// A text broken into lines with every letter in its place.
/// Keep it and call <see cref="Set"/>: as long as nothing changes, that costs nothing.
/// </summary>
public sealed partial class TextLayout
{
    private readonly List<PlacedGlyph> glyphs = [];
    private readonly List<TextLine> lines = [];
    private readonly List<string> links = [];
    private string text = "";
    private TextStyle? style;
    private float room;
    private int generation;

    public string Text => text;
    public TextStyle? Style => style;
    public IReadOnlyList<PlacedGlyph> Glyphs => glyphs;
    internal ReadOnlySpan<PlacedGlyph> Letters => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(glyphs);
    public IReadOnlyList<TextLine> Lines => lines;

    /// <summary>What the letters take up; with a limited width, lines are aligned within that width.</summary>
    public Vector2 Size { get; private set; }

    public TextLayout() { }

    public TextLayout(string text, TextStyle style, float width = float.PositiveInfinity) => Set(text, style, width);

    /// <summary>Lays the text out; the answer tells whether anything changed.</summary>
    public bool Set(string newText, TextStyle newStyle, float width = float.PositiveInfinity)
    {
        if (width == room && newText == text && newStyle == style) return false;
        text = newText;
        style = newStyle;
        room = width;
        glyphs.Clear();
        lines.Clear();
        links.Clear();
        glyphs.EnsureCapacity(newText.Length);
        Read(newStyle);
        Break(newStyle);
        generation = 0;
        WantLetters();
        return true;
    }

    /// <summary>Asks for the pictures of its letters, unless that was done.</summary>
    internal void WantLetters()
    {
        if (generation == GlyphAtlas.Generation) return;
        generation = GlyphAtlas.Generation;
        foreach (PlacedGlyph glyph in glyphs) GlyphAtlas.Want(glyph.Glyph);
    }

    /// <summary>The link under a point, counted from the upper left corner, y up.</summary>
    public string? LinkAt(Vector2 point)
    {
        foreach (TextLine line in lines)
        {
            if (-point.Y < line.Top || -point.Y >= line.Top + line.Height) continue;
            for (int i = line.First; i < line.End; i++)
            {
                PlacedGlyph g = glyphs[i];
                if (g.Link >= 0 && point.X >= g.At.X && point.X < g.At.X + g.Glyph.Advance * g.Size)
                    return links[g.Link];
            }
        }
        return null;
    }

    /// <summary>
    /// Where a caret before the source text's character stands: its foot, from the upper left
    /// corner, y up; and its height.
    /// </summary>
    public (Vector2 Foot, float Height) CaretAt(int index)
    {
        TextLine line = lines[0];
        foreach (TextLine l in lines)
            if (LineStart(l) <= index) line = l;
        float x = line.Left;
        for (int i = line.First; i < line.End && glyphs[i].Index < index; i++)
            x = glyphs[i].At.X + glyphs[i].Glyph.Advance * glyphs[i].Size;
        return (new(x, -line.Top - line.Height), line.Height);
    }

    /// <summary>The place in the source text whose caret is nearest to the point.</summary>
    public int IndexAt(Vector2 point)
    {
        TextLine line = lines[0];
        foreach (TextLine l in lines)
            if (-point.Y >= l.Top) line = l;
        for (int i = line.First; i < line.End; i++)
        {
            PlacedGlyph g = glyphs[i];
            if (point.X < g.At.X + g.Glyph.Advance * g.Size / 2) return g.Index;
        }
        int end = line.End < glyphs.Count ? glyphs[line.End].Index : text.Length;
        // Behind the blank at which a line was broken the next one begins.
        return end < text.Length && text[end] != '\n' && end > 0 && text[end - 1] == ' ' ? end - 1 : end;
    }

    private int LineStart(TextLine line) => line.First < glyphs.Count ? glyphs[line.First].Index : text.Length;
}
