/*
 * Opens field runs and holds the sums that several rule classes share. Start checks the field,
 * lets Enter apply the conditions of its map, and then rewrites the user's 플레이 record with the
 * field, the start time and the item rolls. FieldClearCheck judges a clear by that start time, and
 * DungeonRules reads the field back from the record. Runs that are sent off or paid for time away
 * don't go through Start; their rules call the reward helpers here with a number of clears.
 */
namespace Brix.Server;

/// <summary>What the rules of all field kinds share about one run, from its start to its reward.</summary>
internal static class FieldRun
{
    /// <summary>
    /// Opens a run: the map's conditions first, then the play record with the items this run will drop.
    /// </summary>
    public static void Start(ISocket socket, string field)
    {
        Hack.Check(BlackboardNet.IsFieldID(field), field + " 없는 필드!!");
        DictionaryReader chapter = socket.FieldSetting(field);
        Hack.Check(chapter.IsValid, field + " 없는 필드!!");
        Enter(socket, chapter, field);
        // Levels count from 0, so a MaxLevel of 10 admits 0 to 9.
        Hack.Check(BlackboardNet.FieldIndex(field) < chapter.Long("MaxLevel", 0), field + " 없는 필드!!");

        DictionaryTracer play = socket.User.Dictionary("플레이", true);
        play.Set("필드", field);
        play.Set("단계", -1L);
        // A start above 0 marks an open run. DungeonClear sets it back to 0.
        play.Set("시작", socket.Epoch);
        play.Remove("NetEpoch");
        ListTracer found = play.List("획득아이템", true);
        // The flags of the run before must go, since this field may have fewer items and would
        // leave old ones behind.
        found.Clear();
        // The list alternates item and chance, and flag i belongs to the pair at 2i and 2i + 1.
        // With chances 0.5 and 0.1, two rolls of 0.3 give the flags 1 and 0.
        ListReader items = socket.GetField(chapter, field).List("ItemID");
        for (int i = 0; i < items.Count / 2; i++)
            found.Set(i, socket.RandomDouble() <= items.Double(2 * i + 1, 0) ? 1L : 0L);
    }

    /// <summary>Refuses a clear without a run, or one that came sooner than its waves can be fought.</summary>
    public static void FieldClearCheck(
        DictionaryReader setting, DictionaryReader field, DictionaryReader play, long epoch)
    {
        const int defenceSeconds = 2;
        bool defence = setting.Bool("디펜스") && !setting.Bool("박멸");
        // One second is asked for each entry of 소환, so 8 entries need 8 seconds; a defence field
        // that isn't 박멸 needs just 2.
        long start = play.Long("시작", 0), least = defence ? defenceSeconds : field.List("소환").Count;
        Hack.Check(start > 0 && epoch - start >= least, play.String("필드", "") + ": 클리어시간 에러");
    }

    /// <summary>
    /// The gain is rounded for a single clear and then multiplied, so clears paid together give the
    /// same as clears paid one by one. The online bonus comes last and its fraction is cut off: 31
    /// * 1.5 gives 46.
    /// </summary>
    public static void AddPartnerExp(ISocket socket, DictionaryReader field, int clears, bool buffs, bool online)
    {
        DictionaryTracer user = socket.User;
        long monsters = SocketExtention.CaclPartnerExp(socket.Table("Partner"), field);
        long gain = SocketExtention.Round(
            SocketExtention.MulPartnerExp(user, socket.Table("Player")) * monsters * socket.MulExp(buffs)) * clears;
        if (online) gain = (long)(socket.AdminBuff("동료경험치") * gain);
        user.Set("동료경험치", user.Long("동료경험치", 0) + gain);
    }

    public static void UpdateClear(DictionaryTracer user, BlackboardNet.Map map)
    {
        DictionaryTracer clears = user.Dictionary("기록", true).Dictionary("클리어", true);
        // The counter's key is the name of the enum member, so renaming a member would start a new
        // count from 0.
        clears.Set(map.ToString(), clears.Long(map.ToString(), 0) + 1);
    }

