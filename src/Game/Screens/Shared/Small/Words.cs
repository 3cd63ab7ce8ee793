using System.Globalization;

namespace Brix;

/// <summary>Texts of the table "String" for code that writes them itself. Reading one creates nothing.</summary>
public static class Words
{
    /// <summary>The text at a path such as "설명/보석부족"; empty when there is none.</summary>
    public static string Of(string path) => DataReference.Parse("String/" + path).Get("");

    /// <summary>The text at a path, with values in its places.</summary>
    public static string Of(string path, params ReadOnlySpan<object?> values) => Fill(Of(path), values);

    public static string Fill(string format, params ReadOnlySpan<object?> values) => string.Format(CultureInfo.CurrentCulture, format, values);
}
