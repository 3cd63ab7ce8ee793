using System.Numerics;
using Brix;
using Brix.Kit;
using Brix.UI;
using Engine;

namespace Game.Tests.Screens.Progression;

public sealed class FiefdomTests() : ScreenTest(new(Who.New))
{
    private static FiefdomBtn Tab => MainScreen.Instance!.Control("Fiefdom").Get<FiefdomBtn>()!;
    private static FiefdomPopup Map => Doors.Get<FiefdomPopup>("Fiefdom");
    private static BaseFiefdomPopup Sheet => Map.Object.GetAllBelow<BaseFiefdomPopup>().Single();

    [Fact]
    public void A_first_building_is_paid_waited_for_and_finished_and_strengthens_the_hero()
    {
        Play.Set("재료", 25L);
        Tap("Fiefdom");
        SteppedGame.GoBack();
        Assert.False(Doors.IsOpen("Fiefdom"));
        Tap("Fiefdom");
        Assert.Equal(("plus", false), Sign("왕궁"));
        Tap("Lots/왕궁");
        Assert.Null(SteppedGame.Live("왕궁/Construct"));
        Assert.Contains("<color=#FF8A80>300</color>", SteppedGame.Words);
        Assert.False(Lit("왕궁/LV"));
        Assert.Equal("골드가 부족해요.", Excuse("왕궁/Construct"));

        Play.Set("골드", 500L);
        Assert.Equal((true, false), (Lit("왕궁/LV"), Lit("대장간/LV")));
        Tap("왕궁/Construct");
        Assert.Equal((200, 5, false), (Player.User.Long("골드"), Player.User.Long("재료"), Lit("왕궁/LV")));
        Assert.Null(SteppedGame.Live("왕궁/Finish"));
        Doors.Close("Construction");
        SteppedGame.Pass(20);
        Assert.Equal(("sleep", true), Sign("왕궁"));
        Tap("Lots/왕궁");
        Assert.True(Doors.IsOpen("Construction"));

        Play.Skip(20);
        Assert.Equal(("check", false), Sign("왕궁"));
        Assert.True(Lit("왕궁/소요시간"));
        Play.Restart();
        Assert.True(Lit("왕궁/소요시간"));
        double attack = Player.Character!.Properties.Double("버프_공격력");
        Tap("Fiefdom");
        Tap("Fiefdom/List");
        Tap("왕궁/Finish");
        Assert.Equal(attack + .02, Player.Character.Properties.Double("버프_공격력"), 6);
        Assert.False(Lit("왕궁/소요시간"));

        Assert.False(Doors.IsOpen("Construction"));
        Tap("Lots/왕궁");
        Assert.Equal(("왕궁", 1), (Sheet.Key, Sheet.Lv));
        SteppedGame.GoBack();
        Assert.Equal((null, true), (Map.Chosen, Doors.IsOpen("Fiefdom")));
        SteppedGame.GoBack();
        Assert.False(Doors.IsOpen("Fiefdom"));
        Assert.Equal("", Play.Differences());
    }

    [Fact]
    public void A_finished_building_is_set_down_from_the_map_and_the_list_stays_while_another_is_ready()
    {
        foreach (string key in (string[])["왕궁", "농장", "대장간"])
            Play.Set("영지/" + key, new DictionaryObject { ["LV"] = 0L, ["소요시간"] = 1L });
        Tap("Fiefdom");
        Tap("Lots/왕궁");
        Assert.Equal((1, false), (Player.User.Dictionary("영지").Dictionary("왕궁").Long("LV"), Lit("왕궁/소요시간")));
        Tap("Fiefdom/List");
        Tap("농장/Finish");
        Assert.True(Doors.IsOpen("Construction"));
        Tap("대장간/Finish");
        Assert.False(Doors.IsOpen("Construction"));

        Play.Set("영지/왕궁/소요시간", 1L);
        Tap("Lots/왕궁");
        Assert.Equal(("왕궁", 2, false), (Sheet.Key, Sheet.Lv, Lit("왕궁/소요시간")));
        Play.Set("영지/왕궁/소요시간", 1L);
        Tap("Lots/왕궁");
        Assert.Equal(3, Sheet.Lv);
        SteppedGame.GoBack();

        // One more level brings no new house to look at.
        Tap("Fiefdom/List");
        Assert.Equal(["올리기", "짓기"], new[] { "농장", "잡화점" }.Select(key =>
            TextsOf(Controls.Find(Doors.ScreenOf("Construction")!, key + "/Construct").Single().Object).First()));
        Play.Set("영지/농장/소요시간", 1L);
        Tap("농장/Finish");
        Assert.True(Doors.IsOpen("Construction"));
        Assert.Equal("", Play.Differences());
    }

