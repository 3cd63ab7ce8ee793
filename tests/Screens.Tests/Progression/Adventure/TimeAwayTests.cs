using System.Globalization;
using System.Numerics;
using Brix;
using Brix.UI;

namespace Game.Tests.Screens.Progression.Adventure;

public sealed class TimeAwayTests : AdventureTest
{
    [Fact]
    public void Time_away_is_paid_once_up_to_its_limit_and_an_advert_adds_to_it_every_hour()
    {
        Engine.Screen.Resize(1280, 720);
        Play.PaysTimeAway = true;
        Play.Set("골드", 0L);
        Play.Restart(() => Play.Server.Clock.Pass(10 * 3600));
        Play.Set("오프라인/광고보기", 2L);
        SteppedGame.Until(() => IsLive("Offline/Collect"), "the popup");
        SteppedGame.Pass(30);
        Assert.Contains("08:00:00", SteppedGame.Words);
        Assert.Contains("골드", Cells("Offline"));

        float foot = Foot();
        long stones = Stones();
        Play.Tap("Offline/Watch");
        SteppedGame.Pass(2);
        Assert.Equal(foot, Foot(), 1f);
        Assert.Equal(stones * 9 / 8, Stones());
        Assert.False(IsLive("Offline/Watch"));
        Assert.Equal("한 시간에 한 번 더 받을 수 있어요.", Excuse("Offline/Watch"));
        Play.PaysTimeAway = Engine.Scenes.FindAny<SleepWatch>()!.Enabled = false;
        Play.Skip(3600);
        Play.Tap("Offline/Watch");
        SteppedGame.Pass(2);
        Assert.Equal(foot, Foot(), 1f);
        Play.Skip(3600);
        Assert.Equal("오늘은 이미 받았어요. 내일 또 만나요.", Excuse("Offline/Watch"));
        Play.Skip(24 * 3600);
        Assert.True(IsLive("Offline/Watch"));
        Play.PaysTimeAway = true;
        Assert.Equal("0", Gold());
        Play.Tap("Offline/Collect");
        SteppedGame.Pass(120);
        Assert.NotEqual("0", Gold());

        ApiGateway.Instance!.SendObject("LetterboxRefresh");
        Play.Restart(() => Play.Server.Clock.Pass(60));
        SteppedGame.Pass(30);
        Assert.False(Doors.IsOpen("Offline"));

        static string Gold() =>
            Engine.Scenes.Find("/TopBar")!.GetAllBelow<CountUp>().First().Object.Get<Engine.Label>()!.Text;

        static long Stones() => long.Parse(
            Doors.ScreenOf("Offline")!.GetAllBelow<Item>().Single(cell => cell.Object.Name == "장비_강화석").text!.Text,
            NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

        static float Foot()
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            SteppedGame.Live("Offline/Collect")!.Object.Rect!.WorldCorners(corners);
            return corners[0].Y;
        }
    }

    [Fact]
    public void A_lost_connection_is_paid_when_it_is_back_and_no_advert_is_offered_without_a_bonus()
    {
        Play.Set("오프라인/광고보기", 0L);
        Play.Set("NetworkError", Web.Timer.Epoch - 600);
        ApiGateway.Instance!.onNetworkRecovery.Raise("");
        SteppedGame.Until(() => IsLive("Offline/Collect"), "the popup");
        SteppedGame.Pass(2);
        Assert.Contains("00:10:00", SteppedGame.Words);
        Assert.Equal((0, false), (Player.User.Dictionary("오프라인").Long("시간"), IsLive("Offline/Watch")));
    }

    [Fact]
    public void The_computer_s_next_sleep_adds_to_what_a_busy_player_has_not_seen()
    {
        Engine.Scenes.Find("/Application")!.Get<SleepWatch>()!.Enabled = true;
        Play.Open("Mailbox");
        foreach (int sleep in (int[])[3600, 1800])
        {
            Play.Skip(sleep);
            SteppedGame.Pass(2);
            Assert.False(Doors.IsOpen("Offline"));
        }
        Doors.Close("Mailbox");
        SteppedGame.Until(() => IsLive("Offline/Collect"), "the popup");
        SteppedGame.Pass(2);
        Assert.Contains("01:30:0", SteppedGame.Words);

        // Both were paid with it.
        Play.Tap("Offline/Collect");
        SteppedGame.Pass(300);
        Assert.False(Doors.IsOpen("Offline"));
    }

    [Fact]
    public void A_sleep_in_the_midst_of_a_frame_pays_whatever_the_game_calls_right_after_it()
    {
        Engine.Scenes.Find("/Application")!.Get<SleepWatch>()!.Enabled = true;
        Action<float> sleep = _ => Play.Server.Clock.Pass(3600);
        sleep += _ => ApiGateway.Instance!.EnqueueObject("LetterboxRefresh");
        Engine.SceneLoop.Current.FrameHook += sleep;
        SteppedGame.Pass(1);
        Engine.SceneLoop.Current.FrameHook -= sleep;
        SteppedGame.Pass(2);
        Assert.InRange(OfflineReward.Away.Long("시간"), 3600, 3660);
        Assert.Equal("", Play.Differences());
    }

    [Fact]
    public void No_night_is_lost_to_a_player_who_touches_nothing_between_two()
    {
        const long longest = 8 * 3600;
        List<long> paid = [];
        Play.PaysTimeAway = Engine.Scenes.Find("/Application")!.Get<SleepWatch>()!.Enabled = true;
        ApiGateway.Instance!.BindMethodResult("OfflineRewards", result => paid.Add((long)result.Return!));
        Play.Open("Mailbox");
        foreach (int night in (int[])[15, 14])
        {
            Play.Skip(night * 3600);
            SteppedGame.Pass(2);
        }
        Assert.InRange(Assert.Single(paid), 15 * 3600, 15 * 3600 + 60);
        Assert.InRange(OfflineReward.Away.Long("시간"), 14 * 3600, 14 * 3600 + 60);

        // Nor to one who then closes the game for a third.
        Play.Restart(() => Play.Server.Clock.Pass(longest));
        Assert.InRange(OfflineReward.Away.Long("시간"), longest, longest + 60);
        Assert.Equal("", Play.Differences());
    }
}
