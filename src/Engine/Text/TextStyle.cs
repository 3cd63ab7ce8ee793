using System.Numerics;
using Brix;

namespace Engine;

public enum TextAlign { Left, Center, Right }

/// <summary>How a text looks. All measures are in the units it is laid out in.</summary>
public sealed record TextStyle(Font Font, float Size)
{
    public Color Color { get; init; } = Color.White;

    /// <summary>
    /// Thickness of the line around each letter; at most <see cref="GlyphAtlas.MaxOutline"/> of the size shows.
    /// </summary>
    public float Outline { get; init; }
    public Color OutlineColor { get; init; } = Color.Black;

    /// <summary>Where the shadow falls, y up. None when zero.</summary>
    public Vector2 Shadow { get; init; }
    public Color ShadowColor { get; init; } = Color.Black.WithAlpha(.5f);

    public TextAlign Align { get; init; }

    /// <summary>Distance of the lines in letter sizes.</summary>
    public float LineHeight { get; init; } = 1.3f;

    /// <summary>
    /// Whether lines break where they reach the width: at blanks; only a word longer than the
    /// line breaks within itself.
    /// </summary>
    public bool Wrap { get; init; } = true;

    /// <summary>
    /// Whether tags such as &lt;color=#RRGGBB&gt;, &lt;size=30&gt; and &lt;link=id&gt; count.
    /// Off for what players have typed.
    /// </summary>
    public bool Rich { get; init; } = true;
}
