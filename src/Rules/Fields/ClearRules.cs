/*
 * Settles a won fight, with one handler for both rule names. Gameclear has
 * FieldRun.FieldClearCheck judge the run, then branches by kind of map into ClearStage, ClearQuest
 * or ClearPromotion, which advance the player's progress and return a detail text for the answer.
 * After that it pays the reward and partner experience and closes the run. The start time under
 * 플레이 must survive until the branch is done, because ClearStage works out the clear time from it.
 */
namespace Brix.Server;

/// <summary>Winning a stage, quest or promotion fight: progress, reward, ranking.</summary>
internal static class ClearRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("Gameclear", Gameclear),
        ("PromotionClear", Gameclear),
    ];

    private static object? Gameclear(ISocket socket)
    {
        DictionaryTracer user = socket.User, play = user.Dictionary("플레이", true);
        // The field is the one stored in the run's record; the request itself is not read.
        string id = play.String("필드", "")!;
        DictionaryReader chapter = socket.FieldSetting(id), field = socket.GetField(chapter, id);
        FieldRun.FieldClearCheck(chapter.Dictionary("설정"), field, play, socket.Epoch);

        BlackboardNet.Map map = BlackboardNet.FieldMap(id);
        // Only ClearStage can turn this to false, so quests, promotions and other maps are paid
        // with the factor 반복보상.
        bool repeated = true;
        // The field itself is the reward, except for a quest, which puts its own calculated one in
        // place.
        DictionaryReader reward = field;
        string detail = map switch
        {
            BlackboardNet.Map.Stage => ClearStage(socket, chapter, field, id, out repeated),
            BlackboardNet.Map.Quest => ClearQuest(socket, id, field, out reward),
            BlackboardNet.Map.Promotion => ClearPromotion(user),
            _ => "",
        };

        double factor = repeated ? socket.Table("Manager").Double("반복보상", 0) : 1;
        socket.FieldReward(reward, factor, FoundItems(field, play), 1, true);
        if (map is BlackboardNet.Map.Stage or BlackboardNet.Map.Quest)
            FieldRun.AddPartnerExp(socket, reward, 1, true, true);
        play.Set("시작", 0L);
        FieldRun.UpdateClear(user, map);
        return new ListObject { map.ToString(), detail };
    }

    private static string ClearStage(
        ISocket socket, DictionaryReader chapter, DictionaryReader field, string id, out bool repeated)
    {
        DictionaryTracer user = socket.User, stage = user.Dictionary("스테이지", true);
        int current = BlackboardNet.HexToID(id, 0), open = BlackboardNet.HexToID(stage.String("오픈", ""), 0);
        // With a MaxLevel of 10, index 8 leads to index 9, and index 9 leads to index 0 of the
        // next chapter.
        int next = BlackboardNet.FieldIndex(current) + 1 < chapter.Long("MaxLevel", 0)
            ? current + 1
            : BlackboardNet.StageID(BlackboardNet.ChapterIndex(current) + 1, 0);
        // The stage counts as repeated if the player's progress has already reached the one after
        // it.
        repeated = open >= next;
        ListReader first = field.Dictionary("설정").List("최초보상");
        // A first reward set on the field goes before the chapter's.
        if (!first.IsValid) first = chapter.Dictionary("설정").List("최초보상");
        if (repeated) RepeatStage(socket, first, id, open, current);
        else OpenStage(socket, first, id, next);

        long clearTime = socket.Epoch - user.Dictionary("플레이", true).Long("시작", 0);
        stage.Set("클리어 시간", clearTime);
        Rank(socket, current, clearTime);
        socket.DailyMissionRecord("스테이지_클리어", 1);
        return repeated ? "" : "First";
    }

    private static void OpenStage(ISocket socket, ListReader first, string id, int next)
    {
        socket.User.AddGoods(first);
        DictionaryReader box = socket.Table("SideGames").Dictionary("보물상자");
        // Compares the IDs as text, which follows the order of stages only while both have the
        // same length and letter case.
        if (string.CompareOrdinal(id, box.String("스테이지", "")) >= 0)
            socket.User.AddGood("보물상자_경험치", box.Long("보물상자_경험치", 0));
        // Stored as hex text, the form that ClearStage reads back with HexToID.
        socket.User.Dictionary("스테이지", true).Set("오픈", BlackboardNet.IDToHex(next));
        socket.DailyMissionRecord("마지막_스테이지_클리어", 1);
    }

    private static void RepeatStage(ISocket socket, ListReader first, string id, int open, int current)
    {
        AddKeepsakes(socket.User, first);
        double chance = FieldRun.ChestChance(socket, open, current, out long experience);
        if (FindsChest(socket, chance)) socket.User.AddGood("보물상자", 1);
        if (experience > 0) socket.User.AddGood("보물상자_경험치", experience);
        // The first win of any stage scores this mission; a repeat does so only on the stage that
        // the table names as last.
        if (socket.Table("Manager").String("마지막 스테이지", "") == id) socket.DailyMissionRecord("마지막_스테이지_클리어", 1);
    }

    /// <summary>Whoever won the stage before there was something to wear for it has that from his next win.</summary>
    private static void AddKeepsakes(DictionaryTracer user, ListReader first)
    {
        // The list alternates name and value, hence steps of two.
        for (int i = 0; i < first.Count; i += 2)
        {
            string name = first.String(i, "")!;
            // Only uint values are masks, so plain amounts are not paid again. With 0101 owned and
            // 0110 offered a bit is missing, so the mask is added; with 0111 owned nothing is
            // written.
            if (first.Value(i + 1, null) is uint bits && (user.UInt(name, 0) & bits) != bits)
                user.AddObject(name, bits, false);
        }
    }

    private static void Rank(ISocket socket, int stage, long clearTime)
    {
        DictionaryTracer user = socket.User;
        // Players with "Guest" in their nickname get neither a best score nor a place in the
        // ranking.
        if (user.String("Nickname", "")!.Contains("Guest", StringComparison.Ordinal)) return;
        long score = BlackboardNet.RankingScore(stage, (int)clearTime);
        // Only a score above the player's best is stored and sent on.
        if (user.Long("최고점수", 0) >= score) return;
        // Set before UserToRankerInfo reads the user, so the info is built from a record that
        // holds the new best.
        user.Set("최고점수", score);
        socket.UpdateRangking(score, Json.Serialize(BlackboardNet.UserToRankerInfo(user)));
    }

    private static string ClearQuest(ISocket socket, string id, DictionaryReader field, out DictionaryReader reward)
    {
        int chapter = BlackboardNet.ChapterIndex(id), index = BlackboardNet.FieldIndex(id);
        ListTracer quest = socket.User.List("퀘스트레벨", true).List(chapter, true);
        // Progress moves only if the quest won is the one it stands at: at 3, winning 3 makes it
        // 4, while winning 1 changes nothing.
        bool opens = quest.Int(1, 0) == index;
        if (opens) quest.Set(1, index + 1L);
        socket.DailyMissionRecord("퀘스트_클리어", 1);

        DictionaryObject paid = FieldRun.QuestReward(socket, field, out int open, out int below);
        double chance = FieldRun.ChestChance(socket, open, below, out long experience);
        if (FindsChest(socket, chance)) socket.User.AddGood("보물상자", 1);
        if (experience > 0) socket.User.AddGood("보물상자_경험치", experience);
        // One unit of the chapter's entry good is taken here, on winning.
        socket.User.AddGood(socket.Table("Quests").Dictionary(BlackboardNet.Decimal(chapter)).String("비용", "")!, -1);
        reward = paid;
        return opens ? $"{BlackboardNet.Decimal(chapter)},{BlackboardNet.Decimal(index)}" : "";
    }

    private static string ClearPromotion(DictionaryTracer user)
    {
        // A missing or zero step counts as 1, so the first win stores 2, and a stored 4 becomes 5.
        long step = Math.Max(1, user.Long("승급진행", 0)) + 1;
        user.Set("승급진행", step);
        return BlackboardNet.Decimal(step);
    }

    /// <summary>
    /// A chance of 0 ends it without a draw. Otherwise the buff multiplies the chance: 0.1 with a
    /// buff of 1.5 gives 0.15.
    /// </summary>
    private static bool FindsChest(ISocket socket, double chance) =>
        chance > 0 && socket.RandomDouble() < chance * socket.AdminBuff("보물상자드랍");

    /// <summary>The items that were drawn when the run began, as pairs of id and count.</summary>
    private static ListObject FoundItems(DictionaryReader field, DictionaryReader play)
    {
        // ItemID holds pairs, so the count at place i belongs to the ID at 2 × i: counts of 0 and
        // 2 yield only the ID at place 2, with 2 pieces.
        ListReader items = field.List("ItemID"), found = play.List("획득아이템");
        var drops = new ListObject();
        for (int i = 0; i < found.Count && items.IsValid; i++)
        {
            if (found.Long(i, 0) <= 0) continue;
            drops.Add(items.String(2 * i, ""));
            drops.Add(found.Long(i, 0));
        }
        return drops;
    }
}
