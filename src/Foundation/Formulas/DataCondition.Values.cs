/*
 * Gives the two sides of a condition kinds that can meet, then orders them or looks for one in the
 * other. The constructor and SrcValue call CaclSrcValue to read the written literal in the kind of
 * des, the tested value as last read. When a second path is the operand and holds nothing,
 * ZeroLike supplies the operand instead. True passes the result to CompareTo or Contains, where a
 * uint is an id and text beside it is read as hexadecimal.
 */
using System.Globalization;

namespace Brix;

// How values of different kinds meet in a test.
public sealed partial class DataCondition
{
    /// <summary>
    /// Orders a text against anything by its text, an id against hexadecimal text by number, the rest as numbers.
    /// </summary>
    public static int CompareTo(object? a, object? b) => (a, b) switch
    {
        (string text, _) => string.Compare(text, b?.ToString() ?? "", StringComparison.CurrentCulture),
        (null, string text) => string.Compare("", text, StringComparison.CurrentCulture),
        (uint id, string text) when TryHex(text, out uint other) => id.CompareTo(other),
        (uint id, uint other) => id.CompareTo(other),
        _ => INumerics.CompareTo(a as IComparable, b as IComparable),
    };

    /// <summary>
    /// Whether a list holds the value, a dictionary the key, a text the text, or an id any of the bits.
    /// </summary>
    public static bool Contains(object? a, object? b) => a switch
    {
        ListObject list => list.Contains(b),
        DictionaryObject dictionary =>
            dictionary.TryGetValue(b?.ToString() ?? "", out object? value) && value is not null,
        string text => text.Contains(b?.ToString() ?? "", StringComparison.Ordinal),
        uint bits => b switch
        {
            uint other => (bits & other) != 0,
            string text => (bits & Hex(text)) != 0,
            _ => false,
        },
        _ => false,
    };

    /// <summary>
    /// Depends on des, so des must be read first. While des is null the kind is only guessed from
    /// the literal, and SrcValue calls this again on its next read.
    /// </summary>
    private object? CaclSrcValue()
    {
        if (srcValue is null) return null;
        // Quotes keep a literal text whatever des is: '1F' against an id stays "1F" here, and
        // CompareTo reads it as 31.
        if (srcValue is ['\'', .., '\'']) return srcValue[1..^1];
        // The fraction arm must come before the whole kinds: with des an int, "2.5" becomes the
        // double 2.5 and is not parsed as an int. Unquoted digits against an id are hexadecimal,
        // so "10" means 16.
        return des switch
        {
            int or long or Int128 or Int256 or IntInfinity
                when srcValue.Contains('.') && StringExtention.TryDouble(srcValue, out double fraction) => fraction,
            int => Core.Utility.TryParse(srcValue, 0),
            long => Core.Utility.TryParse(srcValue, 0L),
            Int128 => Core.Utility.TryParse(srcValue, default(Int128)),
            Int256 => Core.Utility.TryParse(srcValue, default(Int256)),
            IntInfinity => Core.Utility.TryParse(srcValue, default(IntInfinity)),
            float => Core.Utility.TryParse(srcValue, 0f),
            double => Core.Utility.TryParse(srcValue, 0d),
            bool => Core.Utility.TryParse(srcValue, false),
            uint => Hex(srcValue),
            _ when long.TryParse(srcValue, NumberStyles.Integer, CultureInfo.InvariantCulture, out long whole) => whole,
            _ when StringExtention.TryDouble(srcValue, out double real) => real,
            _ => srcValue,
        };
    }

    /// <summary>
    /// Takes the kind from the tested value, so an int is compared with 0 and a text with "". A
    /// kind without an entry in Defaults gives null.
    /// </summary>
    private static object? ZeroLike(object? value) => value switch
    {
        null => null,
        string => "",
        bool => false,
        uint => 0u,
        _ => INumerics.Defaults.GetValueOrDefault(value.GetType()),
    };

    /// <summary>
    /// Takes no "0x" prefix and at most 32 bits; id is 0 on failure.
    /// </summary>
    private static bool TryHex(string text, out uint id) =>
        uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out id);

    /// <summary>
    /// Throws where CompareTo, through TryHex, falls back to its last arm.
    /// </summary>
    private static uint Hex(string text) => TryHex(text, out uint id)
        ? id
        : throw new FormatException($"\"{text}\" is compared with an id and must be hexadecimal.");
}
