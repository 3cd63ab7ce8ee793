using Brix;

namespace Engine;

/// <summary>
/// A light that shines along its object's forward axis.
/// Shaders get it from whoever feeds them; pictures are painted lit.
/// </summary>
public sealed class Light : Component
{
    public Color Color { get; set; } = Color.White;
    public float Intensity { get; set; } = 1;

    /// <summary>Whether <see cref="Temperature"/> colours the light too.</summary>
    public bool UsesTemperature { get; set; }

    /// <summary>In kelvin: candles have 1900, noon 6500.</summary>
    public float Temperature { get; set; } = 6500;

    /// <summary>The colour of a body that glows at that temperature, fitted between 1000 and 12000 kelvin.</summary>
    public static Color OfTemperature(float kelvin)
    {
        float t = Math.Clamp(kelvin, 1000, 12000) / 100;
        float red = t <= 66 ? 1 : 1.29294f * MathF.Pow(t - 60, -.1332f);
        float green = t <= 66 ? .390082f * MathF.Log(t) - .631841f : 1.12989f * MathF.Pow(t - 60, -.0755f);
        float blue = t >= 66 ? 1 : t <= 19 ? 0 : .543207f * MathF.Log(t - 10) - 1.196254f;
        return new(Math.Clamp(red, 0, 1), Math.Clamp(green, 0, 1), Math.Clamp(blue, 0, 1));
    }
}
