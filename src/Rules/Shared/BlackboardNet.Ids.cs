using System.Collections.Concurrent;
using System.Globalization;

namespace Brix.Server;

public static partial class BlackboardNet
{
    public static readonly string[] Inventories = ["무기", "방패", "망토", "유물"];
    public static readonly string[] MapTable = ["Chapters", "Quests", "Dungeons", "Promotion", "Arena"];

    private static readonly ConcurrentDictionary<int, string> HexTexts = new();

    public enum Collection { Weapon, Shield, Cloak, Skill, Partner }

    public enum Map { Stage, Quest, Dungeon, Promotion, Arena }

    public enum Dungeon { Eradication, Damage, Infinity, Boss }

    public static int ItemID(int part, int index) => index | part << 24;
    public static int InventoryID(int part, int index) => ItemID(part, index);
    public static int ItemPart(int id) => id >> 24 & 0x7F;
    public static int InventoryIndex(int id) => ItemPart(id);
    public static int ItemIndex(int id) => id & 0xFFFFFF;

    public static string InventoryString(int id)
    {
        int part = ItemPart(id);
        return part < Inventories.Length
            ? Inventories[part]
            : throw new ArgumentOutOfRangeException(nameof(id),
                $"{id:X8} is no item: parts go from 0 to {Inventories.Length - 1}.");
    }

    public static int CollectionID(int kind, int index) => index | kind << 24;
    public static int CollectionType(int id) => id >> 24 & 0x7F;
    public static int CollectionIndex(int id) => id & 0xFFFFFF;

    public static int ArchitectureToGrade(int level) => (level - 1) / 10;
    public static int ArchitectureToDisplayLV(int level) => (level - 1) % 10 + 1;

    public static int StageID(int chapter, int stage) => stage | chapter << 8;
    public static int QuestID(int chapter, int stage) => FieldID(Map.Quest, chapter, stage);
    public static int DungeonID(int chapter, int stage) => FieldID(Map.Dungeon, chapter, stage);

    public static int FieldID(Map map, int chapter, int index) => (int)map << 24 | chapter << ChapterShift(map) | index;

    public static Map FieldMap(int id) => (Map)(id >> 24 & 0x7F);
    public static Map FieldMap(string? id) => FieldMap(HexToID(id, 0));

    public static int ChapterIndex(int id) => FieldMap(id) == Map.Dungeon ? id >> 16 & 0xFF : id >> 8 & 0xFFFF;
    public static int ChapterIndex(string id) => id.Length == 0 ? 0 : ChapterIndex(ParseID(id));

    public static int FieldIndex(int id) => FieldMap(id) == Map.Dungeon ? id & 0xFFFF : id & 0xFF;
    public static int FieldIndex(string id) => id.Length == 0 ? 0 : FieldIndex(ParseID(id));

    /// <summary>Eight upper-case hexadecimal digits; with cache, the same text object next time.</summary>
    public static string IDToHex(int id, bool cache = false) =>
        cache ? HexTexts.GetOrAdd(id, static n => IDToHex(n)) : id.ToString("X8", CultureInfo.InvariantCulture);

    /// <summary>The id that a hexadecimal text holds, or the default when it holds none.</summary>
    public static int HexToID(string? text, int def) =>
        int.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int id) ? id : def;

    /// <summary>
    /// Whether a text is a field's id as it is written everywhere. Ids are compared as texts, so another way to write
    /// one would pass for a field that comes earlier.
    /// </summary>
    public static bool IsFieldID(string text) =>
        HexToID(text, -1) is >= 0 and var id && IDToHex(id) == text && (int)FieldMap(id) < MapTable.Length;

    /// <summary>The next or previous stage, across chapters; the last stage of the game has no next one.</summary>
    public static int AddStageIndex(DictionaryReader manager, int stage, bool next, DictionaryReader chapters)
    {
        if (next && stage >= HexToID(manager.String("마지막 스테이지", ""), 0)) return stage;
        int chapter = ChapterIndex(stage), index = FieldIndex(stage) + (next ? 1 : -1);
        if (index < 0)
        {
            if (chapter > 0) return StageID(chapter - 1, MaxLevel(chapter - 1) - 1);
            index = 0;
        }
        return index < MaxLevel(chapter) ? StageID(chapter, index) : StageID(chapter + 1, 0);

        int MaxLevel(int row) => chapters.Dictionary(Decimal(row)).Int("MaxLevel", 0);
    }

    /// <summary>One letter for each set bit, 'A' for the lowest.</summary>
    public static List<char> MaskToAlphabet(uint mask)
    {
        var letters = new List<char>(12);
        for (int i = 0; mask != 0; i++, mask >>= 1)
        {
            if ((mask & 1) != 0) letters.Add((char)('A' + i));
        }
        return letters;
    }

    public static int AlphabetToIndex(char letter) => letter - 'A';

    /// <summary>A further field ranks higher; on one field the shorter time does.</summary>
    public static long RankingScore(int field, int clearTime) => (long)field << 32 | (uint)(int.MaxValue - clearTime);

    internal static string Decimal(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static int ChapterShift(Map map) => map == Map.Dungeon ? 16 : 8;

    /// <summary>An id from its hex digits; any other text is a fault.</summary>
    public static int ParseID(string text) =>
        int.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int id)
            ? id
            : throw new InvalidDataException($"\"{text}\" is no id.");
}
