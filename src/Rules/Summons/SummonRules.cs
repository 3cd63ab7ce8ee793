/*
 * Sells random items for one inventory part. The rule checks the requested option, lets Pay take
 * the price, then has SummonArtifacts or SummonItems fill two results: the ids in the order drawn,
 * which are the answer, and a count per id, which goes into the inventory. The random numbers come
 * from the socket, so a change to the number or order of draws changes what the same sequence
 * yields.
 */
namespace Brix.Server;

/// <summary>Random equipment and artifacts. Equipment gets better with the player's summon level.</summary>
internal static class SummonRules
{
    private const string ArtifactPart = "유물";
    private const string Advert = "소환광고";
    private const long HighestExperience = 10000000;

    public static IEnumerable<(string Name, Rule Rule)> All => [("SummonItem", SummonItem)];

    private static object? SummonItem(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        string part = request.String(0, "")!;
        DictionaryReader table = socket.Table("Summon");
        ListReader option = table.List("소환").List(request.Int(1, -1));
        Hack.Check(option.IsValid && BlackboardNet.Inventories.Contains(part), "없는 소환입니다.");
        int count = option.Int(0, 0);
        string good = option.String(1, "")!;
        // An advert good carries the name of its part, so it can't pay for a summon of another
        // part.
        Hack.Check(!IsAdvert(good) || good == $"{Advert}/{part}", "없는 소환입니다.");
        Pay(socket.User, part, count, good, option.Long(2, 0));

        var drawn = new ListObject();
        Dictionary<int, int> items = part == ArtifactPart
            ? SummonArtifacts(socket, table, count, drawn)
            : SummonItems(socket, table, part, count, drawn);
        socket.DailyMissionRecord("장비_소환", count);
        foreach ((int id, int number) in items) socket.User.AddInventoryItem(id, number);
        return drawn;
    }

    private static void Pay(DictionaryTracer user, string part, int count, string good, long price)
    {
        // Stones pay for all or nothing: with 9 of them a summon of 10 costs the full price in the
        // option's good, with 10 it costs only the stones. Artifacts and adverts leave them alone.
        long stones = part == ArtifactPart ? 0 : user.Long("소환석", 0);
        if (stones < count || IsAdvert(good)) user.AddGood(good, -price);
        else user.AddGood("소환석", -count);
    }

    /// <summary>
    /// Draws equipment; each one brings experience, so the last ones may already come at a higher level.
    /// </summary>
    public static Dictionary<int, int> SummonItems(
        ISocket socket, DictionaryReader table, string part, int count, ListObject drawn)
    {
        DictionaryTracer experience = socket.User.Dictionary("소환경험치", true);
        long held = experience.Long(part, 0), each = table.Long("경험치", 0);
        ListReader levels = table.List("레벨테이블"), results = table.Dictionary("결과").List(part);
        var level = new LevelExp([.. Enumerable.Range(0, levels.Count).Select(i => levels.Long(i, 0))],
            Math.Min(held, HighestExperience));
        var items = new Dictionary<int, int>();
        ListReader chances = default;
        for (int i = 0, known = -1; i < count; i++)
        {
            // Chances are looked up again only when the level changes; the -1 forces it for the
            // first draw. Experience is added after each draw, so the draw that reaches a level
            // still has the old chances.
            if (known != level.level)
                chances = (ListObject?)BlackboardNet.LerpLevelInfo(table.Dictionary("확률"), known = level.level);
            Count(items, drawn, SummonItem(socket, chances, results));
            level.Add(each);
        }
        experience.Set(part, held + count * each);
        return items;
    }

    public static Dictionary<int, int> SummonArtifacts(
        ISocket socket, DictionaryReader table, int count, ListObject drawn)
    {
        const int part = 3;
        ListReader grades = table.List("유물확률");
        double[] chances = [.. Enumerable.Range(0, grades.Count).Select(i => grades.Double(i, 0))];
        // Worked out once, so items drawn in this summon don't shift the chances of its later
        // draws.
        double[]? roles = BlackboardNet.ArtifactRoles(
            socket.Table("Manager").Long("유물강화", 0), chances,
            ((DictionaryReader)socket.User).Dictionary("인벤토리").List(ArtifactPart));
        Hack.Check(roles is not null, "모든 유물이 MAX 상태입니다.");

        var items = new Dictionary<int, int>();
        for (int i = 0; i < count; i++)
        {
            double draw = DrawAboveZero(socket);
            // The roles are running sums: with 0, 0.5, 0.5 and 1, a draw of 0.7 gives index 3,
            // while index 2 adds nothing and is never found.
            int index = Array.FindIndex(roles, chance => chance > 0 && chance >= draw);
            // Rounding can leave the last sum a hair below 1: the first artifact that reaches it is meant then.
            if (index < 0) index = Array.IndexOf(roles, roles[^1]);
            Count(items, drawn, BlackboardNet.InventoryID(part, index));
        }
        return items;
    }

    /// <summary>The first draw chooses the tier, the second an item of it.</summary>
    public static int SummonItem(ISocket socket, ListReader chances, ListReader results)
    {
        double draw = DrawAboveZero(socket);
        // The chances are upper limits: with 0.7, 0.95 and 1, a draw of 0.8 stops at tier 1. The
        // results name the last id of each tier, so a tier begins one after the end of the tier
        // before.
        int tier = 0;
        while (tier < chances.Count && chances.Double(tier, 0) < draw) tier++;
        int last = BlackboardNet.ParseID(results.String(tier, "")!);
        int first = tier > 0
            ? BlackboardNet.ParseID(results.String(tier - 1, "")!) + 1
            : BlackboardNet.ItemID(BlackboardNet.ItemPart(last), 0);
        // With ids 10 to 13, a random 0.4 gives 1.2 and so 11; rounding lets the last id be
        // reached too.
        return first + (int)MathF.Round((float)socket.RandomDouble() * (last - first), MidpointRounding.ToEven);
    }

    private static bool IsAdvert(string good) => good.StartsWith(Advert, StringComparison.Ordinal);

    /// <summary>
    /// A draw of 0 would satisfy a limit of 0 and so pick something that has no chance at all.
    /// </summary>
    private static double DrawAboveZero(ISocket socket)
    {
        double draw;
        do draw = socket.RandomDouble();
        while (draw == 0);
        return draw;
    }

    private static void Count(Dictionary<int, int> items, ListObject drawn, int id)
    {
        drawn.Add((long)id);
        items[id] = items.GetValueOrDefault(id) + 1;
    }
}
