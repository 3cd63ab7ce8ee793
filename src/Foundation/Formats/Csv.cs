using System.Globalization;

namespace Brix;

/// <summary>
/// The text form of a table: a header of column names, then one line per row whose first cell is the row's key.
/// Cells hold numbers, truth values, typed strings, nodes as "$" and JSON, or text.
/// Only the game's own tables come as CSV.
/// </summary>
public static partial class Csv
{
    private const string LineFeed = "\n", WrittenLineFeed = "\\n", Quote = "\"", WrittenQuote = "\"\"";

    /// <summary>The keys of a table's rows.</summary>
    public static string[] GetKeyArray(DictionaryObject table) => [.. table.Keys.Where(Json.EnableKey)];

    private static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
