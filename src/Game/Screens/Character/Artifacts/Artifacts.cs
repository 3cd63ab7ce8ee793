using Brix.Server;
using Engine;

namespace Brix.UI;

/// <summary>
/// The panel of the chosen artifact. A copy buys one try at the next level, whose chance falls with the level; at the
/// highest, copies are sold.
/// </summary>
public sealed class Artifacts : Component
{
    private InventoryItem? select;

    /// <summary>The panel's own cell, which repeats the chosen one.</summary>
    public required InventoryItem item { get; init; }
    public required Label itemName { get; init; }
    public required Label itemProperties { get; init; }

    /// <summary>The chance of the next try.</summary>
    public required Label itemRole { get; init; }

    /// <summary>What the copies bring, while they can be sold.</summary>
    public required Label itemWorth { get; init; }

    public SceneEvent<bool> onHasItem { get; } = new();
    public SceneEvent<bool> onMaxLV { get; } = new();
    public SceneEvent<bool> onEnableLvUp { get; } = new();
    public SceneEvent<bool> onEnableSell { get; } = new();
    public SceneEvent onLevelUpSuccess { get; } = new();
    public SceneEvent onLevelUpFailed { get; } = new();

    public static int MaxLevel => Tables.Of("Manager").Int("유물강화");

    /// <summary>The chosen cell of the list; the panel shows while there is one.</summary>
    public InventoryItem? Select
    {
        get => select;
        set
        {
            if (value == select) return;
            StopListening();
            select = value;
            Object.Active = value is not null;
            if (value is null) return;
            item.ForceUpdate(BlackboardNet.HexToID(value.Object.Name, -1));
            Update(null);
            DataUpdateEvent.Add(Update, EntryPath);
        }
    }

    private string[] EntryPath =>
        ["User", "인벤토리", BlackboardNet.InventoryString(item.ID), $"{BlackboardNet.ItemIndex(item.ID)}"];

    public void Deselect(InventoryItem cell)
    {
        if (cell == select) Select = null;
    }

    public void Close()
    {
        if (select is not null) Inventory.SwitchOff(select);
        Select = null;
    }

    public void Next(int add)
    {
        InventoryItem cell = Inventory.Beside(item.ID, add);
        Inventory.ToggleOf(cell).IsOn = true;
        Select = cell;
    }

    public void SendLevelUp()
    {
        bool raised = false;
        Press.Enqueue("ArtifactsLevelUp", item.ID, result => raised = result.Return is true);
        (raised ? onLevelUpSuccess : onLevelUpFailed).Raise();
        if (raised) Player.Character?.UpdateAbilities();
    }

    public void SendSell() => Press.Send("ArtifactsSell", item.ID);

    protected override void OnDestroyed() => StopListening();

    private void StopListening()
    {
        if (select is not null) DataUpdateEvent.Remove(Update, EntryPath);
    }

    private void Update(object? update)
    {
        ListReader entry = Player.InventoryEntry(item.ID);
        DictionaryReader row = Q5.Inventory.Instance.Table[item.ID];
        int level = Math.Max(entry.Int(1, -1), 0);
        bool below = level < MaxLevel, hasCopy = entry.Long(0) > 0;

        itemName.Text = row.String("이름", "")!;
        itemProperties.Text = Words.Of("버프/" + row.String("능력", ""), row.List("능력치").Double(level));
        itemRole.Text = below ? $"{Words.Of("키워드/강화_성공확률")} <color=#FFFFFF>{1.0 / (level + 1):P2}</color>" : "";

        itemWorth.Text = Numbers.Short(Tables.Of("Manager").List("유물판매").Long(1) * entry.Long(0));
        onMaxLV.Raise(!below);
        onEnableLvUp.Raise(below && hasCopy);
        onEnableSell.Raise(!below && hasCopy);
        // A list that comes back into sight chooses its cell before it has looked at the inventory.
        select!.UpdateData();
        onHasItem.Raise(Inventory.ToggleOf(select).Interactable);
        item.UpdateData();
    }
}