    /// <summary>A quest pays its own goods, and the gold and experience of the stage below the open one.</summary>
    public static DictionaryObject QuestReward(ISocket socket, DictionaryReader quest, out int open, out int below)
    {
        open = BlackboardNet.HexToID(socket.User.Dictionary("스테이지", true).String("오픈", ""), 0);
        below = BlackboardNet.AddStageIndex(socket.Table("Manager"), open, false, socket.Table("Chapters"));
        DictionaryReader stage = socket.GetField(BlackboardNet.IDToHex(below));
        // The quest's entries are copied, so that gold and experience are added to the reward and
        // not to the row it was read from.
        var reward = new DictionaryObject();
        foreach ((string key, object? value) in quest) reward.Add(key, value);
        reward.Add("골드", stage.Long("골드", 0));
        reward.Add("경험치", stage.Long("경험치", 0));
        return reward;
    }

    /// <summary>
    /// Chance and experience are both for a single run. QuestPreformRules rolls the chance once per
    /// run and multiplies the experience by the runs.
    /// </summary>
    public static double ChestChance(ISocket socket, int open, int current, out long experience) =>
        BlackboardNet.StageChestRoleAndExp(
            open, current, socket.User, socket.Table("Player"), socket.Table("Manager"),
            socket.Table("SideGames"), socket.Table("Chapters"), out experience);

    /// <summary>
    /// Applies what a map asks before a run and notes the entry in the user's records. A map
    /// without a case here has no conditions of its own.
    /// </summary>
    private static void Enter(ISocket socket, DictionaryReader chapter, string field)
    {
        DictionaryTracer user = socket.User;
        switch (BlackboardNet.FieldMap(field))
        {
            case BlackboardNet.Map.Stage:
                DictionaryTracer stage = user.Dictionary("스테이지", true);
                string open = stage.String("오픈", "00000000")!;
                string last = socket.Table("Manager").String("마지막 스테이지", "")!;
                // Ids are compared as text, which follows their numeric order only while they are
                // padded to one width: "00000009" comes before "00000010", but "9" would not come
                // before "10".
                Hack.Check(
                    string.CompareOrdinal(field, open) <= 0 && string.CompareOrdinal(field, last) <= 0,
                    $"스테이지 오버: {field}/{open}");
                stage.Set("현재", field);
                break;
            case BlackboardNet.Map.Quest:
                Hack.Check(BlackboardNet.Conditions(chapter.List("조건")), field + " 퀘스트 조건 미충족!!");
                ListTracer quest = user.List("퀘스트레벨", true).List(BlackboardNet.ChapterIndex(field), true);
                int index = BlackboardNet.FieldIndex(field);
                // Place 1 holds the highest level open to the player, itself included: at 3, the
                // levels 0 to 3 may be started. Place 0 keeps the one chosen.
                Hack.Check(index <= quest.Int(1, 0), field + " 퀘스트 레벨 미충족!!");
                quest.Set(0, (long)index);
                socket.DailyMissionRecord("퀘스트_도전", 1);
                break;
            case BlackboardNet.Map.Dungeon:
                Hack.Check(BlackboardNet.Conditions(chapter.List("조건")), field + " 던전 조건 미충족!!");
                socket.DailyMissionRecord("던전_도전", 1);
                break;
            case BlackboardNet.Map.Promotion:
                // Trial and progress both count as at least 1, so progress 0 or 1 admits chapters
                // 0 and 1, while progress 3 admits only chapter 3.
                Hack.Check(
                    IsNextPromotion(user, field) && BlackboardNet.Conditions(chapter.List("조건")),
                    field + " 승급 조건 미충족!!");
                break;
        }
    }

    /// <summary>The trials go one after the other. The first has a row for either hero, 0 and 1.</summary>
    private static bool IsNextPromotion(DictionaryReader user, string field) =>
        Math.Max(1, BlackboardNet.ChapterIndex(field)) == Math.Max(1, user.Long("승급진행", 0));
}
