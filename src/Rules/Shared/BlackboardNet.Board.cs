namespace Brix.Server;

// The resource board spreads a day's goods over many moves: a reward of its table is for several tiles together, and a
// recharge brings as many moves. They come at every full hour, until those of a day are there.
public static partial class BlackboardNet
{
    private const int BoardHour = 3600, BoardHours = 24;

    /// <summary>How many tiles share a reward, and how many moves come for one that the player can recharge.</summary>
    public static long BoardParts(DictionaryReader table) => Math.Max(1, table.Long("나눔", 1));

    /// <summary>The moves of a whole day.</summary>
    public static long BoardMoves(DictionaryReader table, DictionaryReader board) =>
        BoardParts(table) * board.Long("이동횟수충전", 0);

    public static bool IsBoardRefillDue(DictionaryReader board, long now) =>
        now / BoardHour > board.Long("충전시각", 0) / BoardHour;

    /// <summary>When the next moves come.</summary>
    public static long BoardRefillAt(long now) => (now / BoardHour + 1) * BoardHour;

    /// <summary>What has come since the last refill; all of a day for a board that never had one.</summary>
    public static long BoardRefill(DictionaryReader table, DictionaryReader board, long now)
    {
        long day = BoardMoves(table, board), last = board.Long("충전시각", 0) / BoardHour, hour = now / BoardHour;
        return hour - last >= BoardHours ? day : day * hour / BoardHours - day * last / BoardHours;
    }

    /// <summary>One tile's part of a reward. What doesn't divide comes with the later ones.</summary>
    /// <param name="paid">How many tiles have had their part of the same reward.</param>
    public static ListObject BoardReward(DictionaryReader table, string key, long paid)
    {
        ListReader reward = table.Dictionary("보상").List(key);
        long parts = BoardParts(table);
        ListObject part = [];
        for (int i = 0; i + 1 < reward.Count; i += 2)
        {
            long whole = reward.Long(i + 1, 0), due = whole * (paid + 1) / parts - whole * paid / parts;
            if (due > 0) part.AddRange([reward.String(i, ""), due]);
        }
        return part;
    }
}
