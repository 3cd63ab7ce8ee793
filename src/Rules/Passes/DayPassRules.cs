/*
 * Runs the calendar pass, whose state in 일일패스 is the ID of the open pass, the day reached in 진행단계
 * and the bought ids in 구입. Open picks the pass for the present time and starts at day 0, and
 * Advance moves one day on. The reward handlers pay days up to that step and mark them in a mask
 * per column and pass id. Both Open and Advance call KeepClaims, so that marks on days still to
 * come don't block them.
 */
namespace Brix.Server;

/// <summary>The calendar pass: open for a while, with one more reward on every day.</summary>
internal static class DayPassRules
{
    private const long None = -1;
    private const string Mask = "일일";
    private const int MaskBits = 32;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("SetDayPassAdd", SetDayPassAdd),
        ("SetDayPassReward", SetDayPassReward),
        ("SetAllDayPassReward", SetAllDayPassReward),
    ];

    /// <summary>Starts the pass that is open at a time, or notes that there is none.</summary>
    public static void Open(ISocket socket)
    {
        DictionaryTracer pass = socket.User.Dictionary("일일패스", true);
        long id = Find(socket.Table("DayPass"), socket.Epoch);
        pass.Set("진행단계", 0L);
        pass.Set("ID", id);
        // With 0 days to keep, the whole mask of this pass is cleared.
        KeepClaims(socket.User, id, 0);
    }

    /// <summary>Reaches the next day of the pass that is open.</summary>
    public static void Advance(ISocket socket)
    {
        DictionaryTracer pass = socket.User.Dictionary("일일패스", false);
        long next = pass.Long("진행단계", 0) + 1;
        // Marks of the days before the new one stay; a mark on the new day itself is removed, so
        // its reward can be taken.
        KeepClaims(socket.User, pass.Long("ID", 0), next);
        pass.Set("진행단계", next);
    }

    private static object? SetDayPassAdd(ISocket socket)
    {
        DictionaryTracer pass = socket.User.Dictionary("일일패스", false);
        // Opens a pass when there is no record yet or the end of the stored one has passed. While
        // the ID is None and no row matches it, the end reads as 0, so each call looks again.
        if (!pass.IsValid || Row(socket, pass.Long("ID", None)).List("오픈").Long(1, 0) < socket.Epoch) Open(socket);
        return null;
    }

    private static object? SetDayPassReward(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        long day = request.Long(0, -1);
        int column = PassColumns.Parse(request.String(1, "")!);
        DictionaryTracer pass = socket.User.Dictionary("일일패스", false);
        long id = pass.Long("ID", None);
        Hack.Check(column == PassColumns.Free || IsGolden(pass, id), $"일일패스 {BlackboardNet.Decimal(id)} 미구입");
        ListReader rewards = Row(socket, id).List("보상");
        // Both limits are needed: Advance lets the step grow past the last reward, and the table
        // lists days that aren't reached yet.
        bool reached = day >= 0 && day < rewards.Count && day <= pass.Long("진행단계", 0);
        Hack.Check(reached && Take(socket, column, id, (int)day, rewards), PassColumns.Refused(column, column, day));
        return null;
    }

    private static object? SetAllDayPassReward(ISocket socket)
    {
        DictionaryTracer pass = socket.User.Dictionary("일일패스", false);
        long id = pass.Long("ID", None), step = pass.Long("진행단계", 0);
        ListReader rewards = Row(socket, id).List("보상");
        // The free column is number 0, so a count of 1 leaves out the golden one.
        int columns = IsGolden(pass, id) ? PassColumns.Names.Length : 1;
        for (int day = 0; day <= step && day < rewards.Count; day++)
        {
            // Days already taken return false and are passed over, so the call can be repeated.
            for (int column = 0; column < columns; column++) Take(socket, column, id, day, rewards);
        }
        return null;
    }

    /// <summary>
    /// Forgets what was taken beyond the first days. Whoever played while his clock ran ahead has taken rewards of days
    /// that are still to come, and would find nothing on them.
    /// </summary>
    private static void KeepClaims(DictionaryTracer user, long id, long days)
    {
        // A shift by 32 counts as a shift by 0 in C#, which would make the mask below 0 and wipe
        // all claims instead of keeping them.
        if (id == None || days >= MaskBits) return;
        foreach (string column in PassColumns.Names)
        {
            ListTracer masks = user.Dictionary(column, false).List(Mask, false);
            // For 3 days the mask is (1 << 3) - 1 = 7, which keeps days 0, 1 and 2.
            uint taken = masks.UInt((int)id, 0), kept = taken & ((1u << (int)days) - 1);
            if (kept != taken) masks.Set((int)id, kept);
        }
    }

    private static bool Take(ISocket socket, int column, long id, int day, ListReader rewards) =>
        PassColumns.Take(socket.User, column, Mask, (int)id, day, rewards.List(day));

    private static bool IsGolden(DictionaryTracer pass, long id) => ((ListReader)pass.List("구입", false)).Contains(id);

    private static DictionaryReader Row(ISocket socket, long id) =>
        socket.Table("DayPass").Dictionary(BlackboardNet.Decimal(id));

    private static long Find(DictionaryReader table, long time)
    {
        // Ids must run from 0 without a gap, because the first missing row ends the search.
        for (long id = 0; table.Dictionary(BlackboardNet.Decimal(id)) is { IsValid: true } row; id++)
        {
            ListReader open = row.List("오픈");
            // The start belongs to the pass and the end doesn't, so of two passes that meet at
            // time 100 the later one is found at 100.
            if (open.Long(0, 0) <= time && time < open.Long(1, 0)) return id;
        }
        return None;
    }
}
