using Brix.Server;

namespace Brix.Host;

/// <summary>
/// An account that was played while the machine's clock ran ahead has times in it that would stop its calendar until
/// then. They are moved back by as much as the clock was ahead.
/// </summary>
internal static class FutureTimes
{
    /// <summary>The end of a letter or a subscription. It costs nobody anything when it comes later.</summary>
    private const string Deadline = "기한";

    /// <summary>What stands beside these at the top of the document is goods and levels.</summary>
    private static readonly string[] topTimes = ["Generation", "PauseTime", "NetworkError", "보물상자_시간"];

    /// <param name="ahead">Seconds.</param>
    /// <param name="arenaWeek">The one that runs now.</param>
    public static void PullBack(Documents documents, long now, long ahead, long arenaWeek)
    {
        var shift = new Shift(now, ahead);
        DictionaryObject user = documents.User;
        foreach (string key in user.Keys.ToArray())
            if (user[key] is not long || topTimes.Contains(key)) user[key] = shift.Moved(user[key]);
        shift.Moved(documents.Letterbox);
        LeaveSeasons(user, now, arenaWeek);
        PocketMoney.PullBack(user, now);
    }

    /// <summary>The calendar pass and the arena's week are kept by their numbers.</summary>
    private static void LeaveSeasons(DictionaryObject user, long now, long arenaWeek)
    {
        if (user.Dictionary("아레나", false) is { } arena && arena.Long("ID") > arenaWeek) arena["ID"] = arenaWeek;
        if (user.Dictionary("일일패스", false) is { } pass
            && Data.Root.Dictionary("DayPass", true).Dictionary(pass.Long("ID").ToString(), false) is { } row
            && row.List("오픈", true).Long(0) > now) pass["ID"] = -1L;
    }

    private readonly record struct Shift(long Now, long Ahead)
    {
        public object? Moved(object? value)
        {
            switch (value)
            {
                case long time when time > Now + Ahead / 2 && time <= Now + 2 * Ahead: return time - Ahead;
                case DictionaryObject node:
                    foreach (string key in node.Keys.Where(key => key != Deadline).ToArray())
                        node[key] = Moved(node[key]);
                    return node;
                case ListObject list:
                    for (int i = 0; i < list.Count; i++) list[i] = Moved(list[i]);
                    return list;
                default: return value;
            }
        }
    }
}