    [Fact]
    public void A_grade_step_waits_for_its_condition_asks_first_and_can_be_skipped()
    {
        Build("대장간", 10);
        Play.Set("가속티켓", 99L);
        Visit("대장간");
        Assert.Equal((true, false), (Sheet.Architecture!.DisableObj.Active, Lit("대장간/LV")));
        Assert.Contains("Lv.11", Sheet.Architecture.DisableTxt.Text);

        Build("왕궁", 11);
        string promised = Sheet.Architecture.EffectTxts[1].Text;
        Tap("Upgrade");
        long[] shown =
        [
            .. BuildingArchitectureItem.Upgrade.ItemList.Select(item => long.Parse(item.text!.Text.Replace(",", ""))),
        ];
        long gold = Player.User.Long("골드");
        long material = Player.User.Long("재료");
        Tap("BuildingUpgrade/Confirm");
        Assert.Equal([gold - Player.User.Long("골드"), material - Player.User.Long("재료")], shown);
        Assert.False(Doors.IsOpen("BuildingUpgrade"));
        ScreenCheck.AssertSound(Map.Object);

        Tap("Skip");
        Cache.LocalCanvas!.Object.GetBelow<Brix.Q5.FastForward>()!.UseTicket();
        SteppedGame.Pass(20);
        Tap("Finish");
        Assert.Equal(("Fiefdom/Smith2", "2"), (Map.Chosen!.Icon.Sprite, Map.Chosen.LvTxt.Text));
        Assert.Equal(promised, Sheet.Architecture.EffectTxts[0].Text);
        Assert.Equal("", Play.Differences());

        Play.Set("영지/대장간/LV", 30L);
        Assert.Equal((true, false), (Sheet.Architecture.HighestObj.Active, Lit("대장간/LV")));
        Assert.Null(SteppedGame.Live("Construct"));
    }

    [Theory]
    [InlineData("대장간", "2× 8 1, 2× 10 1, 2× 50 150", "3× 8 1, 3× 10 1, 3× 50 300")]
    [InlineData("훈련소", "3× 3,000 300", "3× 200,000 1,500")]
    [InlineData("농장", "", "")]
    public void The_question_before_a_new_grade_tells_what_the_work_takes_and_gives(string key, string now, string then)
    {
        Build(key, 10);
        Build("왕궁", 11);
        Visit(key);
        Tap("Upgrade");
        Assert.Equal([now, then], BuildingArchitectureItem.Upgrade.Works.Select(works =>
            string.Join(", ", works.Where(work => work.Object.Active).Select(work =>
                string.Join(' ', TextsOf(work.Object))))));
    }

    [Fact]
    public void The_time_beside_a_price_is_the_time_that_then_runs()
    {
        Build("왕궁", 21);
        Build("대장간", 20);
        Tap("Fiefdom");
        Tap("Fiefdom/List");
        BuildingArchitectureItem palace = Doors.Get<BuildingPopup>("Construction").Items[0];
        AssertRuns(palace.DurationTxt, "왕궁/Construct", palace.TimerTxt);

        Doors.Close("Construction");
        SteppedGame.Pass(20);
        Tap("Lots/대장간");
        Tap("Upgrade");
        Label question = BuildingArchitectureItem.Upgrade.DurationTxt;
        AssertRuns(question, "BuildingUpgrade/Confirm", Sheet.Architecture.TimerTxt);

        void AssertRuns(Label promise, string press, Label countdown)
        {
            Assert.Contains(promise.Text, SteppedGame.Words);
            Tap(press);
            Assert.Contains(countdown.Text, SteppedGame.Words);
            Assert.InRange((TimeSpan.Parse(promise.Text) - TimeSpan.Parse(countdown.Text)).TotalSeconds, 0, 1);
        }
    }

