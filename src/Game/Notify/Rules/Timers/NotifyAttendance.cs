namespace Brix;

/// <summary>
/// Lights until the day's gift has been taken. The second one lights it only for one who needs no advert.
/// </summary>
public sealed class NotifyAttendance : WatchingNotify
{
    protected override IEnumerable<string> Watched => ["User/출석", "User/기록/마스크", NewDay];

    private static DictionaryReader Record => Player.User.Dictionary("출석");
    private static bool IsAttendanceReward => Record.Long("시간") == 0 || Web.Timer.IsLocalAnotherDay(Record.Long("시간"));

    protected override void Evaluate() =>
        IsBroadcast = IsAttendanceReward || Options.광고제거 && Record.Long("광고") != 1;
}
