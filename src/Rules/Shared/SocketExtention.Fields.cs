/*
 * Works out what stages pay: it finds a stage's row, scales gold and experience by growth, advert
 * and operator buffs, and credits the goods. FieldSetting and GetFieldFile lead from a field id to
 * the table that GetField reads. FieldReward changes the user itself, while IdleReward and
 * OfflineChestBox return sums that their callers must credit. The multipliers are worked out on
 * each call from the user's state and the tables, with buff end times compared to socket.Epoch.
 */
namespace Brix.Server;

public static partial class SocketExtention
{
    /// <summary>The chapter row that a field belongs to.</summary>
    public static DictionaryReader FieldSetting(this ISocket socket, string field)
    {
        // FieldMap picks the entry of MapTable that names the chapter table, and ChapterIndex,
        // written as decimal text, is the row's key in it.
        string table = BlackboardNet.MapTable[(int)BlackboardNet.FieldMap(field)];
        return socket.Table(table).Dictionary(BlackboardNet.Decimal(BlackboardNet.ChapterIndex(field)));
    }

    /// <summary>The name of a chapter's field table, which a server may replace by one of its own.</summary>
    public static string GetFieldFile(this ISocket socket, DictionaryReader chapter)
    {
        string name = chapter.String("FieldFile", "");
        // The name is its own default, so a server without an entry keeps the table that the
        // chapter names. A user without a server counts as server A.
        return socket.Table("Manager").Dictionary("서버테이블").Dictionary(socket.User.String("서버", "A")).String(name, name);
    }

    public static DictionaryReader GetField(this ISocket socket, DictionaryReader chapter, string field) =>
        BlackboardNet.LerpFieldInfo(socket.Table(socket.GetFieldFile(chapter)), field);

    public static DictionaryReader GetField(this ISocket socket, string field) =>
        socket.GetField(socket.FieldSetting(field), field);

    /// <summary>The factor of the buff that the game's operators gave everybody, 1 when none runs.</summary>
    public static double AdminBuff(this ISocket socket, string key)
    {
        DictionaryTracer buff = socket.User.Dictionary("운영자_버프", true);
        // The buff still counts in the very second it ends. A missing end reads as 0, which is
        // long past, so the factor is 1; a running buff of 0.5 gives 1.5.
        return buff.Long("종료", 0) < socket.Epoch ? 1 : 1 + buff.Dictionary("버프", true).Double(key, 0);
    }

    /// <summary>
    /// Growth has no part here, so without buffs the factor is exactly 1. The advert's share is
    /// added before the operators' factor multiplies: 0.5 and 2 give 3.
    /// </summary>
    public static double MulExp(this ISocket socket, bool buffs)
    {
        if (!buffs) return 1;
        double advert = AdBuffRuns(socket, "경험치") ? AdBuff(socket, "경험치", "버프_경험치") : 0;
        return (1 + advert) * socket.AdminBuff("경험치");
    }

    /// <summary>
    /// Bargaining comes from growth and counts even with buffs off. The advert's share is added to
    /// it, not multiplied: bargaining 1.2, advert 0.5 and an operators' factor of 2 give 3.4.
    /// </summary>
    public static double MulGold(this ISocket socket, bool buffs)
    {
        double bargaining = MulBargaining(socket.User, socket.Table("Player"));
        if (!buffs) return bargaining;
        double advert = AdBuffRuns(socket, "골드") ? AdBuff(socket, "골드", "버프_골드") : 0;
        return (bargaining + advert) * socket.AdminBuff("골드");
    }

    public static double MulBargaining(DictionaryReader user, DictionaryReader player) =>
        GrowthValue(user, player, "흥정");

    public static double MulPartnerExp(DictionaryReader user, DictionaryReader player) =>
        GrowthValue(user, player, "매력");

    /// <summary>Partner experience of a field: so much for each monster of all its waves.</summary>
    public static long CaclPartnerExp(DictionaryReader partner, DictionaryReader field)
    {
        // Waves of [2, 3] and [5] make 10 monsters; at 4 experience each that is 40.
        long monsters = 0;
        ListReader waves = field.List("소환");
        for (int wave = 0; wave < waves.Count; wave++)
        {
            ListReader counts = waves.List(wave);
            for (int i = 0; i < counts.Count; i++) monsters += counts.Long(i, 0);
        }
        return partner.Long("획득_경험치", 0) * monsters;
    }

    /// <summary>What the current stage pays of a good over a span of idle time.</summary>
    public static long IdleReward(this ISocket socket, string good, long seconds)
    {
        DictionaryReader field = socket.GetField(socket.User.Dictionary("스테이지", true).String("현재", ""));
        DictionaryReader manager = socket.Table("Manager");
        long reward = field.Long(good, 0);
        // Three goods are paid per clear, and null marks any other. Passing false leaves advert
        // and operator buffs out, so idle gold is raised by bargaining alone.
        double? perClear = good switch
        {
            "경험치" => manager.Double("반복보상", 0) * reward * socket.MulExp(false),
            "골드" => manager.Double("반복보상", 0) * reward * socket.MulGold(false),
            "동료경험치" => MulPartnerExp(socket.User, socket.Table("Player"))
                * CaclPartnerExp(socket.Table("Partner"), field) * socket.MulExp(false),
            _ => null,
        };
        // Any other good pays the stage's amount once, however long the span.
        if (perClear is not { } amount) return reward;
        long clearTime = manager.Dictionary("오프라인").Long("최소클리어시간", 0);
        // Rounding comes before multiplying, and only whole clears count: 2.5 per clear over 100
        // seconds with a clear time of 30 gives 2 * 3 = 6. A clear time of 0 pays nothing instead
        // of dividing by zero.
        return clearTime == 0 ? 0 : Round(amount) * (seconds / clearTime);
    }

