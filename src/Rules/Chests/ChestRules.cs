/*
 * Opens treasure chests and raises the level that decides what they hold. Opening draws goods by
 * the chances in SideGames until the ChestReward row of the current level has the one drawn; items
 * take a further draw in ChestBoxItem. Levelling has two steps: ChestLevelUp pays experience and
 * stores a finishing time in 보물상자_시간, and ChestLevelConfirm raises the level once that time has
 * come and clears it to 0.
 */
namespace Brix.Server;

/// <summary>Treasure chests: opened for random goods, better ones at a higher chest level.</summary>
internal static class ChestRules
{
    private const int Many = 5;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("ChestBoxOpen", ChestBoxOpen),
        ("ChestLevelUp", ChestLevelUp),
        ("ChestLevelConfirm", ChestLevelConfirm),
    ];

    private static object? ChestBoxOpen(ISocket socket)
    {
        int count = socket.Packet<bool>() ? Many : 1;
        DictionaryTracer user = socket.User;
        long chests = user.Long("보물상자", 0);
        Hack.Check(chests >= count, "보물상자 0개입니다");
        DictionaryReader row = socket.Table("ChestReward").Dictionary(BlackboardNet.Decimal(user.Long("보물상자_LV", 0)));
        DictionaryReader chances = socket.Table("SideGames").Dictionary("보물상자").Dictionary("확률");
        var won = new ListObject();
        for (int i = 0; i < count; i++) won.Add(Open(socket, row, chances));
        user.Set("보물상자", chests - count);
        user.AddGood("보물상자_사용", count);
        return won;
    }

    /// <summary>Draws until the reward is one that this chest level has.</summary>
    private static string Open(ISocket socket, DictionaryReader row, DictionaryReader chances)
    {
        const string item = "아이템_소환";
        const int mostTries = 10000;
        for (int tries = 0; tries < mostTries; tries++)
        {
            double draw = socket.RandomDouble();
            // A chance of 0.0 would match a draw of 0, so such a draw is repeated.
            if (draw == 0) continue;
            // The chances are running totals in rising order: with 0.5 and then 0.8, a draw of 0.6
            // picks the second. First throws if no total reaches the draw.
            string good = chances.First(chance => chance.Value is double most && most >= draw).Key;
            // A good this level lacks is drawn again, which shares its chance among the others in
            // proportion.
            if (row.Value(good, null) is null or 0L) continue;
            if (good == item)
            {
                // For items the row holds a summon level, not an amount.
                int id = ChestBoxItem(socket, row.Float(item, 0));
                socket.User.AddInventoryItem(id, 1);
                return BlackboardNet.IDToHex(id);
            }
            socket.User.AddGood(good, row.Long(good, 0));
            return good;
        }
        throw new InvalidDataException("The table ChestReward has a level without any reward that a chest can draw.");
    }

    private static int ChestBoxItem(ISocket socket, float summonLevel)
    {
        string part = BlackboardNet.Inventories[socket.Random(0, BlackboardNet.Inventories.Length)];
        DictionaryReader summon = socket.Table("Summon"), levels = summon.Dictionary("확률");
        int level = (int)summonLevel;
        object? chances = BlackboardNet.LerpLevelInfo(levels, level);
        // Level 3.25 blends the chances of levels 3 and 4 with weight 0.25; a whole level, or the
        // last one, is used unblended.
        if (summonLevel > level && level + 1 < levels.Count)
        {
            chances = BlackboardNet.LerpTable(
                chances, BlackboardNet.LerpLevelInfo(levels, level + 1), summonLevel - level);
        }
        return SummonRules.SummonItem(socket, chances as ListObject, summon.Dictionary("결과").List(part));
    }

    /// <summary>Pays for the next level, which then takes its time.</summary>
    private static object? ChestLevelUp(ISocket socket)
    {
        DictionaryTracer user = socket.User;
        DictionaryReader box = socket.Table("SideGames").Dictionary("보물상자");
        int level = user.Int("보물상자_LV", 0);
        long need = box.List("레벨테이블").Long(level, -1), experience = user.Long("보물상자_경험치", 0);
        // The need is -1 past the end of the table, which refuses a rise from the top level. A
        // 보물상자_시간 other than 0 means an earlier rise is not yet confirmed.
        Hack.Check(
            socket.Packet<long>() > 0 && need >= 0 && experience >= need && user.Long("보물상자_시간", 0) == 0,
            "보물상자_경험치 부족!!");
        user.Set("보물상자_경험치", experience - need);
        user.Set("보물상자_시간", socket.Epoch + box.List("레벨시간").Long(level, 0));
        return null;
    }

    private static object? ChestLevelConfirm(ISocket socket)
    {
        long due = socket.User.Long("보물상자_시간", 0);
        Hack.Check(due > 0 && socket.Epoch >= due, "보물상자_시간 에러입니다!!!");
        socket.User.Set("보물상자_LV", socket.User.Long("보물상자_LV", 0) + 1);
        socket.User.Set("보물상자_시간", 0L);
        return null;
    }
}
