/*
 * Writes what the panel says of the chosen item and raises events that tell its buttons what is
 * possible. SetExplanation leads: it needs a selection, and joins the item's table row with the
 * player's entry, which holds the copies at 0, the level at 1 and the forging at 2 and 3. On its
 * way OnCheckPrice both draws the cost cells and answers whether the player can pay. Selecting an
 * item in an open panel, and each Refresh, run all of it again.
 */
using System.Collections;
using Brix.Kit;
using Brix.Server;
using Engine;
using static Brix.BlackboardQ5;

namespace Brix.UI;

// What the panel says of its item, and which of its buttons it allows.
public sealed partial class Equipment
{
    private const string Forging = "재련";
    private const int Decimals = 1;

    /// <summary>
    /// Made in OnCreated, so it is there before the panel is first enabled and drawn.
    /// </summary>
    private SceneObjectPool consumItems = null!;

    public required Label itemName { get; init; }
    public required Label itemExplanation { get; init; }
    public required Label itemForging { get; init; }
    public required Label itemPrice { get; init; }
    public required Label itemDisassembly { get; init; }

    /// <summary>The blueprint of what a level takes when it takes copies too.</summary>
    public required Item consumItem { get; init; }

    public SceneEvent<bool> onEnableLevelup { get; } = new();
    public SceneEvent<bool> onIsItemConsumption { get; } = new();
    public SceneEvent<bool> onMaxLevel { get; } = new();
    public SceneEvent<bool> onEnableSynthesis { get; } = new();
    public SceneEvent<bool> onEnableReset { get; } = new();
    public SceneEvent<bool> onEnableForging { get; } = new();

    /// <summary>Whether its part has no item after this one.</summary>
    public bool IsBest =>
        select!.ID == BlackboardNet.LastInventoryItem(Tables.Of("Inventory"), BlackboardNet.ItemPart(select.ID));

    /// <summary>Whether the next level takes more stones than the player has.</summary>
    public bool LacksStones { get; private set; }

    private long DisassemblyPrice => BlackboardNet.DisassemblyPrice(Tables.Of("Manager"), SelectItemID).Long(1);

    /// <summary>What the levels of an item have cost.</summary>
    private static IEnumerable<ListObject> Spent(int id) =>
        Enumerable.Range(0, Player.InventoryEntry(id).Int(1)).Select(level => BlackboardNet.ItemUpPrice(
            Tables.Of("Manager"), Q5.Inventory.Instance.Table[id].List(Stones, false), id, level));

    private void SetExplanation()
    {
        // A hidden panel skips the work, since OnEnabled draws it afresh when it opens.
        if (!EnabledInHierarchy) return;
        int id = select!.ID;
        DictionaryObject row = Q5.Inventory.Instance.Table[id];
        ListReader entry = Player.InventoryEntry(id), prices = row.List(Stones, false);
        // A missing level reads as -1 and means not owned. Such an item is described as at level
        // 0. Prices are indexed by the present level, so with 50 prices level 50 is the highest.
        int level = entry.Int(1, -1), shown = Math.Max(level, 0);
        bool owned = level >= 0, highest = shown >= prices.Count;

        itemName.Text = row.String("이름", "")!;
        // Each column that holds a list counts as a stat with one value per level, except the
        // stone prices and the forging.
        itemExplanation.Text = string.Join('\n', row
            .Where(column => column is { Key: not (Stones or Forging), Value: IList })
            .Select(column => StatLine(column.Key, (IList)column.Value!, shown)));
        // At the highest level there is no price to read. The largest long stands in for it, which
        // OnCheckPrice recognises and which keeps the level-up disabled.
        long price = highest ? long.MaxValue : prices.Long(shown);
        if (!highest) itemPrice.Text = $"{price:N0}";
        itemDisassembly.Text = $"{DisassemblyPrice:N0}";
        LacksStones = !highest && Player.User.Long(Stones) < price;
        // OnCheckPrice stands first because && would skip it for an item not owned, and its cost
        // cells would then not be redrawn.
        onEnableLevelup.Raise(OnCheckPrice(id, shown, price) && owned);

        bool forgeable = row.Dictionary(Forging, false) is { Count: > 0 };
        onMaxLevel.Raise(highest);
        // Merging takes enough copies and also a further item to merge into, which the best of its
        // kind doesn't have.
        onEnableSynthesis.Raise(entry.Long(0) >= ItemSynthesis && !IsBest);
        onEnableReset.Raise(level > 0);
        onEnableForging.Raise(forgeable);
        if (forgeable) SetForging(entry);
    }

