namespace Brix;

/// <summary>A colour with straight alpha, each part from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White => new(1, 1, 1);
    public static Color Black => new(0, 0, 0);
    public static Color Clear => default;

    /// <summary>Four bytes in the order red, green, blue, alpha, red lowest: the form vertices carry.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    /// <summary>The amount of light that a part of a screen's colour stands for.</summary>
    public static float ToLinear(float part) =>
        part <= .04045f ? part / 12.92f : MathF.Pow((part + .055f) / 1.055f, 2.4f);

    /// <summary>Red, green and blue as amounts of light; alpha is none and stays.</summary>
    public Color ToLinear() => new(ToLinear(R), ToLinear(G), ToLinear(B), A);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static Color FromHex(string text)
    {
        ReadOnlySpan<char> digits = text.AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8)
            || !uint.TryParse(digits, System.Globalization.NumberStyles.AllowHexSpecifier, null, out uint n))
            throw new FormatException($"\"{text}\" is no colour: write #RRGGBB or #RRGGBBAA.");
        if (digits.Length == 6) n = n << 8 | 0xFF;
        return new((n >> 24) / 255f, (n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f);
    }

    private static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + .5f);
}
