using System.Numerics;
using Brix;
using Brix.Q5;
using Brix.UI;
using Engine;

namespace Game.Tests.Screens.Progression.Adventure;

public sealed class BuffTests : AdventureTest
{
    private static double AttackBonus => Player.Character!.Properties.Double("버프_공격력");

    [Fact]
    public void A_buff_and_the_speed_last_by_the_servers_clock_and_through_a_restart()
    {
        double own = AttackBonus;
        Play.Tap("Speed");
        Play.Tap("Buffs");
        Play.Tap("공격력/Watch");
        Assert.Equal((false, true), (IsLive("공격력/Watch"), IsLive("골드/Watch")));

        Play.Restart();
        Play.Skip(1700);
        Assert.Equal(1.5f, Clock.TimeScale);
        Assert.Equal(own + .3, AttackBonus, 6);
        Play.Open("Buffs");
        Assert.Matches(@"01:\d\d", SteppedGame.Words);

        Play.Skip(100);
        Assert.Equal((1f, true), (Clock.TimeScale, IsLive("공격력/Watch")));
        Assert.Equal(own, AttackBonus, 6);
    }

    [Fact]
    public void A_free_grant_needs_no_advert_once_and_removing_adverts_switches_all_on_for_good()
    {
        Play.Set("기록/마스크", 0x11000000u);
        Play.Tap("Speed");
        Play.Tap("Speed");
        Play.Tap("Speed");
        Assert.Matches(@"\b1:[23]\d:\d\d\b", SteppedGame.Words);
        Play.Tap("Buffs");
        Play.Tap("골드/Watch");
        Assert.Equal((1.5f, true, false), (Clock.TimeScale, Buffs.Instance!.골드, Buffs.Instance.생명력));
        WatchAds speed = MainScreen.Instance!.Control("Speed").Get<WatchAds>()!;
        Assert.Equal((false, true), (speed.IsFree, speed.icon!.Object.Active));

        Play.Set("기록/마스크", 2u);
        Play.Skip(2000);
        Assert.Equal((1.5f, true, true), (Clock.TimeScale, Buffs.Instance.골드, Buffs.Instance.생명력));
        Assert.False(IsLive("Watch") || speed.icon.Object.Active);
        Assert.Equal("1.5배속", MainScreen.Instance.Caption("Speed").Text);

        double buffed = AttackBonus;
        Buffs.Instance.Enabled = false;
        Assert.Equal(buffed - .3, AttackBonus, 6);
        Buffs.Instance.Enabled = true;
        Assert.Equal(buffed, AttackBonus, 6);
    }

    [Fact]
    public void The_fights_numbers_and_bubbles_keep_off_the_marks_of_what_is_on()
    {
        SceneObject attack = MainScreen.Instance!.Control("Buffs").Find("Line/Picture/Marks/공격력")!;
        Assert.False(IsCovered(attack));

        Play.Tap("Buffs");
        Play.Tap("공격력/Watch");
        Doors.ClosePopups();
        SteppedGame.Pass(30);
        Assert.True(IsCovered(attack));
        Assert.True(MainScreen.Uncovered().X > Middle(attack).X);
    }

    [Fact]
    public void The_operators_banner_shows_until_its_end()
    {
        DictionaryObject bonuses = new() { ["골드"] = .5, ["경험치"] = 1L };
        Play.Set("운영자_버프", new DictionaryObject { ["상태"] = 1L, ["종료"] = Web.Timer.Epoch + 90000, ["버프"] = bonuses });
        Play.Open("Buffs");
        SceneObject banner = Doors.Get<AdsBuffPopup>("Buffs").adminBuff;
        Assert.Matches("1일 골드 획득<color=#FFFFFF>.50 ?%</color>, 경험치 획득<color=#FFFFFF>.100 ?%", SteppedGame.Words);
        ScreenCheck.AssertSound(Doors.ScreenOf("Buffs")!);
        Play.Skip(90000);
        Assert.False(banner.Active);
    }

    private static bool IsCovered(SceneObject mark)
    {
        List<Rect> covers = [];
        MainScreen.ListCovers(covers);
        return covers.Exists(cover => cover.Contains(Middle(mark)));
    }

    private static Vector2 Middle(SceneObject mark)
    {
        var corners = new Vector3[4];
        mark.Rect!.WorldCorners(corners);
        Vector3 middle = (corners[0] + corners[2]) / 2;
        return new(middle.X, middle.Y);
    }
}
