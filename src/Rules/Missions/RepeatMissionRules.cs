/*
 * Pays repeatable missions, as many times at once as the progress allows. The user's 미션/반복 keeps,
 * per mission, how much of the watched number earlier claims used up, and Claim counts only what
 * lies above it. The single handler refuses when Claim pays nothing; the one for all ignores that
 * result.
 */
namespace Brix.Server;

/// <summary>Missions that pay again for every further goal of progress.</summary>
internal static class RepeatMissionRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("SetMissionsRepeat", SetMissionsRepeat),
        ("SetAllMissionsRepeat", SetAllMissionsRepeat),
    ];

    private static object? SetMissionsRepeat(ISocket socket)
    {
        string id = socket.Packet<string>();
        Hack.Check(Claim(socket, id, socket.Table("MissionsRepeat").Dictionary(id)), id + "반복 보상 획득 불가능");
        return null;
    }

    private static object? SetAllMissionsRepeat(ISocket socket)
    {
        foreach ((string id, object? row) in socket.Table("MissionsRepeat")) Claim(socket, id, row as DictionaryObject);
        return null;
    }

    /// <summary>Pays all goals that fit into the progress since the last claim; false when none does.</summary>
    private static bool Claim(ISocket socket, string id, DictionaryReader row)
    {
        DictionaryTracer record = socket.User.Dictionary("미션", true).Dictionary("반복", true);
        long used = record.Long(id, 0), goal = row.Long("목표", 0);
        long times = goal <= 0 ? 0 : MissionUnits.Reached(socket, row, used) / goal;
        if (times == 0) return false;
        // Only what was paid for is used up, in the watched number's own measure. With unit 10,
        // goal 5 and 173 watched, 17 units pay 3 times and 150 is stored; the other 23 count
        // towards the next claim.
        record.Set(id, used + goal * times * row.Long("단위", 0));
        ListReader reward = row.List("보상");
        socket.User.AddGood(reward.String(0, "")!, reward.Long(1, 0) * times);
        return true;
    }
}
