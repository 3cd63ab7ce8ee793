using System.Globalization;
using Brix.Server;

namespace Brix;

public sealed partial class StagePlay
{
    private const int Infinity = (int)BlackboardNet.Dungeon.Infinity;

    /// <summary>What a field is called: chapter, number and name in the form of its kind.</summary>
    public static string FieldInfo(int fieldID)
    {
        BlackboardNet.Map map = BlackboardNet.FieldMap(fieldID);
        int chapter = BlackboardNet.ChapterIndex(fieldID), index = BlackboardNet.FieldIndex(fieldID);
        DictionaryReader chapters = BlackboardQ5.Cache.Table(BlackboardNet.MapTable[(int)map]);
        string name = chapters.Dictionary(chapter.ToString(CultureInfo.InvariantCulture)).String("이름", "")!;
        if (map == BlackboardNet.Map.Dungeon) name = DungeonName(name, chapter);
        return Caption(map.ToString(), chapter + 1, map == BlackboardNet.Map.Quest ? index : index + 1, name);
    }

    /// <summary>A dungeon's name with how far the player has come in it.</summary>
    public static string DungeonName(string format, int dungeon) =>
        DungeonName(format, dungeon, Player.User.List("던전").Dictionary(dungeon).Int(dungeon == Infinity ? "최고" : "LV"));

    public static string DungeonName(string format, int dungeon, int level) =>
        string.Format(CultureInfo.CurrentCulture, format, dungeon == Infinity ? level + 1 : level);

    /// <summary>One of the texts about fields, filled in.</summary>
    internal static string Caption(string key, params ReadOnlySpan<object?> values) =>
        string.Format(CultureInfo.CurrentCulture, Data.String("String/필드표시/" + key, ""), values);
}
