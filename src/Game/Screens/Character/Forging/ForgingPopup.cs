using System.Globalization;
using Brix.Kit;
using Engine;

namespace Brix.UI;

/// <summary>
/// Forges the item of the equipment panel with copies of itself, and shows the abilities that this opens.
/// </summary>
public sealed class ForgingPopup : Component
{
    private bool started;

    public required InventoryItem Item { get; init; }
    public required InventoryItem ConsumptionItem { get; init; }
    public required Label NameTxt { get; init; }
    public required Label CountTxt { get; init; }
    public required Label NumberNeededTxt { get; init; }
    public required Label LevelTxt { get; init; }
    public required Label[] RetentionEffectsText { get; init; }
    public required SceneObject[] AbilitiesObjs { get; init; }

    /// <summary>What each ability will be when it opens.</summary>
    public required Label[] Offers { get; init; }
    public required Button Btn { get; init; }
    public required SceneObject MaxObj { get; init; }
    public SceneEvent onForged { get; } = new();

    public void OnInitialized()
    {
        if (Equipment.Instance is not { select: { } chosen } panel) return;
        foreach (InventoryItem cell in (InventoryItem[])[Item, ConsumptionItem]) cell.Object.Name = panel.SelectItemID;
        NameTxt.Text = panel.ItemName;

        ListReader entry = Player.InventoryEntry(chosen.ID);
        ListReader costs = Tables.Of("Manager").List("장비재련");
        int level = entry.Int(2);
        long owned = entry.Long(0);
        bool highest = level >= costs.Count;
        LevelTxt.Text = $"{level}";
        ShowAbilities(Tables.Of("Inventory").Dictionary(panel.SelectItemID).Dictionary("재련"), level, highest);

        Item.ForceUpdate(chosen.ID);
        ConsumptionItem.Initialize(chosen.ID, user: false, seletable: false);
        bool enough = highest || owned >= costs.Long(level);
        NumberNeededTxt.Text = highest ? $"{owned}" : $"{owned}/{costs.Long(level)}";
        NumberNeededTxt.Color = enough ? Look.Color.GoldText : Look.Color.Bad;
        CountTxt.Text = $"{owned}";
        MaxObj.Active = highest;
        Btn.Interactable = !highest && enough;
    }

    public void OnForgingBtn()
    {
        Equipment panel = Equipment.Instance!;
        Press.Send("SetForgingLvelUp", panel.SelectItemID, _ =>
        {
            OnInitialized();
            panel.UpdateForging();
            onForged.Raise();
        });
    }

    protected override void OnStarted()
    {
        started = true;
        OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (!started) return;
        OnInitialized();
        DataUpdateEvent.Add(OnChange, "User", "인벤토리");
        // The guide may still be on its way to another item.
        Equipment.Instance?.onSelectedItem.Add(OnChange);
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(OnChange, "User", "인벤토리");
        Equipment.Instance?.onSelectedItem.Remove(OnChange);
    }

    private void OnChange(object? update) => OnInitialized();

    /// <param name="steps">Group and stat of each ability, by the forging level that opens it.</param>
    private void ShowAbilities(DictionaryReader steps, int level, bool highest)
    {
        string[] opening = [.. steps.Keys];
        for (int i = 0; i < AbilitiesObjs.Length; i++)
        {
            AbilitiesObjs[i].Active = i < opening.Length;
            if (i >= opening.Length) continue;
            int needed = int.Parse(opening[i], CultureInfo.InvariantCulture);
            ListReader ability = steps.List(opening[i]);
            RetentionEffectsText[i].Text = level < needed
                ? $"<color=#FF605D>{Words.Of("키워드/재련조건", needed)}</color>"
                : highest ? Ability(ability, level)
                : $"{Ability(ability, level)} → {Share(ability, level + 1)}";
            Offers[i].Text = level < needed ? Ability(ability, needed) : "";
        }
    }

    private static string Ability(ListReader pair, int level) =>
        $"{Words.Of("능력치표시/" + pair.String(1, ""))} {Share(pair, level)}";

    private static string Share(ListReader pair, int level) => MiniMath.ToPercentString(
        Tables.Of("Abilities").Dictionary(pair.String(0, "")!).List(pair.String(1, "")!).Double(level), 2);
}
