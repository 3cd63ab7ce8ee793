using Brix;
using Game.Tests.Match3;
using UserMask = Brix.Server.BlackboardNet.UserMask;

namespace Game.Tests.Monkey;

/// <summary>
/// Puts a tester where taps alone would seldom get him: out of this, rich in that, and at the ends of tables.
/// </summary>
internal sealed class Fortunes(Random random)
{
    private const int GuideMissions = 60;

    /// <summary>Those of the buffs and of the account, which have rules of their own.</summary>
    private static readonly int[] oddMissions = [46, 47];

    private static readonly string[] goods =
    [
        "경험치", "골드", "보석", "마일리지", "재료", "소환석", "가속티켓", "장비_강화석", "스킬_강화석", "동료경험치", "보물상자",
        "입장권", "던전열쇠A", "퀘스트스크롤A",
    ];

    /// <summary>How far he has come.</summary>
    public void Place(DictionaryObject user, long now)
    {
        long mission = Toss() ? oddMissions[random.Next(oddMissions.Length)] : random.Next(GuideMissions + 1);
        user["미션진행"] = mission;
        user["미션확인"] = mission - 1;
        user["MC"] = Toss();
        if (Toss() && Toss()) user["스테이지"] = new DictionaryObject { ["현재"] = Stages.Last, ["오픈"] = Stages.Last };
        user.Dictionary("기록", true)["마스크"] = (uint)((Toss() ? UserMask.튜토리얼완료 : 0) | (Toss() ? UserMask.광고_제거 : 0));
        user["운영자_버프"] = new DictionaryObject { ["ID"] = "축제", ["종료"] = now + random.Next(900) };

        long topLevel = Data.Root.Dictionary("Manager", true).Long("유물강화");
        foreach (ListObject artifact in user.Dictionary("인벤토리", true).List("유물", true).OfType<ListObject>())
            if (Toss()) artifact[1] = topLevel;
    }

    /// <summary>What he has: nothing of some things, and as much as the tester or far more of the others.</summary>
    public void Deal(DictionaryObject user, DictionaryObject tester)
    {
        foreach (string good in goods) user[good] = Toss() ? 0 : tester.Long(good) * (Toss() ? 1 : 10_000);
        foreach (ListObject item in user.Dictionary("인벤토리", true).Values.OfType<ListObject>().SelectMany(Entries))
            item[0] = (long)random.Next(200);

        DictionaryObject board = user.Dictionary("매치3", true);
        board["Field"] = BoardPlay.Cells(BoardPlay.Stuck);
        board["이동횟수"] = (long)random.Next(10);
    }

    private static IEnumerable<ListObject> Entries(ListObject part) => part.OfType<ListObject>();

    private bool Toss() => random.Next(2) == 0;
}
