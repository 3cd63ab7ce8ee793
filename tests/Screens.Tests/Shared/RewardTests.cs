using System.Numerics;
using Brix;
using Engine;

namespace Game.Tests.Screens.Shared;

public class RewardTests : WidgetTest
{
    private static Reward Popup => Doors.Get<Reward>("Reward");

    /// <summary>Some items are set on the device alone.</summary>
    protected override bool EndsAgreed => false;

    [Fact]
    public void Only_what_was_gained_is_listed()
    {
        (string Before, string After, string Listed)[] cases =
        [
            ("""{"골드":5,"보석":9}""", """{"골드":12,"보석":2,"LV":3,"재료":4}""", "골드 7, 재료 4"),
            ("""{"보석":9}""", """{"보석":2}""", ""),
            ("{}", """{"골드":1,"미션":{"포인트":20},"매치3":{"드릴":2}}""", "골드 1, 드릴 2"),
            ("""{"인벤토리":{"방패":[[2],null,[null,1]]}}""", """{"인벤토리":{"방패":[[5,0],[7,0],[3,2],[1,0]],"없음":[[1]]}}""",
                "01000000 3, 01000003 1"),
            ("""{"동료정보":{"B":[null,null,50]}}""", """{"동료정보":{"B":[1,0,20],"C":[0]}}""",
                "Icon/CharacterB -30, Icon/CharacterC 1"),
        ];
        Assert.Equal(cases.Select(c => c.Listed), cases.Select(c => Listed(Parse(c.Before), Parse(c.After))));
        Assert.Equal("Icon/HelmetB 1", Listed(new() { ["Helmet"] = 5u }, new() { ["Helmet"] = 7u, ["마스크"] = 2u }));

        static string Listed(DictionaryObject before, DictionaryObject after)
        {
            var result = new Reward.Result("", "", before, after);
            Assert.Equal(result.Rows.Any(), result.CheckItem);
            return string.Join(", ", result.Rows.Select(gain => $"{gain.Name} {gain.Text ?? gain.Count.ToString()}"));
        }
    }

    [Fact]
    public void Results_wait_their_turn_and_keep_the_amounts_of_their_own_moment()
    {
        List<string> closed = [];
        Popup.onClose.Add(closed.Add);
        foreach (string goods in (string[])["""["보석",7,"00000001",2]""", """["00000001",3]""", """["00000001",4]"""])
        {
            const string id = "선물";
            Play.AddLetter(id, new() { ["보상"] = List(goods) });
            Press.Send("LetterboxOpen", new ListObject { id });
        }
        foreach (string shown in (string[])["7 | 2 | 3등급", "3 | 3등급", "4 | 3등급"])
        {
            GamePlay.Pass(30);
            Assert.Equal($"우편 선물 | {shown} | 확인", Read(Popup.Object));
            Play.Tap("Reward/Confirm");
        }
        GamePlay.Pass(30);
        Assert.Equal((false, false, 3), (Doors.IsOpen("Reward"), Popup.Busy, closed.Count));
    }

    [Fact]
    public void One_or_two_known_goods_need_no_window()
    {
        foreach ((string goods, string told, bool opens) in (ReadOnlySpan<(string, string, bool)>)
        [
            ("[\"보석\",7]", "", false),
            ("[\"골드\",3,\"재료\",5]", "재료 +5", false),
            ("[\"골드\",1,\"보석\",2,\"재료\",3]", "재료", true),
        ])
        {
            const string id = "선물";
            Play.AddLetter(id, new() { ["보상"] = List(goods) });
            Press.Send("LetterboxOpen", new ListObject { id });
            GamePlay.Pass(20);
            Assert.Equal(opens, Doors.IsOpen("Reward"));
            Assert.Contains(told, GamePlay.Words);
        }
    }

    [Fact]
    public void A_collector_sums_up_its_own_rules_also_for_an_item_that_was_never_owned()
    {
        Play.Set("인벤토리/무기", List("[[16,0]]"));
        for (int i = 0; i < 3; i++) Press.Enqueue("ItemSynthesis", new ListObject { "00000000", 1L });
        SynthesisResult.ShowAndClearAll("Roulette");
        Assert.False(Doors.IsOpen("Reward"));

        SynthesisResult.ShowAndClearAll("ItemSynthesis");
        Assert.Equal("합성 결과 | 3 | 3등급 | 확인", Read(Popup.Object));
        Play.Tap("Reward/Confirm");
        SynthesisResult.ShowAndClearAll("ItemSynthesis");
        GamePlay.Pass(30);
        Assert.False(Popup.Busy);
    }

    [Fact]
    public void A_sum_leaves_out_what_was_won_or_spent_between_its_calls()
    {
        DictionaryObject origin = Parse("""{"골드":100,"보석":50,"인벤토리":{"무기":[[5,0]]}}"""),
            result = Parse("""{"골드":110,"보석":52,"인벤토리":{"무기":[[8,0]]}}""");
        Gains.LeaveOutOthers(origin, result, Parse("""{"골드":500,"보석":2,"인벤토리":{"무기":[[20,0]]}}"""));
        Assert.Equal(
            [new("골드", (NumberUnit)30), new("보석", (NumberUnit)3), new("00000000", (NumberUnit)7)],
            Gains.Between(origin, Parse("""{"골드":520,"보석":3,"인벤토리":{"무기":[[24,0]]}}""")));
    }

    [Fact]
    public void A_stages_reward_makes_way_for_the_next_and_goes_by_itself()
    {
        Reward banner = MainScreen.Instance!.UnderChip.GetBelow<Reward>(inactive: true)!;
        banner.Show(new Reward.Result("하나", "Gameclear", [], Parse("""{"골드":1}""")));
        banner.Show(new Reward.Result("둘", "Gameclear", [], Parse("""{"골드":2}""")));
        GamePlay.Pass(100);
        // A scene gives it all its time again.
        HideCanvas.Instance!.Hide();
        GamePlay.Pass(300);
        HideCanvas.Instance.Show();
        GamePlay.Pass(170);
        Assert.Equal("둘 | 첫 클리어 | 2", Read(banner.Object));
        GamePlay.Pass(20);
        Assert.False(banner.Object.Active || banner.Busy);
    }

    [Fact]
    public void A_quests_many_rewards_stand_between_the_side_buttons()
    {
        Reward banner = MainScreen.Instance!.UnderChip.GetBelow<Reward>(inactive: true)!;
        banner.Show(new Reward.Result("", "Gameclear", [], Parse("""
            {"골드":3415161,"경험치":2854661,"보석":28,"재료":1400000,"장비_강화석":1050000,"스킬_강화석":26,"소환석":6,"동료경험치":20}
            """)));
        GamePlay.Pass(30);
        Assert.Equal(8, banner.Object.GetAllBelow<Item>().Count());
        Assert.InRange(Edges(banner.Object).Left, Edges(MainScreen.Instance.Control("Speed")).Right, 1080);
        Assert.InRange(Edges(banner.Object).Right, 0, Edges(MainScreen.Instance.Control("Missions")).Left);

        static (float Left, float Right) Edges(SceneObject part)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            part.Rect!.WorldCorners(corners);
            return (corners[0].X, corners[2].X);
        }
    }
}
