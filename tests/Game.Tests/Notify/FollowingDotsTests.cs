using Brix;
using Brix.Server;
using Game.Tests.World;

namespace Game.Tests.Notify;

/// <summary>Dots tell the truth: each leads to a live control, and goes out when all that it offers is done.</summary>
public sealed class FollowingDotsTests
{
    private static readonly string[] inFights = ["Field/Quest", "Field/Dungeon", "Field/Arena", "Char/Promotion"];

    private static readonly Dictionary<string, Action<GamePlay>> states = new()
    {
        ["new"] = _ => { },
        ["tester"] = _ => { },
        ["after ten minutes"] = play => Give(play, """
            {"LV": 7, "경험치": 900, "골드": 4000, "보석": 400, "장비_강화석": 60, "스킬_강화석": 30, "동료경험치": 300, "재료": 25,
             "스테이지/오픈": "0000000F", "인벤토리/무기": [[7, 1], [1, 0]], "미션/일일/장비_소환": [-1, 0], "기록/클리어/Stage": 60}
            """),
        ["in the evening, without adverts"] = play =>
        {
            Give(play, """
                {"LV": 30, "기록/마스크": "$0x:00000002", "스테이지/오픈": "00000105", "보물상자_경험치": 100000,
                 "인벤토리/유물": [[2, 0]], "영지/농장": {"LV": 1, "소요시간": 1}, "재료": 60}
                """);
            play.AddLetter("gift", new() { ["타이틀"] = "쿠폰", ["설명"] = "쿠폰", ["보상"] = new ListObject { "보석", 10L } });
        },
    };

    public static TheoryData<string> States => [.. states.Keys];

    [Theory]
    [MemberData(nameof(States))]
    public void Every_lit_dot_leads_to_its_control_and_goes_out(string state)
    {
        using var play = new GamePlay(state == "tester" ? Who.Tester : Who.New);
        if (state != "new") play.Set("매치3/이동횟수", 0L);
        states[state](play);
        Hand.GoHome();

        // What one dot pays may light the next.
        int followed = 0;
        while (Hand.Lit.FirstOrDefault(path => DotTrail.IsFollowed(path) && !inFights.Contains(path)) is { } path)
        {
            Assert.True(++followed < 200, $"The dots don't end: {path}");
            DotTrail.Follow(path);
        }
        FollowPasses();

        Assert.True(followed >= 3);
        Assert.DoesNotContain(Hand.Lit, path => path is "Char/Codex/All" or "Menu/Letter");
        Assert.Equal("", play.Differences());
        Assert.Empty(play.Troubles);
    }

    [Theory]
    [InlineData("pass_chapter")]
    [InlineData("pass_level")]
    [InlineData("pass_time")]
    public void A_bought_pass_lights_the_badge_again_for_its_golden_column(string product)
    {
        using var play = new GamePlay(Who.New, user => user.Dictionary("기록", true)["접속시간"] = 10 * 3600L);
        Give(play, """{"LV": 30, "스테이지/오픈": "00000105"}""");
        FollowPasses();
        Hand.GoHome();

        play.Set("결제기록/" + product, new ListObject { 1L, 0L });
        NotifyPass rule = MainScreen.Instance!.Control("Pass").Get<NotifyPass>()!;
        Assert.Equal(
            (true, product == "pass_chapter", product == "pass_level", product == "pass_time"),
            (rule.NotifyObj.Active, rule.IsChaptersPass, rule.IsLevelPass, rule.IsTimerPass));
        FollowPasses();
        Assert.Empty(play.Troubles);
    }