    [Theory]
    [InlineData("농장", "강화횟수", "강화완료", "재료", 30, 1800, "매치3/이동횟수충전", 1, 5)]
    [InlineData("훈련소", "훈련횟수", "훈련완료", "골드", 3000, 600, "동료경험치", 300, 3)]
    public void A_job_is_paid_runs_and_is_collected_until_none_is_left(
        string key, string count, string end, string goods, long cost,
        long seconds, string yield, long amount, long limit)
    {
        Build(key, 1);
        Play.Set(goods, cost - 1);
        long before = Held(yield);
        Visit(key);
        Assert.Equal((null, false), (SteppedGame.Live("Work"), Lit($"{key}/{count}")));
        Assert.Equal(goods + "가 부족해요.", Excuse("Work"));

        Play.Set(goods, 100 * cost);
        Assert.True(Lit($"{key}/{count}"));
        Play.DoubleClick("Work");
        Assert.Null(Cache.LocalCanvas!.Object.GetBelow<Brix.Q5.FastForward>());
        Assert.Equal((99 * cost, false), (Held(goods), Lit($"{key}/{count}")));
        SteppedGame.Pass(30);
        Tap("Work");
        Assert.NotNull(Cache.LocalCanvas.Object.GetBelow<Brix.Q5.FastForward>());
        SteppedGame.GoBack();

        Assert.False(IsDone());
        Play.Skip(seconds);
        Assert.Equal((true, true, before), (Lit($"{key}/{end}"), IsDone(), Held(yield)));
        Assert.Superset(new HashSet<string> { "완료", "받기" }, TextsOf(Sheet.Object).ToHashSet());
        if (key == "농장") Play.DoubleClick("Work");
        else
        {
            // Whoever comes back to the building has it by that.
            Map.Choose(null);
            SteppedGame.Pass(30);
            Play.DoubleClick("Lots/" + key);
        }
        Doors.ClosePopups();
        Assert.Equal((false, false), (Lit($"{key}/{end}"), IsDone()));
        Assert.Equal((before + amount, 99 * cost), (Held(yield), Held(goods)));
        Assert.Contains($"{limit - 1}/{limit}", SteppedGame.Words);
        Assert.Contains(key == "농장" ? "보석판 이동 횟수를 하루에 " : "동료 경험치 +300", SteppedGame.Words);

        Play.Set($"영지/{key}/{count}", limit);
        Assert.Equal((false, false), (((TimedFiefdomPopup)Sheet).Btn.Interactable, Lit($"{key}/{count}")));
        Assert.DoesNotContain("부족", Excuse("Work"));
        Assert.Equal("", Play.Differences());

        bool IsDone() => Map.Buildings.First(building => building.fName == key).Done.Active;
    }

    [Theory]
    [InlineData(1, 5, "이 단계에서는 농사를 다 지었어요.\n건물 단계를 올리면 더 지을 수 있어요.")]
    [InlineData(11, 10, "이 단계에서는 농사를 다 지었어요.\n건물 단계를 올리면 더 지을 수 있어요.")]
    [InlineData(30, 15, "심을 수 있는 건 모두 거뒀어요.")]
    public void A_farm_with_all_harvests_in_says_whether_a_higher_one_brings_more(int level, long harvests, string says)
    {
        Build("농장", level);
        Play.Set("영지/농장/강화횟수", harvests);
        Visit("농장");
        Assert.Equal(says, Excuse("Work"));
    }

    [Fact]
    public void A_shop_sells_up_to_its_limits_and_while_the_material_lasts()
    {
        Build("대장간", 1);
        Play.Set("재료", 31L);
        long drills = Held("매치3/드릴");
        Visit("대장간");
        Play.DoubleClick("0/Buy");
        SteppedGame.Pass(30);
        Assert.Equal("가로 사탕 +1", TextsOf(Toast.Instance!.Object).Single());
        Tap("0/Buy");
        Assert.Equal((drills + 2, 15), (Held("매치3/드릴"), Held("재료")));
        SteppedGame.Pass(60);
        GeneralStoreItem[] products = ((StoreFiefdomPopup)Sheet).items;
        Assert.Equal([false, true, false], products.Select(item => item.Btn.Interactable));
        Assert.Equal([false, true, false], products.Select(item => HasDot(item.Btn.Object)));
        Assert.True(Lit("대장간/구입횟수"));
        Assert.Equal(("오늘은 여기까지예요. 내일 또 와요.", "재료가 부족해요."), (Excuse("0/Buy"), Excuse("2/Buy")));

        Play.Set("재료", 9L);
        Assert.Equal((null, false), (SteppedGame.Live("Buy"), Lit("대장간/구입횟수")));
        Assert.Equal("", Play.Differences());
    }

    [Fact]
    public void The_tab_counts_down_to_one_end_after_the_other()
    {
        Assert.False(Tab.TimerObj.Active);
        Play.Set("영지/농장/소요시간", Web.Timer.Epoch + 600);
        Play.Set("영지/왕궁/소요시간", Web.Timer.Epoch + 90);
        SteppedGame.Pass(2);
        Assert.StartsWith("00:01:", Tab.TimerTxt.Text);

        Play.Skip(100);
        Assert.StartsWith("00:08:", Tab.TimerTxt.Text);
        Assert.Equal((true, false), (Lit("왕궁/소요시간"), Lit("농장/소요시간")));
        Play.Skip(500);
        Assert.Equal((false, true), (Tab.TimerObj.Active, Lit("농장/소요시간")));

        NotificationReceive board = MainScreen.Instance!.Control("Board").Get<NotificationReceive>()!;
        Assert.True(board.IsOn);
        Play.Set("매치3/이동횟수", 0L);
        Assert.False(board.IsOn);
    }

