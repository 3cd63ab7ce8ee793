namespace Brix;

/// <summary>Watches a table of missions that each measure a number of the documents.</summary>
/// <param name="record">Where below "User/미션" the claims are kept.</param>
public abstract class NotifyCountedMissions(string table, string record) : WatchingNotify
{
    protected override IEnumerable<string> Watched =>
        [.. RowsOf(Tables.Of(table)).Select(row => row.String("업데이트", "")!), "User/미션/" + record];

    protected bool AnyIsDue => Tables.Of(table).Keys.Any(key =>
        IsDue(key, Tables.Of(table).Dictionary(key), Player.User.Dictionary("미션").Dictionary(record)));

    protected abstract bool IsDue(string key, DictionaryReader row, DictionaryReader claimed);

    /// <summary>Whole units of the measured number above what earlier claims used up.</summary>
    protected static long Units(DictionaryReader row, long used = 0) =>
        Divided(Math.Max(0, Table.LongQuery(Data.Root, row.String("대상", "")!) - used), row.Long("단위"));

    protected static long Divided(long amount, long by) => by == 0 ? 0 : amount / by;
}

/// <summary>Lights while an achievement has reached the goal of its next step.</summary>
public sealed class NotifyAchieveMissions() : NotifyCountedMissions("MissionsAchieve", "업적")
{
    protected override void Evaluate() => Broadcast(AnyIsDue);

    protected override bool IsDue(string key, DictionaryReader row, DictionaryReader claimed) =>
        claimed.Int(key) < row.List("목표").Count && Units(row) >= row.List("목표").Long(claimed.Int(key));
}

/// <summary>Lights while a mission has gathered its goal once more since its last claim.</summary>
public sealed class NotifyRepeatMissions() : NotifyCountedMissions("MissionsRepeat", "반복")
{
    protected override void Evaluate() => IsBroadcast = AnyIsDue;

    protected override bool IsDue(string key, DictionaryReader row, DictionaryReader claimed) =>
        Divided(Units(row, claimed.Long(row.String("ID", "")!)), row.Long("목표")) > 0;
}