    /// <summary>
    /// The sign is written apart from the absolute value, so that it stands before the name: -1200
    /// becomes "-", the name and 1,200. Zero gets a plus. A level beyond the list, or a value of
    /// another type, gives an empty line.
    /// </summary>
    private static string StatLine(string stat, IList values, int lv) => (lv < values.Count ? values[lv] : null) switch
    {
        long whole => $"{(whole < 0 ? '-' : '+')}{Property.ToDisplayName(stat)} {Math.Abs(whole):N0}",
        double real => $"{(real < 0 ? '-' : '+')}{Property.ToDisplayName(stat)} {Percent(Math.Abs(real))}",
        _ => "",
    };

    private static string Percent(double ratio) => MiniMath.ToPercentString(ratio, Decimals);

    /// <summary>Shows what the next level takes, and tells whether the player has it.</summary>
    private bool OnCheckPrice(int itemID, int lv, long enhanceStone)
    {
        // Cells of the former item or level go back first, or they would stand beside the new
        // ones.
        consumItems.ReleaseAll();
        // The last level of an item may be one at which others take copies.
        List<(int ID, int Count)>? copies = enhanceStone == long.MaxValue
            ? null
            : BlackboardNet.EnhanceConsumItems(Tables.Of("Manager"), itemID, lv);
        onIsItemConsumption.Raise(copies is not null);
        long stones = Player.User.Long(Stones);
        bool enough = stones >= enhanceStone;
        // Without copies no cells are drawn, and the stones alone decide.
        if (copies is null) return enough;

        // How many stones he has stands before the cells.
        ShowCost(Stones, enough, enhanceStone);
        // The loop runs on after a shortage, so that each cost gets its cell and its own colour.
        // With 3 copies owned of 5 needed, that cell turns to the bad colour and the answer is
        // false whatever follows.
        foreach ((int id, int needed) in copies)
        {
            long owned = Player.ItemCount(id);
            ShowCost(BlackboardNet.IDToHex(id), owned >= needed, owned, needed);
            enough &= owned >= needed;
        }
        return enough;
    }

    private void ShowCost(string name, bool enough, long count, long needed = 0)
    {
        // The pool may hand back a used cell from any place among its siblings. Moving each to the
        // front in turn keeps them in the order of the calls.
        var cost = (Item)consumItems.New();
        cost.Initialize(name, (NumberUnit)count, (NumberUnit)needed);
        cost.text!.Color = enough ? Look.Color.TextMain : Look.Color.Bad;
        cost.Object.ToFront();
    }

    private void SetForging(ListReader data)
    {
        // The abilities are a flat list of group and stat in turn, so 4 entries make 2 lines, and
        // pair 1 reads indexes 2 and 3. An empty list means the item has yet to be forged.
        ListReader abilities = data.List(3);
        itemForging.Text = abilities.Count == 0
            ? Words.Of("설명/재련필요")
            : string.Join('\n', Enumerable.Range(0, abilities.Count / 2).Select(Line));

        string Line(int pair)
        {
            string group = abilities.String(2 * pair, "")!;
            string stat = abilities.String(2 * pair + 1, "")!;
            // Entry 2 is the index into the stat's values, and it is shared by all the lines.
            double value = Tables.Of("Abilities").Dictionary(group).List(stat).Double(data.Int(2));
            return $"+{Property.ToDisplayName(stat)} {Percent(value)}";
        }
    }
}
