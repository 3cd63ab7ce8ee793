using System.Globalization;
using Brix.Core;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>One stage in its chapter's list: its number, whether it is open, and what clearing it pays.</summary>
public sealed class StageItem : Component
{
    private DictionaryReader row;
    private ItemFixed[]? items;

    public required Label title { get; init; }

    /// <summary>The player's face, on the stage where he is now.</summary>
    public required SceneObject Here { get; init; }
    public required ItemFixed gold { get; init; }
    public required ItemFixed exp { get; init; }
    public required ItemFixed partner { get; init; }
    public required ItemFixed chestExp { get; init; }

    /// <summary>The template of the cells for what may drop.</summary>
    public required ItemFixed item { get; init; }

    /// <summary>Whether the stage can be entered.</summary>
    public SceneEvent<bool> onOpen { get; } = new();

    /// <summary>Whether the party is on this stage.</summary>
    public SceneEvent<bool> onHere { get; } = new();

    /// <summary>Below 0 for a stage that is passed, 0 for the open one, above 0 for one that is locked.</summary>
    public int openCompare { get; private set; }

    /// <summary>The chance of a treasure chest.</summary>
    public double chestRole { get; private set; }

    /// <summary>
    /// Fills widgets with the pairs of a reward list, from an index on, and hides those that are left over.
    /// </summary>
    public static void InitializeIItems<T>(int baseIndex, T[] items, ListReader rewardItems) where T : Component, IItem
    {
        int pairs = rewardItems.Count / 2;
        for (int i = 0; i < pairs; i++)
        {
            T widget = items[baseIndex + i];
            object? value = rewardItems[2 * i + 1];
            widget.Initialize(Goods.NameOf(rewardItems.String(2 * i, "")!, value), NumberUnit.Zero, NumberUnit.Zero);
            widget.SetText(value switch
            {
                double chance => MiniMath.ToPercentString(chance, 3),
                uint => "",
                _ => Grouped(value),
            });
        }
        foreach (T unused in items.Skip(baseIndex + pairs)) unused.Object.Active = false;
    }

    public void Initialize(DictionaryObject table)
    {
        string id = table.String("FieldID", "")!;
        // Behind the last stage the open one is none that could be entered.
        openCompare = string.CompareOrdinal(id, Stages.Last) > 0 ? 1 : string.CompareOrdinal(id, Stages.Open);
        row = table;
        Object.Name = id;
        Object.Active = true;
        Serialize();
        ShowHere();
    }

    public void ShowHere()
    {
        Here.Active = Object.Name == Q5.Field.Instance?.FieldID;
        onHere.Raise(Here.Active);
    }

    public void Serialize()
    {
        bool passed = openCompare < 0;
        double factor = passed ? Data.Double("Manager/반복보상", 0) : 1;
        double bargaining = SocketExtention.MulBargaining(Player.User, Tables.Of("Player"));
        gold.SetText(Grouped(Math.Round(bargaining * factor * row.Long("골드"))));
        exp.SetText(Grouped(Math.Round(factor * row.Long("경험치"))));
        partner.SetText(Grouped(Stages.PartnerExp(row)));
        chestExp.Object.Active = false;

        var rewards = new ListObject(row.List("ItemID"));
        if (!passed) AddFirstClear(rewards);
        AddChest(rewards);
        items = item.InstantiateSceneObjects(rewards.Count / 2, array: items);
        InitializeIItems(0, items, rewards);

        int number = BlackboardNet.FieldIndex(Object.Name) + 1;
        title.Text = StagePlay.Caption(passed ? "스테이지_반복보상" : "스테이지_보상", number);
        onOpen.Raise(openCompare <= 0);
    }

    private static string Grouped(object? amount) => string.Format(CultureInfo.CurrentCulture, "{0:N0}", amount);

    private void AddFirstClear(ListObject rewards)
    {
        rewards.AddRange(row.Dictionary("설정").List("최초보상"));
        DictionaryReader chest = Tables.Of("SideGames").Dictionary("보물상자");
        if (Stages.HasChests(Object.Name)) ShowChestExp(true, chest.Long("보물상자_경험치"));
    }

    private void AddChest(ListObject rewards)
    {
        chestRole = Stages.ChestChance(Object.Name, out long experience);
        if (chestRole <= 0) return;
        rewards.AddRange(["보물상자", chestRole]);
        ShowChestExp(experience > 0, experience);
    }

    private void ShowChestExp(bool shown, long experience)
    {
        chestExp.Object.Active = shown;
        chestExp.SetText(experience.ToString(CultureInfo.InvariantCulture));
    }
}
