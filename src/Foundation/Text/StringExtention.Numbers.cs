using System.Globalization;

namespace Brix;

// Always the invariant culture, whatever the device speaks.
public static partial class StringExtention
{
    /// <summary>Plain decimal text with an optional exponent; 0 when it doesn't parse.</summary>
    public static float ToFloat(this string? text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : 0;

    /// <summary>Any number style, thousands separators included; 0 when it doesn't parse.</summary>
    public static double ToDouble(this string? text) => TryDouble(text, out double value) ? value : 0;

    public static bool TryFloat(this string? text, out float value) =>
        float.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out value);

    public static bool TryDouble(this string? text, out double value) =>
        double.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out value);
}