    /// <summary>
    /// Pays a field's goods for a number of clears. Equipment fixed earlier is handed over; otherwise each clear draws
    /// once for every item the field can drop.
    /// </summary>
    public static void FieldReward(
        this ISocket socket, DictionaryReader field, double factor, ListReader equipment, int clears, bool buffs)
    {
        DictionaryTracer user = socket.User;
        double gold = socket.MulGold(buffs), exp = socket.MulExp(buffs);
        foreach ((string name, object value) in BlackboardNet.FieldRewards(
            field, BlackboardNet.RewardType.Plus | BlackboardNet.RewardType.Minus))
        {
            // A negative amount is a cost and is taken without factor or buffs. A gain is rounded
            // for one clear and then multiplied: 15 gold at 1.5 is 22.5, rounded to 22, so three
            // clears pay 66. Flag bits are set once, whatever the number of clears.
            if (value is long amount)
                user.AddGood(name, clears * (amount < 0 ? amount : Round(Scale(name) * (amount * factor))));
            else user.AddObject(name, value, false);
        }
        if (equipment.IsValid) AddEquipment(user, equipment);
        else DrawEquipment(socket, field.List("ItemID"), clears);

        double Scale(string name) => name switch { "골드" => gold, "경험치" => exp, _ => 1 };
    }

    /// <summary>Treasure chests found in a number of offline clears, and the chest experience they bring.</summary>
    public static (long Chests, long Experience) OfflineChestBox(this ISocket socket, int clears)
    {
        DictionaryReader manager = socket.Table("Manager"), chapters = socket.Table("Chapters");
        int open = BlackboardNet.HexToID(socket.User.Dictionary("스테이지", true).String("오픈", ""), 0);
        int current = BlackboardNet.AddStageIndex(manager, open, false, chapters);
        double chance = BlackboardNet.StageChestRoleAndExp(
            open, current, socket.User, socket.Table("Player"), manager,
            socket.Table("SideGames"), chapters, out long experience);
        long chests = 0;
        // Without a chance the loop ends before its first draw, so no random numbers are used up.
        // The experience is paid for each clear, chest or not.
        for (int i = 0; i < clears && chance > 0; i++)
        {
            if (socket.RandomDouble() < chance) chests++;
        }
        return (chests, experience * clears);
    }

    /// <summary>The nearest whole number, halves to the even one.</summary>
    public static long Round(double value) => (long)Math.Round(value, MidpointRounding.ToEven);

    private static void AddEquipment(DictionaryTracer user, ListReader equipment)
    {
        // The list holds pairs of hex id and count; a last entry without a partner is skipped.
        for (int i = 0; i + 1 < equipment.Count; i += 2)
        {
            user.AddInventoryItem(BlackboardNet.HexToID(equipment.String(i, ""), 0), equipment.Long(i + 1, 0));
        }
    }

    /// <summary>
    /// Items come as pairs of hex id and chance. Hits are tallied first, so each pair changes the
    /// inventory at most once. Draws go clear by clear and item by item; another nesting would hand
    /// the same random numbers to other items.
    /// </summary>
    private static void DrawEquipment(ISocket socket, ListReader items, int clears)
    {
        var found = new long[items.Count / 2];
        for (int clear = 0; clear < clears; clear++)
        {
            for (int i = 0; i < found.Length; i++)
            {
                if (socket.RandomDouble() <= items.Double(2 * i + 1, 0)) found[i]++;
            }
        }
        for (int i = 0; i < found.Length; i++)
            socket.User.AddInventoryItem(BlackboardNet.HexToID(items.String(2 * i, ""), 0), found[i]);
    }

    /// <summary>
    /// The end second still counts, as in AdminBuff. Where AdsRemove holds, the stored end time
    /// isn't looked at.
    /// </summary>
    private static bool AdBuffRuns(ISocket socket, string buff) =>
        AdsRemove(socket.User) || socket.User.Dictionary("버프", true).Long(buff, 0) >= socket.Epoch;

    private static double AdBuff(ISocket socket, string buff, string stat) =>
        socket.Table("Buffs").Dictionary(buff).Dictionary("능력치").Double(stat, 0);

    /// <summary>
    /// The growth level is the index into the stat's list, so level 0, also taken when none is
    /// stored, reads the first value. A level past the end throws rather than paying with a default
    /// factor.
    /// </summary>
    private static double GrowthValue(DictionaryReader user, DictionaryReader player, string stat)
    {
        int level = user.Dictionary("성장레벨").Int(stat, 0);
        ListReader values = player.List(stat);
        return level < values.Count
            ? values.Double(level, 0)
            : throw new InvalidDataException($"The table Player has no {stat} for growth level {level}.");
    }
}
