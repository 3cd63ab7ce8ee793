namespace Brix;

/// <summary>Lights until the day's gift has been taken, and once more for an advert.</summary>
public sealed class NotifyAttendance : WatchingNotify
{
    protected override IEnumerable<string> Watched => ["User/출석", NewDay];

    private static DictionaryReader Record => Player.User.Dictionary("출석");
    private static bool IsAttendanceReward => Record.Long("시간") == 0 || Web.Timer.IsLocalAnotherDay(Record.Long("시간"));

    protected override void Evaluate() => IsBroadcast = Record.Long("광고") != 1 || IsAttendanceReward;
}
