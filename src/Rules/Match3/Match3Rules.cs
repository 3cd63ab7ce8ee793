/*
 * Runs the rules of the resource board. Match3Start prepares the board and draws the reserve of
 * drop tiles; Match3Action, Match3Shuffle and Match3Reset then load that reserve, change the
 * SavedBoard and return the renewed reserve, until Match3End forgets it. Adverts, boosters and
 * refills work on the stock in the user's 매치3 record and need no reserve.
 */
namespace Brix.Server;

/// <summary>The resource board: the device plays it and reports what changed, the rules keep and pay it.</summary>
internal static class Match3Rules
{
    private const string Moves = "이동횟수";

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("Match3Start", Match3Start),
        ("Match3End", Match3End),
        ("Match3Action", Match3Action),
        ("Match3Shuffle", Match3Shuffle),
        ("Match3Reset", Match3Reset),
        ("Match3Ads", Match3Ads),
        ("Match3Item", Match3Item),
        ("Match3Refill", Match3Refill),
    ];

    private static object? Match3Start(ISocket socket)
    {
        new SavedBoard(socket).Prepare();
        // A new reserve is empty, so Renew draws all 200 tiles.
        ListObject reserve = DropReserve.New(socket).Renew();
        socket.DailyMissionRecord("매치3_플레이", 1);
        return reserve;
    }

    /// <summary>
    /// Only the reserve goes; the cells and the moves stay in the user's record for the next game.
    /// </summary>
    private static object? Match3End(ISocket socket)
    {
        DropReserve.Forget(socket);
        return null;
    }

    private static object? Match3Action(ISocket socket)
    {
        ListObject actions = socket.Packet<ListObject>();
        // Actions come as pairs of a MatchAction number and its data, so an odd count means that
        // one half is missing.
        Hack.Check(actions.Count % 2 == 0, "매치3 액션 에러!!");
        DropReserve reserve = DropReserve.Load(socket);
        var board = new SavedBoard(socket);
        for (int i = 0; i < actions.Count; i += 2) board.Apply(actions.Long(i, -1), actions[i + 1], reserve);
        // Drops have taken tiles from the front of the reserve. Renew removes those and fills up
        // at the end: after 5 drops the device gets the other 195 and 5 new ones.
        return reserve.Renew();
    }

    private static object? Match3Shuffle(ISocket socket)
    {
        ListObject pairs = socket.Packet<ListObject>();
        DropReserve reserve = DropReserve.Load(socket);
        new SavedBoard(socket).Shuffle(pairs);
        return reserve.Renew();
    }

    /// <summary>
    /// The list has one entry per cell. Each entry that isn't null takes the next reserve tile, in
    /// the order of the cells.
    /// </summary>
    private static object? Match3Reset(ISocket socket)
    {
        ListObject keys = socket.Packet<ListObject>();
        DropReserve reserve = DropReserve.Load(socket);
        new SavedBoard(socket).Reset(keys, reserve);
        return reserve.Renew();
    }

    private static object? Match3Ads(ISocket socket)
    {
        string advert = socket.Packet<string>();
        DictionaryReader table = socket.Table("Match3");
        ListReader reward = table.Dictionary("보상").List(advert);
        // The reward table also holds what moves and destroyed tiles pay, so those keys are
        // refused as adverts.
        Hack.Check(
            reward.IsValid && advert != Moves && !table.List("TileKeys").Contains(advert), advert + " 없는 광고입니다.");
        socket.WatchedAds(advert);
        DictionaryTracer match = socket.User.Dictionary("매치3", true);
        if (socket.User.CheckAppVersion("1.00.46")) socket.User.AddGoods(reward);
        else match.AddGood(advert[(advert.IndexOf('_') + 1)..], 1);
        match.AddGood(advert, -1);
        return null;
    }

    /// <summary>Takes a booster that the player put on the board from the stock.</summary>
    private static object? Match3Item(ISocket socket)
    {
        string item = socket.Packet<string>();
        // The same record holds other counters, such as the moves, which must not be taken as
        // boosters.
        Hack.Check(socket.Table("Match3").List("TileKeys").Contains(item), item + " 부족!!");
        socket.User.Dictionary("매치3", true).AddGood(item, -1);
        return null;
    }

    /// <summary>Brings the moves of the hours since the last one, and never takes any away.</summary>
    private static object? Match3Refill(ISocket socket)
    {
        DictionaryTracer match = socket.User.Dictionary("매치3", true);
        DictionaryReader table = socket.Table("Match3");
        Hack.Check(BlackboardNet.IsBoardRefillDue(match, socket.Epoch), "이동횟수 충전 시간이 아닙니다!!");
        long held = match.Long(Moves, 0), most = BlackboardNet.BoardMoves(table, match);
        // With 7 held, a most of 30 and a refill of 10 the result is 17; 25 held gives 30, and 35
        // stays 35.
        if (held < most) match.Set(Moves, Math.Min(most, held + BlackboardNet.BoardRefill(table, match, socket.Epoch)));
        // Set even when the board was full, so the next refill counts from now.
        match.Set("충전시각", socket.Epoch);
        return null;
    }
}
