using System.Globalization;
using Engine;

namespace Brix;

/// <summary>The words of screens, by their path below "String", in the player's language.</summary>
public static class Texts
{
    /// <summary>A text that is missing is logged, and empty.</summary>
    public static string Say(string path)
    {
        if (Find(path) is { } text) return text;
        Log.Warn($"There is no text at \"String/{path}\".");
        return "";
    }

    /// <summary>A text with places such as "{0}", filled.</summary>
    public static string Say(string path, params ReadOnlySpan<object?> values) =>
        string.Format(CultureInfo.CurrentCulture, Say(path), values);

    /// <summary>For a text that needn't be there.</summary>
    public static string? Find(string path) =>
        Data.Root.Dictionary("String", false) is { } texts ? Table.DataFind(texts, 0, path.ToCachedKeys()) as string : null;
}
