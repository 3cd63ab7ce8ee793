using Brix.Server;

namespace Brix.Q5;

/// <summary>The catalogue of items: their rows, their stats and looks, and which of the player's is best.</summary>
public sealed partial class Inventory : InitializeAsset
{
    private const int Artifacts = 3, ArtifactsPerModel = 4, Level = 1;

    private static readonly Dictionary<int, ItemProperties> PropertiesDictionary = [];

    /// <summary>There from the moment the content is loaded.</summary>
    public static Inventory Instance { get; private set; } = null!;

    public DataReference table { get; init; } = DataReference.Parse("Inventory");
    public Item[] 무기 { get; init; } = [];
    public Item[] 방패 { get; init; } = [];
    public Item[] 망토 { get; init; } = [];

    /// <summary>The first stands for what is no item.</summary>
    public Frame[] frames { get; init; } = [];

    public Frame[] Frames => frames;

    /// <summary>The rows by item id. A change of language brings new ones.</summary>
    public Dictionary<int, DictionaryObject> Table { get; } = [];

    /// <summary>The rows of each part, in table order.</summary>
    public DictionaryObject[][] PartData { get; private set; } = [];

    /// <summary>The looks of each part; artifacts have none.</summary>
    public Item[][] PartItems { get; private set; } = [];

    /// <summary>The look that was last put on a model, for each part.</summary>
    public Item[] Equipments { get; } = new Item[BlackboardNet.Inventories.Length];

    public override void Initialize()
    {
        Instance = this;
        ReadRows();
        PartItems = [.. new[] { 무기, 방패, 망토, [] }.Select(Named)];
        if (Setup.Instance is { } setup) setup.onPrevChangeLanaguage += ReadRows;

        static Item[] Named(Item[] items, int part) =>
            [.. items.Select(item => item with { part = BlackboardNet.Inventories[part] })];
    }

    public Item[] FindItems(string part) =>
        Array.IndexOf(BlackboardNet.Inventories, part) is >= 0 and var index ? PartItems[index] : [];

    /// <summary>An empty item when the part has no such model.</summary>
    public Item GetItem(int part, string? model) => Array.Find(PartItems[part], item => item.name == model);

    public Item FindItem(int itemID) => GetItem(BlackboardNet.ItemPart(itemID), ModelOf(itemID));

    public void GetItemAndFrame(int id, out Item item, out Frame frame)
    {
        string model = ModelOf(id);
        frame = Array.Find(frames, f => f.name == model);
        item = BlackboardNet.ItemPart(id) != Artifacts
            ? FindItem(id)
            : new($"A{BlackboardNet.ItemIndex(id) / ArtifactsPerModel}", null, Row(id).String("Icon", ""))
            {
                part = BlackboardNet.Inventories[Artifacts],
            };
    }

    /// <summary>
    /// A user's entry of an item: count, level, forging level, abilities. It is empty for what he has never had.
    /// </summary>
    public static ListObject GetInventoryItem(DictionaryObject user, int itemID) =>
        user.Dictionary("인벤토리", true).List(BlackboardNet.InventoryString(itemID), true)
            .List(BlackboardNet.ItemIndex(itemID), true);

    public static ListObject GetInventoryItem(int itemID) =>
        GetInventoryItem(Data.Root.Dictionary("User", true), itemID);

    public static ListObject GetInventoryItem(string itemID) => GetInventoryItem(BlackboardNet.ParseID(itemID));

    public static ListObject GetInventory(int part) =>
        Data.Root.Dictionary("User", true).Dictionary("인벤토리", true).List(BlackboardNet.Inventories[part], true);

    /// <summary>
    /// The id of the player's best item of a part, −1 when he has none.
    /// An earlier item beats a later one only with a higher level and more of every stat.
    /// </summary>
    public int FindBestEquipment(int part)
    {
        var best = new ItemProperties([], -1, -1);
        // Red dots ask too, and looking creates nothing.
        ListReader entries = Player.User.Dictionary("인벤토리").List(BlackboardNet.Inventories[part]);
        for (int index = entries.Count - 1; index >= 0; index--)
        {
            int lv = entries.List(index).Int(Level, -1), id = BlackboardNet.InventoryID(part, index);
            if (lv <= best.lv) continue;
            if (!PropertiesDictionary.TryGetValue(id, out ItemProperties item) || item.lv != lv)
                PropertiesDictionary[id] = item = new(Row(id), id, lv);
            if (item.Exceeds(best)) best = item;
        }
        return best.itemID;
    }

    internal static void Reset()
    {
        Instance = null!;
        PropertiesDictionary.Clear();
    }

    private DictionaryObject Row(int itemID) =>
        Table.GetValueOrDefault(itemID)
            ?? throw new KeyNotFoundException($"There is no item {BlackboardNet.IDToHex(itemID)}.");

    private string ModelOf(int itemID) => Row(itemID).String("모델", "")!;

    private void ReadRows()
    {
        Table.Clear();
        foreach ((string key, object? row) in table.Get<DictionaryObject>([]))
            Table.Add(BlackboardNet.ParseID(key), (DictionaryObject)row!);
        ILookup<int, DictionaryObject> parts = Table.ToLookup(row => BlackboardNet.ItemPart(row.Key), row => row.Value);
        PartData = [.. BlackboardNet.Inventories.Select((_, part) => parts[part].ToArray())];
    }
}
