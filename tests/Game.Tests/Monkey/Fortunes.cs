using Brix;
using Game.Tests.Match3;

namespace Game.Tests.Monkey;

/// <summary>Puts a tester where taps alone would seldom get him: out of this, rich in that, and at the ends of tables.</summary>
internal static class Fortunes
{
    private const int GuideMissions = 60, AccountMission = 50;

    private static readonly string[] goods =
    [
        "경험치", "골드", "보석", "마일리지", "재료", "소환석", "가속티켓", "장비_강화석", "스킬_강화석", "동료경험치", "보물상자",
        "입장권", "던전열쇠A", "퀘스트스크롤A",
    ];

    public static void Shuffle(DictionaryObject user, Random random)
    {
        foreach (string good in goods) user[good] = user.Long(good) * (random.Next(3) switch { 0 => 0, 1 => 1, _ => 10_000 });

        long mission = random.Next(5) == 0 ? AccountMission : random.Next(GuideMissions + 1);
        (user["미션진행"], user["미션확인"], user["MC"]) = (mission, mission - 1, random.Next(2) == 0);

        if (random.Next(4) == 0) user["스테이지"] = new DictionaryObject { ["현재"] = Stages.Last, ["오픈"] = Stages.Last };

        DictionaryObject inventory = user.Dictionary("인벤토리", true);
        foreach (ListObject item in inventory.Values.SelectMany(part => (ListObject)part!).OfType<ListObject>())
            item[0] = (long)random.Next(200);
        foreach (ListObject artifact in ((ListObject)inventory["유물"]!).OfType<ListObject>())
            if (random.Next(2) == 0) artifact[1] = Data.Root.Dictionary("Manager", true).Long("유물강화");

        DictionaryObject board = user.Dictionary("매치3", true);
        (board["Field"], board["이동횟수"]) = (BoardPlay.Cells(BoardPlay.Stuck), (long)random.Next(10));
    }
}
