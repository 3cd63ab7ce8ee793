/*
 * Registers the built-in kinds of typed strings, each as a word, a parser from payload to value
 * and a formatter back. Initialize lists them; RegisterFloats and RegisterInts build both
 * functions for kinds made of numbers with commas, where Parts splits the payload and two lambdas
 * turn an array into a value and back. The parsers for hex, Base64 and IntInfinity answer null for
 * a payload they refuse.
 */
using System.Globalization;
using System.Numerics;

namespace Brix;

public static partial class JsonExtention
{
    /// <summary>Registers the built-in kinds, when the program starts; a second time changes nothing.</summary>
    public static void Initialize()
    {
        // 0x is registered first and stands for all the others here, so it has to stay in the
        // list.
        if (ParseFuncs.ContainsKey("0x")) return;
        Register<uint>("0x", ParseHex, v => v.ToString("X8"));
        RegisterFloats<Vector2>("Vector2", 2, p => new(p[0], p[1]), v => [v.X, v.Y]);
        RegisterFloats<Vector3>("Vector3", 3, p => new(p[0], p[1], p[2]), v => [v.X, v.Y, v.Z]);
        RegisterFloats<Vector4>("Vector4", 4, p => new(p[0], p[1], p[2], p[3]), v => [v.X, v.Y, v.Z, v.W]);
        RegisterInts<Vector2Int>("Vector2Int", 2, p => new(p[0], p[1]), v => [v.X, v.Y]);
        RegisterInts<Vector3Int>("Vector3Int", 3, p => new(p[0], p[1], p[2]), v => [v.X, v.Y, v.Z]);
        RegisterFloats<Rect>("Rect", 4, p => new(p[0], p[1], p[2], p[3]), v => [v.X, v.Y, v.Width, v.Height]);
        RegisterFloats<Color>("Color", 4, p => new(p[0], p[1], p[2], p[3]), v => [v.R, v.G, v.B, v.A]);
        // Three angles in degrees are written, not the four components, so the text goes through
        // EulerAngles both ways.
        RegisterFloats<Quaternion>("Quaternion", 3, p => EulerAngles.ToRotation(new(p[0], p[1], p[2])), v =>
        {
            Vector3 degrees = EulerAngles.FromRotation(v);
            return [degrees.X, degrees.Y, degrees.Z];
        });
        RegisterFloats<RangeFloat>("RangeFloat", 2, p => new(p[0], p[1]), v => [v.Min, v.Max]);
        Register<BitToggle>("BitToggle", BitToggle.TryParse, v => v.ToBase64());
        Register<Int128>("1X", p => IsBase64(p, 16) ? Int128.ParseBase64(p) : null, v => v.ToBase64());
        Register<Int256>("2X", p => IsBase64(p, 32) ? Int256.ParseBase64(p) : null, v => v.ToBase64());
        Register<IntInfinity>("IX", ParseInfinity, v => v.ToString());
    }

    /// <summary>
    /// Takes no 0x in front, and gives null beyond 32 bits, as for 100000000.
    /// </summary>
    private static object? ParseHex(string payload) =>
        uint.TryParse(payload, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint number) ? number : null;

    // Without an exponent, what is no number counts as zero.
    private static object? ParseInfinity(string payload) =>
        IntInfinity.TryParse(payload, out IntInfinity number) || !payload.Contains('+') ? number : null;

    /// <summary>
    /// length counts decoded bytes, and more than needed passes: Int128 wants 16, which is 24
    /// characters with padding.
    /// </summary>
    private static bool IsBase64(string payload, int bytes) =>
        System.Buffers.Text.Base64.IsValid(payload, out int length) && length >= bytes;

    /// <summary>
    /// Both lambdas must keep one order of parts. G7 rounds to seven significant digits: 1.23456789
    /// is written as 1.234568.
    /// </summary>
    private static void RegisterFloats<T>(
        string word, int count, Func<float[], T> make, Func<T, float[]> parts) where T : notnull =>
        Register<T>(word, p => make(Parts(p, count, part => StringExtention.ToFloat(part.ToString()))),
            v => string.Join(',', parts(v).Select(part => part.ToString("G7", CultureInfo.InvariantCulture))));

    private static void RegisterInts<T>(string word, int count, Func<int[], T> make, Func<T, int[]> parts)
        where T : notnull =>
        Register<T>(word, p => make(Parts(p, count, ToInt)),
            v => string.Join(',', parts(v).Select(part => part.ToString(CultureInfo.InvariantCulture))));

    private delegate T PartParser<T>(ReadOnlySpan<char> part);

    /// <summary>The first parts of a list written with commas; missing ones stay 0.</summary>
    private static T[] Parts<T>(string payload, int count, PartParser<T> parse)
    {
        // make can count on exactly this many elements: 1,2 for a Vector3 gives 1, 2, 0.
        var parts = new T[count];
        int i = 0;
        foreach (Range range in payload.AsSpan().Split(','))
        {
            // Further parts are ignored; without the break a fourth one would index past the array
            // of a Vector3.
            if (i == count) break;
            parts[i++] = parse(payload.AsSpan()[range].Trim());
        }
        return parts;
    }
}
