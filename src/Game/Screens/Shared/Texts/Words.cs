using System.Globalization;

namespace Brix;

/// <summary>Texts of the table "String" for code that writes them itself. Reading one creates nothing.</summary>
public static class Words
{
    /// <summary>The text at a path such as "설명/보석부족". One that is missing is logged, and empty.</summary>
    public static string Of(string path)
    {
        if (Find(path) is { } text) return text;
        Engine.Log.Warn($"There is no text at \"String/{path}\".");
        return "";
    }

    /// <summary>For a text that needn't be there.</summary>
    public static string? Find(string path) => DataReference.Parse("String/" + path).Value as string;

    /// <summary>The text at a path, with values in its places.</summary>
    public static string Of(string path, params ReadOnlySpan<object?> values) => Fill(Of(path), values);

    /// <summary>The name of a day of a week, counted from 0.</summary>
    public static string Day(int index) => Of($"N일/{index}");

    /// <summary>The same words on one line, if that has room for them.</summary>
    public static string Unbroken(string words) => words.Replace(' ', '\u00A0');

    public static string Fill(string format, params ReadOnlySpan<object?> values) =>
        string.Format(CultureInfo.CurrentCulture, format, values);
}
