namespace Brix;

/// <summary>Lights when the first of the parties that were sent off is back with what it has found.</summary>
public sealed class NotifyPartyBack : NotifyAtTime
{
    protected override IEnumerable<string> Watched => ["User/퀘스트레벨"];

    protected override long? DueAt => Player.User.List("퀘스트레벨").OfType<ListReader>()
        .Select(quest => quest.Long(QuestItem.RunEnd)).Where(end => end > 0).Select(end => (long?)end).Min();
}
