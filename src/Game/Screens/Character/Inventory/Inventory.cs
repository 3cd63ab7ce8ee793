using Brix.Core;
using Brix.Server;
using Engine;

namespace Brix.UI;

/// <summary>The parts of the inventory, in the order of their numbers.</summary>
public enum InventoryIndex { 무기, 방패, 망토, 유물 }

/// <summary>
/// All items of one part of the inventory, owned or not, in the order of the table. Its cells are toggles of one
/// group, and follow what the player has.
/// </summary>
public class Inventory : Component
{
    private int part;
    private bool started;

    /// <summary>The list of each part, from its first showing on.</summary>
    public static Inventory?[] Inventories { get; } = new Inventory?[BlackboardNet.Inventories.Length];

    public InventoryIndex equipIndex { get; set; }
    public required InventoryItem item { get; init; }
    public InventoryItem[] items { get; private set; } = [];

    public SceneEvent<InventoryItem> onCellMade { get; } = new();
    public SceneEvent<InventoryItem> onFocus { get; } = new();
    public SceneEvent<InventoryItem> onAutoSelect { get; } = new();
    public SceneEvent<bool> onEnableBatch { get; } = new();
    public SceneEvent onBatchSynthesis { get; } = new();

    /// <summary>The cell of what the hero wears, if he does. In the artifacts' place "장착" has his costume.</summary>
    public InventoryItem? EquipItem =>
        equipIndex == InventoryIndex.유물 ? null : Named(Player.User.List("장착").String(part, ""));

    /// <summary>The best item has as many copies as a lower one would need.</summary>
    public bool IsBestEnough => IsEnough(items[^1]);

    public bool OwnsAny => Array.Exists(items, cell => ToggleOf(cell).Interactable);

    /// <summary>What the player has of each item: count, level, forging level, abilities.</summary>
    protected ListReader Entries => Player.User.Dictionary("인벤토리").List(BlackboardNet.Inventories[part]);

    private string[] Path => ["User", "인벤토리", BlackboardNet.Inventories[part]];

    /// <summary>The cell so many places from an item's in its list; past one end it comes in at the other.</summary>
    public static InventoryItem Beside(int id, int add)
    {
        InventoryItem[] cells = Inventories[BlackboardNet.ItemPart(id)]!.items;
        return cells[MiniMath.Repeat(BlackboardNet.ItemIndex(id) + add, 0, cells.Length)];
    }

    public static Toggle ToggleOf(InventoryItem cell) => cell.Object.Get<Toggle>()!;

    /// <summary>Only this way, and never by a tap, is a list left without a chosen cell.</summary>
    public static void SwitchOff(InventoryItem cell) => ToggleOf(cell).Group!.AllOff();

    public InventoryItem GetItem(int id) => items[BlackboardNet.ItemIndex(id)];

    /// <param name="count">How many groups of copies may be merged, of each item.</param>
    public void BatchSynthesis(int count)
    {
        if (!EnabledInHierarchy || equipIndex == InventoryIndex.유물) return;
        Press.Enqueue("ItemBatchSynthesis", new ListObject { part, count });
        onBatchSynthesis.Raise();
    }

    /// <summary>Chooses the best item that the player owns.</summary>
    public void AutoEquipment()
    {
        if (!EnabledInHierarchy) return;
        if (Named(BlackboardNet.IDToHex(Q5.Inventory.Instance.FindBestEquipment(part))) is not { } best) return;
        ToggleOf(best).IsOn = true;
        onAutoSelect.Raise(best);
        onFocus.Raise(best);
    }

    /// <summary>As <see cref="Equipment"/>, but waits until the list has started.</summary>
    public void SelectItem(string name)
    {
        if (started) Equipment(name);
        else BehaviourManager.AddCoroutine(Steps());

        IEnumerator<Wait?> Steps()
        {
            while (Alive && !started) yield return null;
            if (Alive) Equipment(name);
        }
    }

    /// <summary>Chooses the cell of an id.</summary>
    public void Equipment(string name)
    {
        if (Named(name) is not { } cell) return;
        onFocus.Raise(cell);
        ToggleOf(cell).IsOn = true;
    }

    public virtual void UpdatedItems(object? list)
    {
        foreach (InventoryItem cell in items) cell.UpdateData();
        CheckBatch();
    }

    protected override void OnCreated()
    {
        Object.Name = equipIndex.ToString();
        part = Array.IndexOf(BlackboardNet.Inventories, Object.Name);
        Inventories[part] = this;
        string[] ids = [.. Q5.Inventory.Instance.PartData[part].Select(row => row.String("ItemID", "")!)];
        items = item.InstantiateSceneObjects(ids.Length, ids);
        foreach (InventoryItem cell in items)
        {
            cell.ForceUpdate(BlackboardNet.HexToID(cell.Object.Name, -1));
            onCellMade.Raise(cell);
        }
    }

    protected override void OnStarted()
    {
        InventoryItem focused = EquipItem ?? items[0];
        started = true;
        DataUpdateEvent.Add(UpdatedItems, Path);
        UpdatedItems(Entries);
        ToggleOf(focused).IsOn = true;
        onFocus.Raise(focused);
    }

    protected override void OnEnabled()
    {
        if (!started) return;
        // The panel is shared, and may show another list's item by now.
        if (Array.Find(items, cell => ToggleOf(cell).IsOn) is { } chosen)
        {
            SwitchOff(chosen);
            ToggleOf(chosen).IsOn = true;
        }
        UpdatedItems(Entries);
        DataUpdateEvent.Add(UpdatedItems, Path);
    }

    protected override void OnDisabled()
    {
        if (started) DataUpdateEvent.Remove(UpdatedItems, Path);
    }

    internal static void Reset() => Array.Clear(Inventories);

    private InventoryItem? Named(string? name) => Array.FindLast(items, cell => cell.Object.Name == name);

    // The last item has no next one to be merged into.
    private void CheckBatch()
    {
        if (equipIndex == InventoryIndex.유물) return;
        onEnableBatch.Raise(items.SkipLast(1).Any(IsEnough));
    }

    private static bool IsEnough(InventoryItem cell) => Player.ItemCount(cell.ID) >= BlackboardQ5.ItemSynthesis;
}
