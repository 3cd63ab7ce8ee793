using System.Globalization;
using Brix.Server;

namespace Brix;

// How conditions read, and how far they have come.
public static partial class Extention
{
    private static readonly Dictionary<(string Path, DataCondition.IF Test), string> cachedFormats = [];
    private static DictionaryObject? formats;

    /// <summary>By the beginning of a path or of a condition's text: the format of each test.</summary>
    public static DictionaryObject ConditionFormats =>
        formats ??= Data.Root.Dictionary("String", true).Dictionary("조건표시", true);

    public static void ResetFormats()
    {
        formats = null;
        cachedFormats.Clear();
    }

    /// <summary>The condition in the player's words; empty when the table has none for it.</summary>
    public static string ToDisplay(this DataCondition condition)
    {
        string path = condition.DesData.FullPath;
        if (!cachedFormats.TryGetValue((path, condition.If), out string? format))
        {
            format = FindFormat(path, condition);
            if (format is not null) cachedFormats[(path, condition.If)] = format;
            else format = FindFormat(condition.ToSerialize(), condition) ?? "";
        }
        return Words.Fill(format, ToConditionValue(condition.DesData, condition.SrcValue));
    }

    /// <summary>An operand as the player knows it: a stage by its numbers, a partner or skill by its name.</summary>
    public static object? ToConditionValue(DataReference des, object? src)
    {
        string path = des.FullPath;
        if (path.StartsWith("User/스테이지/", StringComparison.Ordinal))
        {
            int stage = BlackboardNet.HexToID(src?.ToString(), 0);
            return $"{BlackboardNet.ChapterIndex(stage) + 1}-{BlackboardNet.FieldIndex(stage) + 1}";
        }
        if (path.Contains("퀘스트레벨"))
            return Words.Of("키워드/퀘스트레벨", INumerics.ToInt(src, 0), RowName("Quests", des.GetKey(-2)));
        if (path.Contains("동료정보")) return RowName("Characters", src);
        if (path.Contains("스킬슬롯") || path == "User/스킬") return RowName("Player", src);
        if (path.Contains("왕궁/LV")) return INumerics.ToInt(src, 0);
        if (!path.StartsWith("User/던전", StringComparison.Ordinal)) return src;
        return Words.Fill($"<color=#E77CFF>{RowName("Dungeons", des.GetKey(-2))}</color>",
            (NumberUnit)(INumerics.ToLong(src, 0) + 1));
    }

    /// <summary>From 0 to 1. Only a count on its way to a goal lies in between.</summary>
    public static float Progress(this DataCondition condition)
    {
        float goal = Counts(condition) ? INumerics.ToFloat(condition.SrcValue, 0) : 0;
        if (goal == 0) return condition.True ? 1 : 0;
        return Math.Clamp(INumerics.ToFloat(condition.DesData.Value, 0) / goal, 0, 1);
    }

    public static string ProgressString(this DataCondition condition)
    {
        if (!Counts(condition)) return condition.True ? "1/1" : "0/1";
        long count = INumerics.ToLong(condition.DesData.Value, 0);
        long goal = INumerics.ToLong(condition.SrcValue, 0);
        return string.Create(CultureInfo.InvariantCulture, $"{count}/{goal}");
    }

    private static bool Counts(DataCondition condition) =>
        condition.If == DataCondition.IF.GreaterEqual && INumerics.KindOf(condition.SrcValue) != NumberKind.None;

    private static string? FindFormat(string text, DataCondition condition)
    {
        foreach ((string beginning, object? entry) in ConditionFormats)
            if (text.StartsWith(beginning, StringComparison.Ordinal))
                return (entry as DictionaryObject)?.String(condition.IfString, "");
        return null;
    }

    private static string RowName(string table, object? key) =>
        Table.DataFind(Data.Root, 0, table, key?.ToString() ?? "", "이름") as string ?? "";
}
