using Brix;
using Brix.UI;

namespace Game.Tests.Screens.Progression.Economy;

public sealed class ChestTests : EconomyTest
{
    private static NotifyRewardBox Box => MainScreen.Instance!.Control("Chest").Get<NotifyRewardBox>()!;
    private static ChestInfo Info => Doors.Get<ChestInfo>("Chest");

    [Fact]
    public void The_loop_opens_what_it_shows_and_the_last_few_chests_one_by_one()
    {
        Play.Set("보물상자_LV", 1L);
        Begin(chests: 7);
        string[] goods = ["골드", "장비_강화석", "재료", "스킬_강화석", "보석"];
        long[] before = [.. goods.Select(Has)];
        Play.Tap("Open");
        GamePlay.Until(() => Box.FiveMultiplierObj!.Active, "the rewards");
        Assert.Equal(
            goods.Select((name, i) => Has(name) - before[i]),
            goods.Select(name => Box.FiveItems.Where(cell => cell.Object.Name == name)
                .Sum(cell => long.Parse(cell.text!.Text.Replace(",", "")))));
        GamePlay.Until(() => !Box.IsAuto, "the end of the loop");
        Assert.Equal((0, null, true), (Has("보물상자"), GamePlay.Live("Open"), Options.TreasureChest));
    }

    [Fact]
    public void Stopping_switching_and_closing_never_open_more_than_was_asked_for()
    {
        Options.TreasureChest = false;
        Begin(chests: 4);
        Play.Tap("Open");
        GamePlay.Until(() => Has("보물상자") == 3, "the first chest");
        for (int presses = 0; presses < 3; presses++)
        {
            GamePlay.Pass(30);
            Play.Tap("Open");
        }
        GamePlay.Pass(300);
        Assert.Equal((3, false), (Has("보물상자"), Box.IsAuto));

        Play.Tap("Open");
        Play.Tap("Chest/Close");
        GamePlay.Pass(120);
        Assert.Equal((3, false), (Has("보물상자"), Box.IsAuto));
        Play.Open("Chest");
        Play.Tap("Open");
        GamePlay.Until(() => Has("보물상자") == 2, "the next chest");
    }

    [Fact]
    public void No_chest_is_opened_below_a_level_that_has_had_its_time()
    {
        Options.TreasureChest = false;
        Play.Set("보물상자_경험치", 60L);
        Begin(chests: 3);
        List<long> levels = [];
        DataUpdateEvent.Add(_ => levels.Add(Has("보물상자_LV")), "User", "보물상자");
        Play.Tap("Chest/LevelUp");
        Play.Tap("Open");
        GamePlay.Until(() => levels.Count == 1, "the first chest");
        Play.Skip(60);
        GamePlay.Until(() => levels.Count == 3, "the others");
        Assert.Equal([0, 1, 1], levels);
        Assert.Equal("Lv.2", Info.chestLevelText.Text);
    }

    [Fact]
    public void A_level_is_begun_waited_for_or_skipped_and_confirmed()
    {
        Play.Set("보물상자_경험치", 59L);
        Play.Set("보석", 1000L);
        Begin(chests: 0);
        Assert.Equal(("59/60", false, null), (Info.chestExpText.Text, Box.IsBroadcast, GamePlay.Live("Chest/LevelUp")));
        Play.Set("보물상자_경험치", 260L);
        Assert.True(Box.IsBroadcast);
        Play.Tap("Chest/LevelUp");
        Assert.Equal((true, false), (Info.btnTime.Object.Active, Box.IsBroadcast));

        Play.Restart();
        Play.Open("Chest");
        Play.Skip(60);
        Play.Tap("Chest/Confirm");
        Assert.Equal(("Lv.2", "Lv.2", true), (Info.chestLevelText.Text, Box.RewardLvText.Text, Box.IsBroadcast));
        Assert.Equal("Lv.2", Info.InfoLevelText.Text);
        Assert.Equal("10:00", Info.DurationText.Text);
        Play.Tap("Chest/LevelUp");
        Assert.InRange(Has("보물상자_시간") - Web.Timer.Epoch, 599, 600);
        Play.Tap("Chest/Time");
        Play.Tap("FastForward/Jewel");
        Play.Tap("Chest/Confirm");
        Assert.Equal("0/500", Info.chestExpText.Text);

        Play.Set("보물상자_LV", 7L);
        Play.Set("보물상자_경험치", 99999L);
        Assert.Equal(("Lv.MAX", false, false), (Info.chestLevelText.Text, Info.btnLV.Object.Active, Box.IsBroadcast));
    }

    [Fact]
    public void Each_outcome_has_its_own_chance_wherever_the_item_is_listed()
    {
        Data.Root.Dictionary("SideGames", true).Dictionary("보물상자", true)["확률"] =
            new DictionaryObject { ["골드"] = .5, ["아이템_소환"] = .8, ["보석"] = 1.0 };
        Begin(chests: 0);
        Assert.Equal(["골드 1,500 50.000%", "보석 10 20.000%"], Outcomes());
        Assert.Equal(("20.700%", null), (Info.Summonrole.roleTexts[0].Text, GamePlay.Live("Chest/Prev")));
        for (int level = 1; level < 8; level++) Play.Tap("Chest/Next");
        Assert.Equal(["골드 700,000 50.000%", "보석 45 20.000%"], Outcomes());
        Assert.Equal(("Lv.8", "6.000%", null),
            (Info.InfoLevelText.Text, Info.Summonrole.roleTexts[0].Text, GamePlay.Live("Chest/Next")));

        static IEnumerable<string> Outcomes() => Info.Object.GetAllBelow<Item>().Select(row => Read(row.Object));
    }

    private void Begin(long chests)
    {
        Play.Set("보물상자", chests);
        Play.Tap("Hud/Chest");
        GamePlay.Pass(16);
    }
}
