namespace Brix.Server;

public static partial class SocketExtention
{
    public const long BeginEpoch = BlackboardNet.BeginEpoch;

    private const long HourSeconds = 3600;

    /// <summary>The request time as the player's clock shows it, which is how the arena keeps its times.</summary>
    public static long LocalEpoch(this ISocket socket) => socket.Epoch + LocalOffset(socket);

    /// <summary>Whether the request lies on a later local day than the time.</summary>
    public static bool IsLocalAnotherDay(this ISocket socket, long time)
    {
        return BlackboardNet.IsAnotherDay(socket.LocalEpoch(), time + LocalOffset(socket));
    }

    /// <summary>The local day number of a time, counted from 1970.</summary>
    public static long LocalTotalDays(this ISocket socket, long time) =>
        (time + LocalOffset(socket)) / BlackboardNet.DaySeconds;

    /// <summary>Local date and time as a span from the year 1; −1 stands for the request time.</summary>
    public static TimeSpan LocalTimeSpan(this ISocket socket, long time = -1) =>
        TimeSpan.FromSeconds((time == -1 ? socket.Epoch : time) + BeginEpoch + LocalOffset(socket));

    /// <summary>
    /// Counts progress of a daily mission. Progress of an earlier day goes on; only a claimed record starts anew.
    /// </summary>
    public static void DailyMissionRecord(this ISocket socket, string mission, int amount)
    {
        DictionaryReader row = socket.Table("MissionsDay").Dictionary(mission);
        if (amount == 0 || !row.IsValid) return;
        ListTracer record = socket.User.Dictionary("미션", true).Dictionary("일일", true).List(mission, true);
        long count = record.Long(0, 0);
        if (count is BlackboardNet.MissionState.Progress or <= BlackboardNet.MissionState.Ads)
        {
            if (socket.IsLocalAnotherDay(record.Long(1, 0))) count = 0;
            else if (count < 0) return;
        }
        if (count == BlackboardNet.MissionState.Clear) return;
        count += amount;
        if (count >= MissionGoal(row)) count = BlackboardNet.MissionState.Clear;
        record.Set(0, count);
        record.Set(1, socket.Epoch);
    }

    /// <summary>
    /// Settles an advert that the player was shown and gives its stored key; without one the rule ends.
    /// </summary>
    public static string WatchedAds(this ISocket socket, string key)
    {
        DictionaryTracer advert = socket.User.Dictionary("광고", true);
        string stored = advert.String("ID", "");
        if (key != stored && !AdsRemove(socket.User))
        {
            long start = advert.Long("시작", 0);
            Hack.Check(start > 0 && socket.Epoch - start > 2,
                $"{stored} 광고 비정상 시청!!! Epoch: "
                + $"{BlackboardNet.Decimal(socket.Epoch)}, 시작:{BlackboardNet.Decimal(start)}");
        }
        advert.Set("ID", "");
        advert.Set("시작", 0L);
        return stored;
    }

    public static bool AdsRemove(this DictionaryTracer user) => user.HasMask(BlackboardNet.UserMask.광고_제거);

    public static bool HasMask(this DictionaryTracer user, BlackboardNet.UserMask flag) =>
        (user.Dictionary("기록", true).UInt("마스크", 0) & (uint)flag) != 0;

    public static bool CheckAppVersion(this DictionaryTracer user, string version) =>
        BlackboardNet.VersionToLong(user.String("AppVersion", "")) >= BlackboardNet.VersionToLong(version);

    private static long LocalOffset(ISocket socket) => BlackboardNet.LocalSeconds(socket.User);

    private static int MissionGoal(DictionaryReader row) =>
        row.Value("조건", null) is DataCondition condition ? INumerics.ToInt(condition.SrcNumber, 0) : 0;
}
