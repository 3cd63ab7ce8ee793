using Brix.Server;

namespace Brix;

/// <summary>Lights while a row of a table of fields is open and the player holds what its entry costs.</summary>
/// <param name="watched">Beside these it watches what the rows' conditions test.</param>
public abstract class NotifyTicketField(string table, params string[] watched) : WatchingNotify
{
    protected override IEnumerable<string> Watched => [.. watched, .. PathsOfConditions(Rows)];

    protected virtual bool Waits => Rows.Any(row =>
        BlackboardNet.Conditions(row.List("조건")) && Player.User.Long(row.String("비용", "")!) > 0);

    private IEnumerable<DictionaryReader> Rows => RowsOf(Tables.Of(table));

    protected override void Evaluate() => BroadcastAnew(Waits);
}

public sealed class NotifyDungeon() : NotifyTicketField("Dungeons",
    "User/던전", "User/퀘스트레벨", "User/던전열쇠A", "User/던전열쇠B", "User/던전열쇠C");

/// <summary>Also lights while a party that was sent off hasn't been collected.</summary>
public sealed class NotifyQuest() : NotifyTicketField("Quests",
    "User/퀘스트레벨", "User/LV", "User/퀘스트스크롤A", "User/퀘스트스크롤B", "User/퀘스트스크롤C")
{
    protected override bool Waits => base.Waits || Player.User.List("퀘스트레벨").OfType<ListReader>().Any(IsAway);

    private static bool IsAway(ListReader quest) => quest.Long(QuestItem.RunEnd) > 0;
}