    [Fact]
    public void The_dots_of_the_chat_lead_to_each_request_and_whisper()
    {
        using var play = new GamePlay(Who.New);
        ChatGuest friend = new(play.Server, "별사탕"), stranger = new(play.Server, "주전자");
        Follow(() => friend.Send("FriendRequest"), "Chat/Friend", "Friends", "Accept");
        foreach (ChatGuest other in (ChatGuest[])[friend, stranger])
        {
            // The chat line leads to the conversation itself.
            other.Whisper("안녕");
            Hand.Wait(1);
            Assert.Contains("Chat/Whisper", Hand.Lit);
            Hand.Touch(SteppedGame.Live("Chat")!.Object);
            Hand.Wait(.75);
            Assert.DoesNotContain("Chat/Whisper", Hand.Lit);
            Hand.GoHome();
        }
        Assert.Empty(play.Troubles);

        static void Follow(Action news, string path, string tab, string press)
        {
            news();
            Hand.Wait(1);
            Assert.Contains(path, Hand.Lit);
            foreach (string name in (string[])["Chat", tab])
            {
                Assert.True(DotTrail.ShowsDot(SteppedGame.Live(name)!), $"No dot on {name}.");
                Hand.Touch(SteppedGame.Live(name)!.Object);
                Hand.Wait(.75);
            }
            Assert.True(SteppedGame.Live(press) is not null, $"{press} is not live. {SteppedGame.Words}");
            Hand.Touch(SteppedGame.Live(press)!.Object);
            Hand.Wait(.75);
            Assert.DoesNotContain(path, Hand.Lit);
            Assert.False(DotTrail.ShowsDot(SteppedGame.Live(tab)!));
            Hand.GoHome();
        }
    }

    [Fact]
    public void Dots_of_fights_go_out_with_the_last_ticket_and_the_last_promotion()
    {
        using var trip = new Expedition(prepare: user =>
        {
            Expedition.OnEarlyStage(user);
            user["LV"] = 30L;
            user["승급진행"] = 1L;
        });
        // Here the arena's own screen answers.
        Expedition.Battle.onArenaShowdown.ClearAdded();
        Hand.GoHome();
        Give(trip.Play, """{"퀘스트스크롤A": 1, "던전열쇠A": 1, "입장권": 1}""");
        foreach (string path in inFights)
        {
            Assert.Contains(path, Hand.Lit);
            DotTrail.Follow(path, Win);
        }
        Assert.Empty(trip.Play.Troubles);

        static void Win()
        {
            Hand.Wait(2);
            Expedition.Until(() =>
            {
                if (Expedition.Field.FieldMap == BlackboardNet.Map.Stage)
                    return Expedition.Now == StageFlow.Phase.Fight;
                if (Expedition.Now == StageFlow.Phase.Fight) Expedition.Kill(Expedition.Field.Monsters);
                Doors.ClosePopups();
                return false;
            }, "the stage");
            // A duel's result comes with the arena's page, or once he has a moment.
            SteppedGame.Glance();
            Hand.Wait(3);
            if (SteppedGame.Live("DuelResult/Confirm") is not { } confirm) return;
            Hand.Touch(confirm.Object);
            Hand.Wait(1);
        }
    }

    internal static void Give(GamePlay play, string values)
    {
        foreach ((string path, object? value) in (DictionaryObject)Json.ToJsonObject(values)!) play.Set(path, value!);
    }

    /// <summary>These three have one path, and a badge each on their tabs.</summary>
    private static void FollowPasses()
    {
        NotifyPass rule = MainScreen.Instance!.Control("Pass").Get<NotifyPass>()!;
        if (!rule.NotifyObj.Active) return;
        Hand.Touch(rule.Object);
        foreach ((string tab, bool owes) in (ReadOnlySpan<(string, bool)>)
            [("Chapter", rule.IsChaptersPass), ("Level", rule.IsLevelPass), ("Time", rule.IsTimerPass)])
        {
            Hand.Wait(.5);
            Assert.Equal(owes, DotTrail.ShowsDot(SteppedGame.Live("Pass/" + tab)!));
            if (!owes) continue;
            Hand.Touch(SteppedGame.Live("Pass/" + tab)!.Object);
            Hand.Touch(SteppedGame.Live("Pass/All")!.Object);
            Hand.Wait(.5);
            Hand.Settle();
        }
        Assert.False(rule.NotifyObj.Active);
    }
}
