namespace Brix;

/// <summary>Lights when the party that was sent off on one quest is back with what it has found.</summary>
public sealed class NotifyPartyBack : NotifyAtTime
{
    /// <summary>The quest's place in the table.</summary>
    public required int Quest { get; init; }

    protected override IEnumerable<string> Watched => ["User/퀘스트레벨"];

    protected override long? DueAt =>
        Player.User.List("퀘스트레벨").List(Quest).Long(QuestItem.RunEnd) is > 0 and var end ? end : null;
}
