/*
 * Settles dungeon runs. DungeonClear reads the field back from the play record that FieldRun.Start
 * wrote, charges one entry, pays for the score and keeps the best score and the level of each
 * dungeon. DungeonSweep plays nothing: it pays the best score that earlier clears stored under 보상
 * once more for each run asked for. Both get their goods from BlackboardNet.DungeonRewards and the
 * same table row.
 */
namespace Brix.Server;

/// <summary>Dungeon runs, played or swept.</summary>
internal static class DungeonRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("DungeonClear", DungeonClear),
        ("DungeonSweep", DungeonSweep),
    ];

    private static object? DungeonClear(ISocket socket)
    {
        DictionaryTracer user = socket.User, play = user.Dictionary("플레이", true);
        play.Set("시작", 0L);
        string field = play.String("필드", "")!;
        Hack.Check(BlackboardNet.FieldMap(field) == BlackboardNet.Map.Dungeon, field + " 던전 없음!!!");
        int kind = BlackboardNet.ChapterIndex(field);
        DictionaryReader row = socket.Table("Dungeons").Dictionary(BlackboardNet.Decimal(kind));
        user.AddGood(row.String("비용", "")!, -1);

        DictionaryObject request = socket.Packet<DictionaryObject>();
        DictionaryTracer dungeon = user.List("던전", true).Dictionary(kind, true);
        // The reported count weighs more on higher levels: 50 at LV 2 gives 50 * 3 = 150.
        long score = request.Long("현재", 0) * (dungeon.Long("LV", 0) + 1);
        Hack.Check(score >= 0, "던전 점수 에러!!!");
        user.AddGoods((ListReader)BlackboardNet.DungeonRewards(row.List("보상"), score, out int end));

        // The default of -1 lets a first score of 0 count as better. The answer is kept, because
        // ClimbBy needs it after 보상 has been overwritten.
        bool better = score > dungeon.Long("보상", -1);
        if (better) dungeon.Set("보상", score);
        string detail = (BlackboardNet.Dungeon)kind switch
        {
            BlackboardNet.Dungeon.Eradication => ClimbBy("LV"),
            BlackboardNet.Dungeon.Infinity => ClimbBy("최고"),
            BlackboardNet.Dungeon.Damage or BlackboardNet.Dungeon.Boss => BlackboardNet.Decimal(score),
            _ => "",
        };
        // Infinity keeps its level under 최고, so its score must not be written there.
        if ((BlackboardNet.Dungeon)kind != BlackboardNet.Dungeon.Infinity && score > dungeon.Long("최고", 0))
            dungeon.Set("최고", score);
        FieldRun.UpdateClear(user, BlackboardNet.Map.Dungeon);
        return new ListObject { ((BlackboardNet.Dungeon)kind).ToString(), detail };

        // Gives the new level as text, or nothing without a level-up. The level of a best score is
        // noted before it rises, and end caps the rise: with end 10, level 10 stays 10.
        string ClimbBy(string level)
        {
            if (better) dungeon.Set("보상_기록", dungeon.Long(level, 0));
            if (!request.Bool("레벨업", false)) return "";
            dungeon.Set(level, Math.Min(end, dungeon.Long(level, 0) + 1));
            return BlackboardNet.Decimal(dungeon.Long(level, 0));
        }
    }

    private static object? DungeonSweep(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        string kind = request.String(0, "")!;
        long runs = request.Long(1, 0);
        Hack.Check(runs >= 0, "던전 소탕 횟수 에러!!!");
        DictionaryReader row = socket.Table("Dungeons").Dictionary(kind);
        Hack.Check(row.IsValid, kind + " 던전 없음!!!");
        if (runs == 0) return null;

        int index = int.Parse(kind, System.Globalization.CultureInfo.InvariantCulture);
        long best = socket.User.List("던전", true).Dictionary(index, true).Long("보상", 0);
        ListObject goods = BlackboardNet.DungeonRewards(row.List("보상"), best, out _);
        // Names and amounts alternate, so the odd places hold the amounts: 30 and 4 become 90 and
        // 12 for 3 runs.
        for (int i = 1; i < goods.Count; i += 2) goods[i] = goods.Long(i, 0) * runs;
        socket.User.AddGood(row.String("비용", "")!, -runs);
        socket.User.AddGoods((ListReader)goods);
        return null;
    }
}
