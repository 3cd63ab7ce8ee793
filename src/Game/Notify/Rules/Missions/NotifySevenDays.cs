namespace Brix;

/// <summary>
/// Lights while a mission of one of the first seven days that has come is complete and isn't claimed.
/// </summary>
public sealed class NotifySevenDays : WatchingNotify
{
    private const int Days = 7;

    private readonly PathWatch day;

    public NotifySevenDays() => day = new(() =>
    {
        Watch(Watched);
        Evaluate();
    });

    protected override IEnumerable<string> Watched =>
        [.. Unclaimed().Where(goal => goal.Progress() < 1).Select(goal => goal.DesData.FullPath), "User/미션/7일성장"];

    public override void Enable()
    {
        base.Enable();
        day.Add(NewDay);
    }

    public override void Disable()
    {
        base.Disable();
        day.Clear();
    }

    public void OnReset() => Evaluate();

    protected override void Evaluate() => IsBroadcast = Unclaimed().Any(goal => goal.Progress() >= 1);

    private static IEnumerable<DataCondition> Unclaimed()
    {
        DictionaryReader table = Tables.Of("MissionsSevenDay");
        ListReader claimed = Player.User.Dictionary("미션").List("7일성장");
        int perDay = table.Count / Days;
        long open = perDay * Math.Min(ApiGateway.TotalLocalDays + 1, Days);
        for (int row = 0; row < open; row++)
        {
            if (RewardMask.Has(claimed.UInt(row / perDay), row % perDay)) continue;
            if (table.Dictionary($"{row}").Value("조건", null) is DataCondition goal) yield return goal;
        }
    }
}
