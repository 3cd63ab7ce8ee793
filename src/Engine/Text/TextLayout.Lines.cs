using System.Numerics;
using Brix;

namespace Engine;

public sealed partial class TextLayout
{
    /// <summary>A blank that keeps its words on one line, if that has room for them.</summary>
    private const char Joint = '\u00A0';

    private readonly record struct Run(Color? Color, float Size, int Link);

    private readonly Stack<(string Tag, Run Before)> open = new();

    /// <summary>Letters in a row without places. A line feed is a letter without a picture.</summary>
    private void Read(TextStyle from)
    {
        open.Clear();
        Run run = new(null, from.Size, -1);
        for (int i = 0; i < text.Length;)
        {
            if (from.Rich && text[i] == '<' && TryTag(i, ref run, out int after))
            {
                i = after;
                continue;
            }
            int start = i, rune = Hangul.Next(text, ref i);
            if (rune != '\r')
                glyphs.Add(new(
                    from.Font.Glyph(rune == '\n' ? ' ' : rune), default, run.Size, run.Color, start, run.Link));
        }
    }

    private bool TryTag(int at, ref Run run, out int after)
    {
        int end = text.IndexOf('>', at);
        after = end + 1;
        if (end < 0) return false;
        ReadOnlySpan<char> tag = text.AsSpan(at + 1, end - at - 1);
        if (tag.StartsWith("/"))
        {
            if (open.Count == 0 || !tag[1..].SequenceEqual(open.Peek().Tag)) return false;
            run = open.Pop().Before;
            return true;
        }
        int equals = tag.IndexOf('=');
        if (equals < 0) return false;
        ReadOnlySpan<char> value = tag[(equals + 1)..].Trim('"');
        Run before = run;
        string name;
        switch (tag[..equals])
        {
            case "color" when value.Length is 7 or 9 && value[0] == '#'
                && uint.TryParse(value[1..], System.Globalization.NumberStyles.AllowHexSpecifier, null, out _):
                name = "color";
                run = run with { Color = Color.FromHex(value.ToString()) };
                break;
            case "size" when float.TryParse(value, System.Globalization.CultureInfo.InvariantCulture, out float size)
                && size is > 0 and < 1000:
                name = "size";
                run = run with { Size = size };
                break;
            case "link":
                links.Add(value.ToString());
                name = "link";
                run = run with { Link = links.Count - 1 };
                break;
            default: return false;
        }
        open.Push((name, before));
        return true;
    }

    private void Break(TextStyle from)
    {
        float top = 0, widest = 0;
        int first = 0;
        while (true)
        {
            int end = EndOfLine(first, from.Wrap, out bool feed);
            (float width, float height) = Place(first, end, top, from);
            widest = MathF.Max(widest, width);
            top += height;
            first = end + (feed ? 1 : 0);
            if (first >= glyphs.Count && !feed) break;
        }
        Size = new(widest, top);
    }

    /// <summary>The letter after the line's last. Blanks at the end belong to the line but take no room.</summary>
    private int EndOfLine(int first, bool wrap, out bool feed)
    {
        float width = 0;
        int afterBlank = -1, afterJoint = -1;
        for (int i = first; i < glyphs.Count; i++)
        {
            char c = text[glyphs[i].Index];
            if (c == '\n') { feed = true; return i; }
            width += glyphs[i].Glyph.Advance * glyphs[i].Size;
            if (c == ' ') afterBlank = i + 1;
            else if (c == Joint) afterJoint = i + 1;
            else if (wrap && width > room + .01f && i > first)
            {
                feed = false;
                return afterBlank > 0 ? afterBlank : afterJoint > 0 ? afterJoint : i;
            }
        }
        feed = false;
        return glyphs.Count;
    }

    private (float Width, float Height) Place(int first, int end, float top, TextStyle from)
    {
        int visible = end;
        while (visible > first && text[glyphs[visible - 1].Index] is ' ' or Joint) visible--;
        float width = 0, largest = 0;
        for (int i = first; i < end; i++)
        {
            if (i < visible) width += glyphs[i].Glyph.Advance * glyphs[i].Size;
            largest = MathF.Max(largest, glyphs[i].Size);
        }
        if (largest == 0) largest = from.Size;
        float height = largest * from.LineHeight, box = (from.Font.Ascent + from.Font.Descent) * largest;
        float baseLine = top + (height - box) / 2 + from.Font.Ascent * largest;
        float left = float.IsPositiveInfinity(room)
            ? 0
            : from.Align switch { TextAlign.Center => (room - width) / 2, TextAlign.Right => room - width, _ => 0 };
        float x = left;
        for (int i = first; i < end; i++)
        {
            PlacedGlyph g = glyphs[i];
            glyphs[i] = g with { At = new Vector2(x, -baseLine) };
            x += g.Glyph.Advance * g.Size;
        }
        lines.Add(new(first, end, left, width, top, height));
        return (width, height);
    }
}
