using Brix.Core;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// Has a row for every quest, and shows the selected one in the detail. The first selects itself, and whoever comes
/// when a party is back finds its quest selected.
/// </summary>
public sealed class QuestList : Component
{
    private DictionaryObject[] quests = [];
    private QuestItem[] rows = [];
    private long[] shownReturns = [];
    private QuestItem? selectItem;
    private ToggleGroup toggleGroup = null!;
    private bool isFighting;

    public static QuestList? Instance { get; private set; }

    public required QuestInfo info { get; init; }

    /// <summary>The template of the rows, and the first of them.</summary>
    public required QuestItem item { get; init; }

    public DictionaryObject Table { get; private set; } = [];

    public void SelectQuest(QuestItem item)
    {
        if (item == selectItem || item.table is null) return;
        selectItem = item;
        Show(item);
    }

    internal static void Reset() => Instance = null;

    protected override void OnCreated()
    {
        Instance = this;
        Table = Data.Root.Dictionary("Quests", true);
        quests = [.. Table.Values.OfType<DictionaryObject>()];
        rows = item.InstantiateSceneObjects(quests.Length, [.. quests.Select(quest => quest.String("Index", "")!)]);
        shownReturns = new long[rows.Length];
        toggleGroup = item.Object.GetUp<ToggleGroup>(inactive: true)!;
        info.onEntryQuest.Bind(_ => isFighting = true);
        WorldScene.Flow!.onOpened.Add(EndFight);
    }

    protected override void OnEnabled()
    {
        DataUpdateEvent.Add(ChooseFirst, Stages.OpenPath);
        ChooseFirst(null);
        // The column of a wide window comes back before the fight counts as over.
        if (!isFighting) ChooseReturned();
        if (selectItem is not null) Show(selectItem);
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(ChooseFirst, Stages.OpenPath);
        if (BehaviourManager.ApplicationQuit) return;
        // He has seen who came back meanwhile, and finds his own choice again.
        TakeReturns();
        if (info.Alive) info.Object.Active = false;
    }

    protected override void OnDestroyed()
    {
        WorldScene.Flow?.onOpened.Remove(EndFight);
        if (Instance == this) Instance = null;
    }

    private void Show(QuestItem row)
    {
        // The rows come back after their list.
        row.FollowRun();
        info.Quest = row;
    }

    private void ChooseFirst(object? _)
    {
        if (!toggleGroup.AllowAllOff || !BlackboardNet.Conditions(Tables.Of("Quests").Dictionary("0").List("조건")))
            return;
        toggleGroup.AllowAllOff = false;
        Choose(item);
    }

    private void Choose(QuestItem row)
    {
        row.Object.Get<Toggle>()!.IsOn = true;
        if (row.table is null) row.onEnabled += () => SelectQuest(row);
    }

    /// <summary>
    /// Each return selects its quest once, one after the other: what the player chooses then stays.
    /// </summary>
    public void ChooseReturned()
    {
        for (int i = 0; i < rows.Length; i++)
        {
            if (!TakeReturn(i)) continue;
            Choose(rows[i]);
            return;
        }
    }

    /// <summary>The quest that he has fought himself stays chosen, whoever came home meanwhile.</summary>
    private void EndFight()
    {
        if (!isFighting || Doors.Refusal("Adventure") is not null) return;
        isFighting = false;
        TakeReturns();
    }

    private void TakeReturns()
    {
        for (int i = 0; i < rows.Length; i++) TakeReturn(i);
    }

    /// <summary>Whether a party is back of which the player didn't know.</summary>
    private bool TakeReturn(int quest)
    {
        long end = Player.User.List("퀘스트레벨").List(quest).Long(QuestItem.RunEnd);
        if (end <= 0 || end == shownReturns[quest] || end > Web.Timer.Epoch) return false;
        shownReturns[quest] = end;
        return true;
    }
}
