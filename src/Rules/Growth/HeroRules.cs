/*
 * Creates the hero and spends what the player earned on growth. SelectCharacter works once per
 * user and lays down the first equipment and partner. LevelUp turns experience into levels and
 * points, GrowthLevelUp spends those points on stats, and GrowthReset gives them back.
 * EnhancementLevelUp buys stat levels with gold. The two rules with rising prices share
 * Affordable, which works out levels and cost without touching the user.
 */
namespace Brix.Server;

/// <summary>Choosing, dressing and growing the hero.</summary>
internal static class HeroRules
{
    /// <summary>
    /// Equals EquipIndex.코스튬; the places before it are left alone by Costume.
    /// </summary>
    private const int FirstCostumeSlot = 3;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("SelectCharacter", SelectCharacter),
        ("Costume", Costume),
        ("LevelUp", LevelUp),
        ("GrowthLevelUp", GrowthLevelUp),
        ("GrowthReset", GrowthReset),
        ("EnhancementLevelUp", EnhancementLevelUp),
    ];

    /// <summary>The hero that isn't chosen becomes the first partner.</summary>
    private static object? SelectCharacter(ISocket socket)
    {
        string hero = socket.Packet<string>();
        Hack.Check(hero is "A" or "B", "선택 불가능한 캐릭터!!: " + hero);
        string other = hero == "A" ? "B" : "A";
        DictionaryTracer user = socket.User;
        // CreatureID is set just below, so a second choice is refused before it can overwrite
        // partner and equipment.
        Hack.Check(string.IsNullOrEmpty(user.String("CreatureID", "")), "이미 캐릭터를 선택했습니다.");
        user.Set("CreatureID", hero);
        user.Set("Helmet", hero == "A" ? 1u : 2u);
        user.List("동료선택", true).Set(0, other);
        user.Dictionary("동료정보", true).List(other, true).Set(0, 0L);

        ListTracer worn = user.List("장착", true);
        // The order is that of EquipIndex: weapon, shield, no cloak, the hero's costume, no icon,
        // the hero's helmet.
        string?[] start = ["00000000", "01000000", null, hero, null, hero];
        for (int i = 0; i < start.Length; i++) worn.Set(i, start[i]);
        user.GetInventoryItem(BlackboardNet.ItemID(0, 0)).SetRange(0, 1L, 1L);
        user.GetInventoryItem(BlackboardNet.ItemID(1, 0)).SetRange(0, 1L, 0L);
        return null;
    }

    /// <summary>
    /// The request is a list by EquipIndex. Entries 0 to 2 are passed over, null empties a place,
    /// and places beyond the end of a short list keep what they have: 5 entries change places 3 and
    /// 4 only.
    /// </summary>
    private static object? Costume(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        ListTracer worn = socket.User.List("장착", true);
        int slots = Enum.GetValues<EquipIndex>().Length;
        const int longestName = 64;
        Hack.Check(
            request.Count <= slots && request.All(name => name is not string { Length: > longestName }),
            "착용할 수 없는 부위!!");
        for (int i = FirstCostumeSlot; i < request.Count; i++) worn.Set(i, request.String(i, null));
        return null;
    }

    /// <summary>
    /// The packet is the number of levels wanted. Each level gained also brings one point for
    /// GrowthLevelUp.
    /// </summary>
    private static object? LevelUp(ISocket socket)
    {
        DictionaryTracer user = socket.User;
        int level = user.Int("LV", 0);
        int gained = Affordable(
            socket.Table("Player").List("레벨_경험치"), level, socket.Packet<long>(), user.Long("경험치", 0), out long spent);
        user.AddGood("경험치", -spent);
        user.AddGood("포인트", gained);
        if (gained > 0) user.Set("LV", (long)level + gained);
        return null;
    }

    private static object? GrowthLevelUp(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        string stat = request.String(0, "")!;
        DictionaryTracer user = socket.User, growth = user.Dictionary("성장레벨", true);
        long level = growth.Long(stat, 0),
            cap = socket.Table("Player").Dictionary("능력치 성장").Dictionary(stat).Long("Max", 0);
        // The smallest of wish, points held and room below the cap counts: 10 wanted with 7 points
        // at level 95 of 100 gives 5. A negative wish ends at the next line with nothing changed.
        long added = Math.Min(Math.Min(request.Long(1, 0), user.Long("포인트", 0)), cap - level);
        if (added <= 0) return null;
        user.AddGood("포인트", -added);
        growth.Set(stat, level + added);
        return null;
    }

    private static object? GrowthReset(ISocket socket)
    {
        string stat = socket.Packet<string>();
        Hack.Check(socket.Table("Player").Dictionary("능력치 성장").ContainsKey(stat), stat + " 없는 능력치!");
        DictionaryTracer user = socket.User, growth = user.Dictionary("성장레벨", true);
        user.AddGoods(socket.Table("Player").List("능력치_초기화"), true);
        // One point was paid per level, so the level itself is the refund. It has to be read
        // before it is set to 0.
        user.AddGood("포인트", growth.Long(stat, 0));
        growth.Set(stat, 0L);
        return null;
    }

    /// <summary>
    /// Works as LevelUp does, but each stat has its own price list and gold is the purse.
    /// </summary>
    private static object? EnhancementLevelUp(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        string stat = request.String(0, "")!;
        DictionaryTracer user = socket.User, levels = user.Dictionary("강화레벨", true);
        int level = levels.Int(stat, 0);
        int gained = Affordable(
            socket.Table("Player").Dictionary("강화_테이블").List(stat), level,
            request.Long(1, 0), user.Long("골드", 0), out long spent);
        user.AddGood("골드", -spent);
        if (gained > 0) levels.Set(stat, (long)level + gained);
        return null;
    }

    /// <summary>How many levels the purse pays for, at most as many as asked for and as the table knows.</summary>
    private static int Affordable(ListReader costs, int level, long most, long purse, out long spent)
    {
        // The price at index level leads to level + 1. With prices 10, 20, 30 from level 0 and a
        // purse of 35, the running sum goes 10, 30, 60: two levels are gained and 30 is spent. A
        // wish of 0 or less gives 0 levels at no cost.
        spent = 0;
        int gained = 0;
        while (gained < most && level + gained < costs.Count)
        {
            // Held apart from spent until the purse is known to cover it, so that spent never
            // includes a level that wasn't gained.
            long need = spent + costs.Long(level + gained, 0);
            if (purse < need) break;
            spent = need;
            gained++;
        }
        return gained;
    }
}
