/*
 * Pays achievement goals in table order. The user's 미션/업적 holds, per achievement, the index of the
 * next unpaid goal, and both handlers end in Claim, which moves that index on as it pays. The
 * single claim refuses when the next goal isn't reached, while the claim for all walks the table
 * and passes over whatever has nothing to pay.
 */
namespace Brix.Server;

/// <summary>Achievements: a ladder of goals, each paid once.</summary>
internal static class AchievementRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("SetMissionsAchieve", SetMissionsAchieve),
        ("SetAllMissionsAchieve", SetAllMissionsAchieve),
    ];

    private static object? SetMissionsAchieve(ISocket socket)
    {
        string id = socket.Packet<string>();
        DictionaryReader row = socket.Table("MissionsAchieve").Dictionary(id);
        ListReader goals = row.List("목표");
        int next = ((DictionaryReader)socket.User).Dictionary("미션").Dictionary("업적").Int(id, 0);
        Hack.Check(
            next < goals.Count && IsReached(goals.Long(next, 0), MissionUnits.Reached(socket, row)),
            id + "반복 보상 획득 불가능");
        Claim(socket, id, row);
        return null;
    }

    private static object? SetAllMissionsAchieve(ISocket socket)
    {
        foreach ((string id, object? row) in socket.Table("MissionsAchieve"))
            Claim(socket, id, row as DictionaryObject);
        return null;
    }

    /// <summary>Pays every goal reached since the last claim.</summary>
    private static void Claim(ISocket socket, string id, DictionaryReader row)
    {
        DictionaryTracer claimed = socket.User.Dictionary("미션", true).Dictionary("업적", true);
        ListReader goals = row.List("목표");
        long units = MissionUnits.Reached(socket, row);
        for (int i = claimed.Int(id, 0); i < goals.Count; i++)
        {
            // With goals 10, 20, 30, a stored index of 0 and 25 units, indexes 0 and 1 are paid
            // and 2 is stored. Goals have to ascend, since paying a later one moves the index past
            // an earlier one.
            if (!IsReached(goals.Long(i, 0), units)) continue;
            claimed.Set(id, i + 1L);
            socket.User.AddGoods(row.List("보상"));
        }
    }

    private static bool IsReached(long goal, long units) => goal > 0 && units >= goal;
}
