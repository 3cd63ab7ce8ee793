using System.Numerics;
using Brix;

namespace Engine;

public sealed partial class DrawList
{
    /// <summary>Draws a text with its upper left corner on the point.</summary>
    /// <param name="letters">Replaces the style's colour; letters that a tag has coloured keep theirs.</param>
    public void Text(TextLayout layout, Vector2 at, Color color, Color? letters = null)
    {
        if (layout.Style is not { } style) return;
        layout.WantLetters();
        GlyphAtlas.Prepare();
        Color tint = color * Tint;
        // Shadows and outlines of all letters first: a letter's outline must not lie on its neighbour.
        if (style.Shadow != default)
            Letters(layout, at + style.Shadow, style.ShadowColor * tint, style.Outline, own: false, default);
        if (style.Outline > 0) Letters(layout, at, style.OutlineColor * tint, style.Outline, own: false, default);
        Letters(layout, at, (letters ?? style.Color) * tint, 0, own: true, tint);
    }

    private void Letters(TextLayout layout, Vector2 at, Color color, float outline, bool own, Color tint)
    {
        uint packed = color.Packed;
        Material text = Material.Text;
        foreach (ref readonly PlacedGlyph g in layout.Letters)
        {
            if (g.Glyph.Page is not { } page) continue;
            Vector3 corner = Vector3.Transform(new Vector3(at + g.At + g.Glyph.Offset * g.Size, 0), matrix);
            Vector2 size = g.Glyph.Size * g.Size;
            uint effect = outline > 0 ? VertexEffect.Pack(a: GlyphAtlas.Spread(outline, g.Size)) : 0;
            QuadAt(text, page.Texture, corner,
                new Vector3(matrix.M11, matrix.M12, matrix.M13) * size.X,
                new Vector3(matrix.M21, matrix.M22, matrix.M23) * size.Y,
                g.Glyph.Uv, own && g.Color is { } c ? (c * tint).Packed : packed, 0, effect);
        }
    }
}
