using Brix.Server;

namespace Brix;

/// <summary>
/// Turns a field's id into its row, with the settings, background and name of its chapter.
/// The rows are the catalogue's own copy: they are written into, which the rules' rows must never be.
/// </summary>
public static partial class FieldTable
{
    private const int MaxCached = 1000;
    private const string Settings = "설정";

    private static readonly Dictionary<string, DictionaryObject> CachedFields = new(MaxCached + 1);

    /// <summary>The cached ids, least recently used first.</summary>
    private static readonly List<string> CachedOrders = new(MaxCached + 1);
    private static readonly Dictionary<BlackboardNet.Map, MapFields> Maps = [];
    private static readonly Dictionary<BlackboardNet.Map, DictionaryObject> MapTables = [];

    /// <exception cref="KeyNotFoundException">The id lies outside its file, or the file is missing.</exception>
    public static DictionaryObject GetField(string fieldID)
    {
        if (CachedField(fieldID) is { } row) return row;
        if (!BlackboardNet.IsFieldID(fieldID)) throw NoField(fieldID);
        BlackboardNet.Map map = BlackboardNet.FieldMap(fieldID);
        if (!Maps.TryGetValue(map, out MapFields? fields))
            Maps[map] = fields = new(map, BlackboardNet.ChapterIndex(fieldID));
        return fields.GetField(fieldID);
    }

    /// <summary>The chapters of a kind of field, by their index.</summary>
    public static DictionaryObject GetMapTable(BlackboardNet.Map map)
    {
        DropAtLanguageChange();
        if (MapTables.TryGetValue(map, out DictionaryObject? table)) return table;
        return MapTables[map] = Data.Root.Dictionary(BlackboardNet.MapTable[(int)map], true);
    }

    /// <summary>The chapter that a field belongs to.</summary>
    public static DictionaryObject GetFieldSetting(string fieldID) =>
        Chapter(GetMapTable(BlackboardNet.FieldMap(fieldID)), BlackboardNet.ChapterIndex(fieldID));

    /// <summary>The rows of a chapter's stages by their ids, in stage order.</summary>
    public static OrderedDictionary<string, DictionaryObject> GetStageField(int chapter)
    {
        var fields = new MapFields(BlackboardNet.Map.Stage, chapter);
        var rows = new OrderedDictionary<string, DictionaryObject>();
        for (int stage = 0, count = fields.chapter.Int("MaxLevel"); stage < count; stage++)
        {
            string id = BlackboardNet.IDToHex(BlackboardNet.StageID(chapter, stage));
            rows[id] = fields.GetField(id);
        }
        return rows;
    }

    public static DictionaryObject? CachedField(string id)
    {
        if (!CachedFields.TryGetValue(id, out DictionaryObject? row)) return null;
        CachedOrders.Remove(id);
        CachedOrders.Add(id);
        return row;
    }

    public static void AddCachedFields(string id, DictionaryObject row)
    {
        CachedFields.Add(id, row);
        CachedOrders.Add(id);
        while (CachedOrders.Count > MaxCached)
        {
            CachedFields.Remove(CachedOrders[0]);
            CachedOrders.RemoveAt(0);
        }
    }

    /// <summary>Gives a row its chapter's settings, with its own laid over them.</summary>
    public static DictionaryObject UpdateFieldOption(DictionaryObject field, DictionaryObject? option)
    {
        DictionaryObject settings = option?.CloneInChildren() ?? [];
        foreach ((string key, object? value) in field.Dictionary(Settings, false) ?? []) settings[key] = value;
        field[Settings] = settings;
        return field;
    }

    public static DictionaryObject? LoadFieldTable(string name) =>
        Assets.Instance?.LoadData($"Assets/Data/Fields/{name}.csv") as DictionaryObject;

    internal static void Reset()
    {
        CachedFields.Clear();
        CachedOrders.Clear();
        Maps.Clear();
        MapTables.Clear();
    }

    /// <summary>A new language brings new tables, and the rows carry names from them.</summary>
    private static void DropAtLanguageChange()
    {
        if (MapTables.Count > 0 || Setup.Instance is not { } setup) return;
        setup.onPrevChangeLanaguage -= Reset;
        setup.onPrevChangeLanaguage += Reset;
    }

    private static DictionaryObject Chapter(DictionaryObject map, int index) => map.Dictionary($"{index}", true);

    private static KeyNotFoundException NoField(string fieldID) => new($"There is no field \"{fieldID}\".");
}
