/*
 * Runs arena duels on the user's 아레나 dictionary. ArenaShowdown takes a ticket, notes the opponent
 * and sets the 대결 flag; ArenaClear needs that flag, removes it, moves the points and reports them
 * through Rank. ArenaReward pays by the stored rank, and ArenaSeasonStart resets points and rank.
 * The stored 시간 ties them together, since it decides which rewards are due and whether the first
 * tickets are given.
 */
namespace Brix.Server;

/// <summary>Duels against other players' parties, their points and seasons.</summary>
internal static class ArenaRules
{
    private const long RankAfterSeasonStart = 99;
    private const long WeekSeconds = 7 * BlackboardNet.DaySeconds;
    private const string Season = "시즌보상", Duel = "대결";

    private static readonly string arenaField =
        BlackboardNet.IDToHex(BlackboardNet.FieldID(BlackboardNet.Map.Arena, 0, 0));

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("ArenaShowdown", ArenaShowdown),
        ("ArenaClear", ArenaClear),
        ("ArenaReward", ArenaReward),
        ("ArenaSeasonStart", ArenaSeasonStart),
    ];

    private static object? ArenaShowdown(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        DictionaryTracer user = socket.User, arena = user.Dictionary("아레나", true);
        ListTracer opponent = arena.List("상대", true);
        // ArenaClear compares the player's points with entry 0 when it settles the duel.
        opponent.Set(0, request.Long(2, 0));
        opponent.Set(1, request.String(1, ""));
        FieldRun.Start(socket, arenaField);

        long tickets = user.Long("입장권", 0);
        Hack.Check(tickets > 0, $"티켓 {BlackboardNet.Decimal(tickets)}");
        user.Set("입장권", tickets - 1);
        // The later time wins, so a request can't set the mark back and make a reward due again.
        arena.Set("시간", Math.Max(arena.Long("시간", 0), request.Long(0, 0)));
        arena.Set(Duel, true);
        return null;
    }

    /// <summary>Settles the duel that a ticket paid for, once.</summary>
    private static object? ArenaClear(ISocket socket)
    {
        bool won = socket.Packet<bool>();
        DictionaryTracer user = socket.User, arena = user.Dictionary("아레나", true);
        Hack.Check(arena.Bool(Duel, false), "진행중인 대결이 없습니다.");
        arena.Remove(Duel);
        DictionaryReader table = socket.Table("Arena");
        long score = arena.Long("승점", 0), opponent = arena.List("상대", true).Long(0, 0);
        // Entry 1 applies when the player's points equal or exceed the opponent's, entry 0 when
        // they are lower.
        long change = table.Dictionary("승점").List(won ? "승리" : "패배").Long(score >= opponent ? 1 : 0, 0);
        score = Math.Max(0, score + change);
        arena.Set("승점", score);

        // Reports the change from the table, not the one applied: at 5 points a change of -10
        // leaves 0, yet -10 is returned.
        var result = new ListObject { won, change };
        ListReader goods = table.List("도전보상");
        for (int i = 0; i < goods.Count; i += 2)
        {
            result.Add(goods.String(i, ""));
            result.Add(goods.Long(i + 1, 0));
        }
        user.AddGoods(goods);
        Rank(socket, arena, score);
        return result;
    }

    /// <summary>Pays the rank once a day, and that of a season once its week is over.</summary>
    private static object? ArenaReward(ISocket socket)
    {
        string reward = socket.Packet<ListObject>().String(0, "")!;
        DictionaryTracer arena = socket.User.Dictionary("아레나", true);
        DictionaryReader table = socket.Table("Arena");
        long last = arena.Long("시간", 0), now = socket.LocalEpoch(), start = table.Long("시작", 0);
        // Weeks are counted from 시작 by whole division, so with a start of 0, days 6 and 7 fall in
        // weeks 0 and 1. A 시간 of 0 makes nothing due.
        bool due = last > 0 && (reward == Season ? Week(last) < Week(now) : BlackboardNet.IsAnotherDay(now, last));
        Hack.Check(due, "이미 받은 아레나 보상입니다.");
        arena.Set("시간", now);
        int grade = BlackboardNet.RankToGrade(
            BlackboardNet.RankType.Arena, socket.Table("Manager"), arena.Long("랭킹", 0));
        socket.User.AddGoods(table.List(reward).List(grade));
        return null;

        long Week(long time) => (time - start) / WeekSeconds;
    }

    private static object? ArenaSeasonStart(ISocket socket)
    {
        long time = socket.LocalEpoch();
        DictionaryTracer user = socket.User, arena = user.Dictionary("아레나", true);
        DictionaryReader table = socket.Table("Arena");
        long refill = table.Long("입장권_충전", 0);
        // Must run before 시간 is set below, because 0 marks a player new to the arena. Tickets are
        // topped up to the refill, not lowered to it.
        if (arena.Long("시간", 0) == 0 && user.Long("입장권", 0) < refill) user.Set("입장권", refill);

        long start = table.Dictionary("승점").Long("시작", 0);
        // Saved before 랭킹 is overwritten; -1 stands for no earlier rank.
        arena.Set("지난랭킹", arena.Long("랭킹", -1));
        arena.Set("시간", Math.Max(arena.Long("시간", 0), time));
        arena.Set("랭킹", RankAfterSeasonStart);
        arena.Set("승점", start);
        socket.StartArenaSeason(time);
        Rank(socket, arena, start);
        return null;
    }

    private static void Rank(ISocket socket, DictionaryTracer arena, long score) =>
        socket.UpdateArenaRangking(arena.Long("ID", 0), score,
            Json.Serialize(BlackboardNet.UserToRankerInfo(socket.User)));
}
