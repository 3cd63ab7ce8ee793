namespace Brix;

// The written forms: one for people, with short paths, and one for the tables, which Parse reads back.
public sealed partial class DataCondition
{
    public string IfString => IfStrings[(int)@if];

    public override string ToString() =>
        Compares
            ? $"{desData} {IfString} {(srcData.IsEmpty ? srcValue : srcData.ToString())}"
            : $"{desData} {IfString}";

    public string ToSerialize() =>
        Compares
            ? $"{desData.FullPath} {IfString} {(srcData.IsEmpty ? SrcValueSerialize : srcData.FullPath)}"
            : $"{desData.FullPath} {IfString}";

    /// <summary>Reads a condition; one with a word that names no test never holds.</summary>
    public static DataCondition Parse(string text)
    {
        string[] parts = text.Split(' ', 3);
        if (parts.Length < 2) return new DataCondition("", IF.True, "", null);

        string path = parts[0].Trim(), word = parts[1].Trim(), rest = parts.Length > 2 ? parts[2] : "";
        if (word == "!" && FirstWord(rest) == "Exist") return new DataCondition(path, IF.NotExists, "", null);
        var test = (IF)Array.IndexOf(IfStrings, word);
        string operand = FirstWord(rest);
        return SrcValueParse(operand) is { } literal
            ? new DataCondition(path, test, "", literal)
            : new DataCondition(path, test, operand, "");
    }

    /// <summary>The text when it is a literal, none when it is a path.</summary>
    public static string? SrcValueParse(string text) =>
        text is ['\'' or (>= '0' and <= '9'), ..] or ['-', >= '0' and <= '9', ..] ? text : null;

    private string SrcValueSerialize =>
        string.IsNullOrEmpty(srcValue) ? "" : SrcValueParse(srcValue) ?? $"'{srcValue}'";

    /// <summary>Up to the next blank; a quoted literal keeps the blanks inside its quotes.</summary>
    private static string FirstWord(string text)
    {
        int end = text is ['\'', ..] ? text.IndexOf('\'', 1) + 1 : 0;
        if (end == 0) end = text.IndexOf(' ');
        return (end < 0 ? text : text[..end]).Trim();
    }
}
