/*
 * Pays one mission of the seven-day plan per request of day, mission id and bit. The id alone
 * fixes the other two, so they are checked against it, then the condition, the day and the claim
 * mask in 미션/7일성장, which has one number per day and one bit per mission.
 */
namespace Brix.Server;

/// <summary>The missions of a player's first seven days, the same number on each.</summary>
internal static class SevenDayRules
{
    private const int Days = 7;

    public static IEnumerable<(string Name, Rule Rule)> All => [("SetSevenDays", SetSevenDays)];

    private static object? SetSevenDays(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        long day = request.Long(0, -1), id = request.Long(1, -1), bit = request.Long(2, -1);
        DictionaryReader table = socket.Table("MissionsSevenDay"), row = table.Dictionary(BlackboardNet.Decimal(id));
        string refused = $"7일 보상에서 {BlackboardNet.Decimal(unchecked(day + 1))}일 {BlackboardNet.Decimal(bit)} 보상을 받았습니다";
        int perDay = table.Count / Days;
        // With 35 rows a day has 5 missions, so id 17 must come with day 3 and bit 2. Testing
        // perDay > 0 first keeps a table of fewer than 7 rows from dividing by zero.
        Hack.Check(row.Value("조건", null) is DataCondition { True: true }
            && perDay > 0 && day == id / perDay && bit == id % perDay, refused);
        Hack.Check(day <= socket.TotalLocalDays, refused);

        ListTracer masks = socket.User.Dictionary("미션", true).List("7일성장", true);
        uint taken = masks.UInt((int)day, 0), flag = 1u << ((int)bit & 31);
        Hack.Check((taken & flag) == 0, refused);
        masks.Set((int)day, taken | flag);
        socket.User.AddGoods(row.List("보상"));
        return new ListObject { BlackboardNet.Decimal(day), BlackboardNet.Decimal(bit) };
    }
}