    [Theory]
    [InlineData("ko", 540, 960)]
    [InlineData("en", 1280, 720)]
    public void Every_sheet_fits_with_its_longest_names_and_prices(string language, int width, int height)
    {
        Screen.Resize(width, height);
        Setup.Instance!.CurrentISO = language;
        string[] keys = [.. Tables.Of("Fiefdom").Keys];
        foreach (string key in keys) Build(key, 29);
        Play.Set("골드", 0L);
        Tap("Fiefdom");
        foreach (string key in keys)
        {
            Tap("Lots/" + key);
            Assert.Equal(key, Sheet.Key);
            ScreenCheck.AssertSound(Map.Object);
        }
        Tap("Fiefdom/List");
        ScreenCheck.AssertSound(Doors.Get<BuildingPopup>("Construction").Object);

        Doors.Open("BuildingUpgrade");
        foreach (string key in keys)
        {
            Build(key, 20);
            BuildingArchitectureItem.Upgrade.SetUpgrade(key);
            SteppedGame.Pass(20);
            ScreenCheck.AssertSound(BuildingArchitectureItem.Upgrade.Object);
        }
    }

    [Fact]
    public void A_wide_window_builds_from_the_list_beside_the_map_and_has_a_way_back_to_the_fight()
    {
        Screen.Resize(1280, 720);
        Play.Set("골드", 500L);
        Play.Set("재료", 25L);
        Tap("Fiefdom");
        Tap("Lots/왕궁");
        Assert.Equal(["왕궁"], Map.List.Items.Where(row => row.Rim!.Active).Select(row => row.Object.Name));
        Tap("Column/왕궁/Construct");
        Assert.Equal((200, 5), (Player.User.Long("골드"), Player.User.Long("재료")));
        Build("농장", 1);
        Tap("Lots/농장");
        Tap("농장Sheet/List");
        Assert.Equal((null, false), (Map.Chosen, Doors.IsOpen("Construction")));
        Tap("Fiefdom/Close");
        Assert.Equal("Character", Doors.Sheet?.Name);
    }

    [Fact]
    public void Bags_that_fall_behind_the_map_fly_to_the_hero_as_well()
    {
        Brix.Q5.Field field = Brix.Q5.Field.Instance!;
        Tap("Fiefdom");
        SteppedGame.Until(() => field.Monsters.Count > 0, "a monster");
        Expedition.Kill([field.Monsters[0]]);
        Bag bag = field.Object.GetAllBelow<Bag>().Last();
        bool caught = false;
        bag.onFaceToPlayer.Add(_ => caught = true);
        // At the end of the fight it would do so anyway.
        SteppedGame.Until(() => caught || WorldScene.Flow!.Now != StageFlow.Phase.Fight, "the bag's way home");
        Assert.Equal(StageFlow.Phase.Fight, WorldScene.Flow!.Now);
    }

    private static long Held(string path) => INumerics.ToLong(DataReference.Parse("User/" + path).Value, 0);

    private static bool HasDot(SceneObject control) =>
        control.GetBelow<DotPop>() is { } dot && dot.Transform.LocalScale.X > .1f;

    private static bool Lit(string path)
    {
        bool lit = false;
        string[] keys = ("User/영지/" + path).Split('/');
        Action<bool> hear = on => lit = on;
        Notifications.Instance!.AddEvent(hear, keys);
        bool result = lit;
        Notifications.Instance.RemoveEvent(hear, keys);
        return result;
    }

    /// <summary>What stands on a lot without a building: its picture, and whether that has a countdown.</summary>
    private static (string Picture, bool Counts) Sign(string key)
    {
        SceneObject sign = Controls.Find(Map.Object, "Lots/" + key).Single().Object;
        return (Path.GetFileName(sign.Find("Icon")!.Get<Image>()!.Sprite!.Name), sign.Find("Timer")!.Active);
    }

    private void Build(string key, long level)
    {
        Play.Set($"영지/{key}/LV", level);
        Play.Set("골드", 10_000_000L);
        Play.Set("재료", 1000L);
    }

    private void Visit(string key)
    {
        Tap("Fiefdom");
        Tap("Lots/" + key);
    }

    /// <summary>Taps, and lets sheets and popups come to rest.</summary>
    private void Tap(string control)
    {
        Play.Tap(control);
        SteppedGame.Pass(20);
    }
}
