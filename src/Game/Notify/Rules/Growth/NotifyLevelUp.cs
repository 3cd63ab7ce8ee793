namespace Brix;

/// <summary>
/// Lights while the hero has points to spend, or the experience for his next level; or for many, which whoever has left
/// one level alone may want.
/// </summary>
public sealed class NotifyLevelUp : WatchingNotify
{
    private ListReader levelupTable;

    /// <summary>How many levels he must have the experience for.</summary>
    public int Levels { get; init; } = 1;

    protected override IEnumerable<string> Watched => ["User/경험치", "User/포인트"];

    public override void Initialize() => levelupTable = Player.Table.List("레벨_경험치", false);

    protected override void Evaluate()
    {
        DictionaryReader user = Player.User;
        int level = user.Int("LV"), reached = level + Levels;
        IsBroadcast = Levels == 1 && user.Long("포인트") > 0
            || reached <= levelupTable.Count
            && user.Long("경험치") >= Enumerable.Range(level, Levels).Sum(next => levelupTable.Long(next));
    }
}
