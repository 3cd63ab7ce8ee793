using System.Numerics;
using Brix;

namespace Engine;

/// <summary>One letter of a font. Measures are in letter sizes; its picture is made when it is first needed.</summary>
public sealed class Glyph
{
    internal Glyph(Font font, int index, float advance)
    {
        Font = font;
        Index = index;
        Advance = advance;
    }

    public Font Font { get; }
    public float Advance { get; }
    internal int Index { get; }
    internal Accent[] Accents { get; init; } = [];

    /// <summary>It is shown upside down.</summary>
    internal bool Turned { get; init; }

    internal int Generation { get; set; }

    /// <summary>Its page of the atlas; none for blanks.</summary>
    internal GlyphPage? Page { get; set; }
    internal Rect Uv { get; set; }

    /// <summary>Lower left corner from the pen's place on the base line, y up.</summary>
    internal Vector2 Offset { get; set; }
    internal Vector2 Size { get; set; }
}
