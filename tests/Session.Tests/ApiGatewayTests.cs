/*
 * Checks the gateway that runs a rule on the player's data at once and brings the same calls to
 * the server later, in batches. Each test logs in, calls a rule by name and steps frames; User is
 * then the data on the device, Stored the data on the server, and Transport.Sent what went out
 * between them. EnqueueObject leaves a call waiting in the queue, while the Send methods also send
 * off what is waiting.
 */
using Brix;
using Brix.Server;

namespace Game.Tests.Session;

public class ApiGatewayTests : SessionTest
{
    private const string Preset = "SetStageSkillPreset", PresetKey = "스테이지_스킬프리셋";

    [Fact]
    public void Calls_run_at_once_and_leave_as_one_batch()
    {
        Login();
        List<string> heard = [];
        Action<object?> letters = value => heard.Add("letters " + Json.Serialize(value)),
            user = value => heard.Add("user " + Json.Serialize(value));
        Action<MethodResult> bound = result =>
            heard.Add("bound " + Json.Serialize(result.Origin.Dictionary("User", true)));
        DataUpdateEvent.Add(letters, "Letterbox");
        DataUpdateEvent.Add(user, "User");
        Gateway.onResult.Add(result => heard.Add("result " + result.method));
        Gateway.BindMethodResult(Preset, bound);
        Gateway.BindMethodResult(Preset, bound);
        // Bound twice and unbound once, so one binding is left and "bound" is heard a single time
        // below.
        Gateway.UnbindMethodResult(Preset, bound);

        Gateway.EnqueueObject(Preset, 7, _ => heard.Add("caller"));
        // The order is fixed: the caller first, then onResult, the data listeners and last the
        // bound ones. The bound listener sees 0 where the user listener sees 7, because Origin
        // holds the data from before the call.
        Assert.Equal(
            [
                "caller", $"result {Preset}", "letters {}",
                $$"""user {"{{PresetKey}}":7}""", $$"""bound {"{{PresetKey}}":0}""",
            ], heard);
        // The call passed an int; the data holds whole numbers as long, as it would after a trip
        // through JSON.
        Assert.IsType<long>(User[PresetKey]);
        Frame(2);
        Assert.Empty(Transport.Sent);

        Gateway.SendJson(Preset, "3");
        Frame(2);
        // The 7 that was waiting and this 3 leave together, and the server ends with the later
        // value.
        Assert.Single(Transport.Sent);
        Assert.Equal(3, Stored.Long(PresetKey));
        DataUpdateEvent.Remove(letters, "Letterbox");
        DataUpdateEvent.Remove(user, "User");
    }

    [Fact]
    public void A_screen_that_fails_as_it_hears_of_a_change_keeps_it_neither_from_others_nor_from_the_server()
    {
        Login();
        Action<object?> broken = _ => throw new InvalidOperationException("A broken screen.");
        DataUpdateEvent.Add(broken, "User", PresetKey);
        int heard = 0;
        Gateway.BindMethodResult(Preset, _ => heard++);
        Gateway.SendObject(Preset, 5);
        DataUpdateEvent.Remove(broken, "User", PresetKey);
        Frame(2);
        // The bound listener was heard and the server has the 5, although the listener of the data
        // threw in between.
        Assert.Equal((1, 5), (heard, Stored.Long(PresetKey)));
        Assert.Contains("A broken screen.", Assert.Single(TakeLog()));
    }

    /// <summary>A breakdown costs him no more than that.</summary>
    [Fact]
    public void What_a_player_presses_reaches_the_server_within_two_seconds_however_long_he_goes_on()
    {
        Login();
        for (int press = 1; press <= 40; press++)
        {
            Press.Enqueue(Preset, press);
            Frame(6);
            // The server may lag by 20 presses of 6 frames, which is 120 frames or two seconds at
            // 60 a second. At press 30, for example, it must hold at least 10.
            Assert.InRange(Stored.Long(PresetKey), press - 20, press);
        }
        // The 40 presses must be gathered into a few batches, yet not be held back until he stops.
        Assert.InRange(Transport.Sent.Count, 4, 9);
        // No further press comes, so the last ones have to leave by the passing of time alone.
        Frame(70);
        Assert.Equal(40, Stored.Long(PresetKey));
    }

    [Fact]
    public void A_refused_or_unknown_rule_leaves_nothing_behind()
    {
        Login();
        string before = Json.Serialize(User);
        Gateway.onResult.Add(_ => Assert.Fail("There is no result."));
        Assert.Throws<Hack>(() => Gateway.SendObject("SkillLevelUp", "없는 스킬"));
        Assert.Throws<KeyNotFoundException>(() => Gateway.SendObject("없는 규칙"));
        // The queue must be empty after both failures, so there is nothing to send and the
        // callback is never called.
        Gateway.SendQueue(_ => Assert.Fail("Nothing is sent."));
        Frame(2);
        Assert.Equal(before, Json.Serialize(User));
        Assert.Empty(Transport.Sent);
    }

    [Fact]
    public void The_call_that_fills_the_queue_goes_at_once_and_its_caller_is_answered_all_the_same()
    {
        Login();
        // Queues one call less than the limit, so that the SendObject below is the one that fills
        // the queue.
        for (int i = 1; i < Gateway.maxQueue; i++) Gateway.EnqueueObject(Preset, i);
        Frame(2);
        Assert.Empty(Transport.Sent);

        int answers = 0;
        Gateway.SendObject(Preset, 300, webResult: result => answers += result.IsSuccess ? 1 : 0);
        Frame(2);
        Assert.Equal(1, answers);
        Assert.Single(Transport.Sent);
        Assert.Equal(300, Stored.Long(PresetKey));
    }

    [Fact]
    public void A_listener_may_send_before_the_caller_does_and_both_are_answered()
    {
        Login();
        List<string> answers = [];
        // This runs inside SendObject, before the caller's own send, and so takes the caller's
        // call along. Both callbacks must still be answered, by the one batch.
        Gateway.BindMethodResult(Preset, _ => Gateway.SendQueue(_ => answers.Add("listener")));
        Gateway.SendObject(Preset, 1, webResult: _ => answers.Add("caller"));
        Frame(2);
        Assert.Equal(["caller", "listener"], answers);
        Assert.Single(Transport.Sent);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_closing_window_sends_what_is_left_and_counts_as_a_pause_of_the_game_but_not_of_the_title(
        bool isPlaying)
    {
        Login();
        if (isPlaying) new Engine.SceneObject("Field").Add<Brix.Q5.Field>();
        Gateway.EnqueueObject(Preset, 4);
        // Loses the message sent next, so that closing has to bring the waiting 4 across after a
        // failed send.
        Transport.Expect(SteppedTransport.Lost);
        Gateway.SendToWeb("NetworkError", null, false, null);
        Frame(2);
        // Moves the server's clock on, so that a PauseTime equal to its present time can only have
        // been set at closing.
        Server.Clock.Pass(60);

        Engine.SceneLoop.Current.Quit();
        Assert.Equal(4, Stored.Long(PresetKey));
        Assert.Equal(isPlaying ? Server.Clock.Now.ToUnixTimeSeconds() : 0, Stored.Long("PauseTime"));
        TakeLog();
    }
}
