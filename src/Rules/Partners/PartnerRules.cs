/*
 * Handles contracts, levels, awakening, property points and the choice of two partners. Each
 * contracted partner has a list in 동료정보, laid out by PartnerEntry, and most handlers fetch it
 * through Owned, which refuses a partner without a contract. Level is a running total that
 * TotalLv2GradeLv splits into grade and level. Levelling and awakening both go through Raise,
 * which also grants the points that PartnerPropertyUp spends and PartnerPropertyReset gives back.
 */
namespace Brix.Server;

/// <summary>The two companions: contract, levels, awakening, properties and who fights.</summary>
internal static class PartnerRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("PartnerContract", PartnerContract),
        ("PartnerLevelUp", PartnerLevelUp),
        ("PartnerAwaken", PartnerAwaken),
        ("PartnerPropertyUp", PartnerPropertyUp),
        ("PartnerPropertyReset", PartnerPropertyReset),
        ("PartnerSelect", PartnerSelect),
    ];

    private static object? PartnerContract(ISocket socket)
    {
        string partner = socket.Packet<string>();
        DictionaryReader row = socket.Table("Characters").Dictionary(partner);
        DictionaryTracer user = socket.User, partners = user.Dictionary("동료정보", true);
        bool open = row.IsValid && partner != user.String("CreatureID", "") && BlackboardNet.Conditions(row.List("조건"));
        Hack.Check(open, partner + " 계약 조건이 완료되지 않음!");
        // Without this check a second contract would set the levels and points of an existing
        // partner back to zero below.
        Hack.Check(!partners.ContainsKey(partner), partner + " 이미 계약한 동료!");

        user.AddGoods(row.List("비용"), true);
        ListTracer info = partners.List(partner, true);
        for (int i = 0; i < PartnerEntry.Count; i++) info.Set(i, 0L);
        ListTracer chosen = user.List("동료선택", true);
        // A new partner takes the second place only while that is empty; the first place isn't
        // touched here.
        if (string.IsNullOrEmpty(chosen.String(1, ""))) chosen.Set(1, partner);
        return null;
    }

    private static object? PartnerLevelUp(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        ListTracer info = Owned(socket, request.String(0, "")!);
        DictionaryReader table = socket.Table("Partner");
        int most = table.Int("최대_레벨", 0), total = info.Int(PartnerEntry.Level, 0);
        int level = BlackboardNet.TotalLv2GradeLv(total, most).Level;
        long pool = socket.User.Long("동료경험치", 0), wanted = request.Long(1, 0);
        int added = 0;
        // Buys level by level until the wish, the grade's top level or the pool ends it. At level
        // 8 of 10 with a pool of 150, a wish for 5 and costs of 100 and 120, one level is bought
        // and 50 stays.
        for (; added < wanted && level + added < most; added++)
        {
            long cost = table.List("레벨_경험치").Long(level + added, 0);
            if (pool < cost) break;
            pool -= cost;
        }
        Raise(info, added);
        socket.User.Set("동료경험치", pool);
        socket.DailyMissionRecord("동료_레벨업", added);
        return null;
    }

    private static object? PartnerAwaken(ISocket socket)
    {
        ListTracer info = Owned(socket, socket.Packet<string>());
        DictionaryReader table = socket.Table("Partner");
        int most = table.Int("최대_레벨", 0), total = info.Int(PartnerEntry.Level, 0);
        (int grade, int level) = BlackboardNet.TotalLv2GradeLv(total, most);
        Hack.Check(table.List("각성_조건").Value(grade, null) is DataCondition { True: true }, "각성조건 미충족");
        // Levelling stops at this level, so awakening is the step that carries the total on into
        // the next grade.
        Hack.Check(level == most, "최대레벨에 도달해야 합니다.");
        socket.User.AddGoods(BlackboardNet.AwakeningPrice(total, most, table.List("각성_비용")), true);
        Raise(info, 1);
        return null;
    }

    private static object? PartnerPropertyUp(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        ListTracer info = Owned(socket, request.String(0, "")!);
        int property = Property(request);
        DictionaryReader table = socket.Table("Partner");
        int grade = BlackboardNet.TotalLv2GradeLv(info.Int(PartnerEntry.Level, 0), table.Int("최대_레벨", 0)).Grade;
        long points = info.Long(PartnerEntry.Points, 0), held = info.Long(property, 0);
        long cap = table.Long("능력치_최대레벨", 0) * (grade + 1);
        // The smallest of wish, free points and room under the cap wins. With a base of 10 and
        // grade 2 the cap is 30, so holding 28 with 5 points and a wish for 4 spends 2.
        long used = Math.Min(Math.Min(request.Long(2, 0), points), cap - held);
        // Also catches a negative wish and a property already at its cap, before anything is
        // written.
        if (used < 1) return null;
        info.Set(PartnerEntry.Points, points - used);
        info.Set(property, held + used);
        return null;
    }

    private static object? PartnerPropertyReset(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        ListTracer info = Owned(socket, request.String(0, "")!);
        int property = Property(request);
        socket.User.AddGoods(socket.Table("Partner").List("능력치_초기화"), true);
        // Points were spent one for one, so adding the property's value returns exactly what it
        // holds. This has to come before the property is set to zero.
        info.Set(PartnerEntry.Points, info.Long(PartnerEntry.Points, 0) + info.Long(property, 0));
        info.Set(property, 0L);
        return null;
    }

    private static object? PartnerSelect(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        ListTracer chosen = socket.User.List("동료선택", true);
        string[] wanted = [request.String(0, "")!, request.String(1, "")!];
        if (chosen.String(0, "") == wanted[0] && chosen.String(1, "") == wanted[1]) return null;
        // Both names are checked before either is written, so a refused request leaves the old
        // pair whole. An unchanged pair has already returned above.
        foreach (string partner in wanted)
            Hack.Check(socket.User.Dictionary("동료정보", true).ContainsKey(partner), partner + " 미계약!");
        Hack.Check(wanted[0] != wanted[1], wanted[0] + " 이미 선택한 동료!");
        for (int i = 0; i < wanted.Length; i++) chosen.Set(i, wanted[i]);
        return null;
    }

    private static void Raise(ListTracer info, int levels)
    {
        // One point comes with each level. Experience is cleared even when levels is 0, as after a
        // level-up that could afford nothing.
        info.Set(PartnerEntry.Level, info.Long(PartnerEntry.Level, 0) + levels);
        info.Set(PartnerEntry.Points, info.Long(PartnerEntry.Points, 0) + levels);
        info.Set(PartnerEntry.Experience, 0L);
    }

    private static ListTracer Owned(ISocket socket, string partner)
    {
        // Asks with false, unlike the contract, so that a missing list shows as invalid instead of
        // being made.
        ListTracer info = socket.User.Dictionary("동료정보", true).List(partner, false);
        Hack.Check(info.IsValid, partner + " 미계약!");
        return info;
    }

    private static int Property(ListObject request)
    {
        long property = request.Long(1, 0);
        // Keeps a request to places 3 to 5; any other number would reach the level, the points or
        // the experience, or lie outside the list.
        Hack.Check(property is >= PartnerEntry.FirstProperty and <= PartnerEntry.LastProperty,
            $"{BlackboardNet.Decimal(property)} 없는 능력치!");
        return (int)property;
    }
}
