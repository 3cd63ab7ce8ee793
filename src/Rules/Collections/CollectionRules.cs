using System.Globalization;

namespace Brix.Server;

/// <summary>The codex: a collection is as high as its lowest member.</summary>
public static class CollectionRules
{
    private const int PerCategory = 1000000;

    private static readonly string[] labels = ["무기", "방패", "망토", "스킬", "동료"];

    internal static IEnumerable<(string Name, Rule Rule)> All => [("SetCollections", SetCollections)];

    /// <summary>Whether a collection is below its top, and all its members have reached its next level.</summary>
    public static bool CanRise(DictionaryReader user, string key, DictionaryReader row)
    {
        long stored = Level(user, key);
        return stored < row.List("버프").List(1).Count && Lowest(user, Place(key).Category, row.List("목록")) > stored;
    }

    /// <summary>The level that the next press brings below the top: the lowest member may be several ahead.</summary>
    public static long Next(DictionaryReader user, string key, DictionaryReader row) =>
        Math.Clamp(
            Lowest(user, Place(key).Category, row.List("목록")), Level(user, key) + 1, row.List("버프").List(1).Count);

    /// <summary>Whether the player has all its members, at whatever level.</summary>
    public static bool IsComplete(DictionaryReader user, string key, DictionaryReader row) =>
        Lowest(user, Place(key).Category, row.List("목록")) >= 0;

    public static long Level(DictionaryReader user, string key)
    {
        (int category, int index) = Place(key);
        return user.Dictionary("도감").List(BlackboardNet.Decimal(category)).Long(index, 0);
    }

    private static (int Category, int Index) Place(string key) =>
        Math.DivRem(int.Parse(key, CultureInfo.InvariantCulture), PerCategory);

    private static object? SetCollections(ISocket socket)
    {
        string key = socket.Packet<string>();
        DictionaryReader row = socket.Table("Collections").Dictionary(key);
        Hack.Check(row.IsValid, Refused(key, 0));
        (int category, int index) = Place(key);
        ListTracer levels = socket.User.Dictionary("도감", true).List(BlackboardNet.Decimal(category), true);
        long stored = levels.Long(index, 0), top = row.List("버프").List(1).Count,
            target = top < stored ? top : stored + 1;

        long lowest = Lowest(socket.User, category, row.List("목록"));
        Hack.Check(lowest >= target, Refused(key, stored));

        long reached = Math.Min(lowest, top);
        levels.Set(index, reached);
        return new ListObject { labels[category], BlackboardNet.Decimal(index), BlackboardNet.Decimal(reached) };
    }

    /// <summary>−1 when a member is missing, or none counts.</summary>
    private static long Lowest(DictionaryReader user, int category, ListReader members)
    {
        long? lowest = null;
        for (int i = 0; i < members.Count; i++)
        {
            if (IsHero(user, category, members.String(i, ""))) continue;
            long level = MemberLevel(user, (BlackboardNet.Collection)category, members, i);
            lowest = Math.Min(level, lowest ?? level);
        }
        return lowest ?? -1;
    }

    private static string Refused(string key, long level) => $"도감 {key} lv.{BlackboardNet.Decimal(level)}값 얻을수 없습니다.";

    /// <summary>The player's own hero is no partner and counts as met.</summary>
    public static bool IsHero(DictionaryReader user, int category, string? member) =>
        category == (int)BlackboardNet.Collection.Partner && member == user.String("CreatureID", "")
            && !user.Dictionary("동료정보").ContainsKey(member!);

    /// <summary>The member's level, −1 for one the player doesn't have.</summary>
    public static long MemberLevel(
        DictionaryReader user, BlackboardNet.Collection category, ListReader members, int i) => category switch
        {
            BlackboardNet.Collection.Skill => user.Dictionary("스킬").Dictionary(members.String(i, "")!).Long("LV", -1),
            BlackboardNet.Collection.Partner => user.Dictionary("동료정보").List(members.String(i, "")!).Long(0, -1),
            _ => user.Dictionary("인벤토리").List(labels[(int)category])
                .List(BlackboardNet.ItemIndex((int)members.UInt(i, 0))).Long(1, -1),
        };
}
