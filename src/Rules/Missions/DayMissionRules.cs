/*
 * Pays daily missions and opens the boxes that their points reach, both on the user's 미션/일일. Each
 * mission has a list there with its state and a time, next to the shared 포인트 balance and 박스오픈, the
 * index of the next box. DayMissionReward adds points; DayMissionBoxOpen opens boxes in table
 * order and takes points off only with the last one.
 */
using System.Globalization;

namespace Brix.Server;

/// <summary>Daily missions, paid once and once more for an advert, and the boxes their points open.</summary>
internal static class DayMissionRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("DayMissionReward", DayMissionReward),
        ("DayMissionBoxOpen", DayMissionBoxOpen),
    ];

    private static object? DayMissionReward(ISocket socket)
    {
        string mission = socket.Packet<string>();
        DictionaryTracer daily = socket.User.Dictionary("미션", true).Dictionary("일일", true);
        ListTracer record = daily.List(mission, true);
        long state = record.Long(0, 0);
        Hack.Check(
            state is BlackboardNet.MissionState.Clear or BlackboardNet.MissionState.Ads, mission + " 보상 수령 불가!!");
        if (state == BlackboardNet.MissionState.Ads) socket.WatchedAds(mission);
        // A record stamped on another local day is set to 0 and stamped now instead of stepping
        // down one state; the reward below is paid either way.
        if (socket.IsLocalAnotherDay(record.Long(1, 0))) record.SetRange(0, 0L, socket.Epoch);
        else record.Set(0, state - 1);

        DictionaryReader row = socket.Table("MissionsDay").Dictionary(mission);
        socket.User.AddGood("보석", row.Long("보석", 0));
        daily.AddGood("포인트", row.Long("미션_포인트", 0));
        return mission;
    }

    private static object? DayMissionBoxOpen(ISocket socket)
    {
        DictionaryTracer daily = socket.User.Dictionary("미션", true).Dictionary("일일", true);
        DictionaryReader boxes = socket.Table("MissionsPoint");
        Hack.Check(BlackboardNet.CanOpenBox(daily, boxes), "박스 오픈 불가!!");
        string[] thresholds = [.. boxes.Keys.Where(Json.EnableKey)];
        int opened = daily.Int("박스오픈", 0);
        socket.User.AddGoods(boxes.List(thresholds[opened]));
        // The last box ends a round: with thresholds 20, 50, 100 and 120 points, opening the third
        // leaves 20 points, and -1 + 1 stores index 0 again.
        if (opened + 1 == thresholds.Length)
        {
            daily.AddGood("포인트", -long.Parse(thresholds[opened], CultureInfo.InvariantCulture));
            opened = -1;
        }
        daily.Set("박스오픈", opened + 1L);
        return null;
    }
}
