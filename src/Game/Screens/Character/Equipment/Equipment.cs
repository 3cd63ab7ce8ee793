/*
 * Keeps which item is chosen and sends what the player does with it. Select copies the cell into
 * the panel's own and opens the panel, which then listens to the stones and the inventory until it
 * closes. Each action queues a request under the item's ID, with a callback that redraws, and
 * raises its event when the request was accepted. Refresh brings both cells up to date before
 * SetExplanation writes the texts and the states of the buttons.
 */
using Brix.Server;
using Engine;

namespace Brix.UI;

/// <summary>
/// The panel of the weapon, shield or cloak that is chosen in a list: it is worn, enhanced, merged and taken apart
/// here. It shows only while one is chosen.
/// </summary>
public sealed partial class Equipment : Component, IItemSelection
{
    public const string Stones = "장비_강화석";

    public static Equipment? Instance { get; private set; }

    /// <summary>The panel's own cell, which repeats the chosen one.</summary>
    public required InventoryItem item { get; init; }
    /// <summary>
    /// Null while nothing is chosen. Next, Disassembly and Equip take it for granted, so they need
    /// an open selection.
    /// </summary>
    public InventoryItem? select { get; private set; }

    public SceneEvent<string> onSelectedItem { get; } = new();
    public SceneEvent onLevelUp { get; } = new();

    /// <summary>Another ten levels are full.</summary>
    public SceneEvent onTenthLevel { get; } = new();
    public SceneEvent onSynthesis { get; } = new();
    public SceneEvent onDisassembly { get; } = new();
    public SceneEvent onEquip { get; } = new();

    /// <summary>
    /// The cell's object is named after its item's ID, which is what the requests send.
    /// </summary>
    public string SelectItemID => select?.Object.Name ?? "";
    public string ItemName => itemName.Text;

    public void Select(InventoryItem cell)
    {
        if (cell == select) return;
        item.Object.Name = cell.Object.Name;
        item.ForceUpdate(cell.ID);
        // This is set before the panel is switched on, because enabling it runs Refresh, which
        // does nothing without a selection. A panel that is already on isn't enabled again and has
        // to be redrawn here.
        select = cell;
        if (Object.Active) SetExplanation();
        else Object.Active = true;
        onSelectedItem.Raise(SelectItemID);
    }

    public void Diselect(InventoryItem cell)
    {
        // A cell that is no longer the chosen one can't close the panel over its successor.
        if (cell != select) return;
        select = null;
        Object.Active = false;
    }

    public void Close()
    {
        if (select is not { } cell) return;
        // Should switching the cell off already lead to Diselect, the call below finds another
        // selection and returns.
        Inventory.SwitchOff(cell);
        Diselect(cell);
    }

    public void Next(int add)
    {
        InventoryItem cell = Inventory.Beside(select!.ID, add);
        Inventory.ToggleOf(cell).IsOn = true;
        Select(cell);
    }

    /// <param name="count">The presses of a hold; they end before the next level that takes copies too.</param>
    public void LevelUp(int count)
    {
        // The tens are counted before the request, to be compared afterwards. At level 7 with 5
        // presses, where level 10 takes copies, the loop cuts the count to 3: levels 7, 8 and 9
        // are paid and 10 is reached. The present level isn't tested, so a press can still pay in
        // copies there.
        int level = Player.InventoryEntry(item.ID).Int(1), before = Tens();
        for (int more = 1; more < count; more++)
        {
            if (BlackboardNet.EnhanceConsumItems(Tables.Of("Manager"), item.ID, level + more) is not null) count = more;
        }
        if (!Press.Enqueue("ItemLevelUp", new ListObject { SelectItemID, count }, refresh: UpdateWorn)) return;
        onLevelUp.Raise();
        // Going from 19 to 21 moves the tens from 1 to 2 and raises this once.
        if (Tens() > before) onTenthLevel.Raise();

        int Tens() => Player.InventoryEntry(item.ID).Int(1) / 10;
    }

    public void Synthesis(int count)
    {
        if (Press.Enqueue("ItemSynthesis", new ListObject { SelectItemID, count }, refresh: OnBatchSynthesis))
            onSynthesis.Raise();
    }

    public void OnBatchSynthesis()
    {
        // The answer may come after the panel has closed, when there is nothing to redraw.
        if (EnabledInHierarchy) Refresh();
    }

    public void Disassembly()
    {
        // The ID is taken before the question, so the answer applies to the item that was asked
        // about even if another is chosen meanwhile.
        string id = SelectItemID;
        ExpenseQnA.Ask("아이템", DisassemblyPrice, () =>
        {
            if (Press.Enqueue("ItemDisassembly", id, refresh: UpdateWorn)) onDisassembly.Raise();
        }, Goods.Sum(Spent(select!.ID)));
    }

    public void Equip()
    {
        // The worn item is looked up before the request changes it. Its cell needs its own update,
        // as Refresh reaches just the chosen cell and the panel's.
        InventoryItem? former = Inventory.Inventories[BlackboardNet.ItemPart(select!.ID)]!.EquipItem;
        bool worn = Press.Enqueue("ItemEquipment", SelectItemID, refresh: UpdateWorn);
        former?.UpdateData();
        if (worn) onEquip.Raise();
    }

    public void UpdateForging()
    {
        Player.Character?.UpdateAbilities();
        Refresh();
    }

    protected override void OnCreated()
    {
        Instance = this;
        consumItems = new(consumItem, 2);
    }

    protected override void OnEnabled()
    {
        DataUpdateEvent.Add(Refresh, "User", Stones);
        DataUpdateEvent.Add(Refresh, "User", "인벤토리");
        Refresh();
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(Refresh, "User", Stones);
        DataUpdateEvent.Remove(Refresh, "User", "인벤토리");
        // Presses still waiting in the queue are sent now instead of staying there while the panel
        // is closed.
        ApiGateway.Instance?.SendQueue();
        consumItems.ReleaseAll();
    }

    protected override void OnDestroyed()
    {
        // A newer panel may have taken the place already, and must keep it.
        if (Instance == this) Instance = null;
    }

    internal static void Reset() => Instance = null;

    private void UpdateWorn()
    {
        Player.Character?.UpdatedEquipments();
        Refresh();
    }

    private void Refresh(object? update = null)
    {
        // Data can change with nothing chosen. The unused argument lets this serve as a data
        // listener as well as a plain call.
        if (select is null) return;
        select.UpdateData();
        item.UpdateData();
        SetExplanation();
    }
}
