/*
 * Tests how calls to the server are queued, sent again and answered when requests get lost, are
 * refused or have to wait. A test logs in, tells Transport with Expect what becomes of the next
 * requests, makes calls through Gateway and steps the game with Frame. Count makes the call that
 * most checks rest on, and Waves reads from the server's store how many of them took effect.
 * Confirm answers the dialog that a failure opens. Expect comes after Login, so that the script is
 * spent on the calls under test.
 */
using Brix;
using Engine;
using static Play.SteppedTransport;

namespace Game.Tests.Session;

public class WebServerTests : SessionTest
{
    /// <summary>
    /// Filled by the callbacks in the order they run. Tests compare the whole list, so an event too
    /// many fails as well as a missing one.
    /// </summary>
    private readonly List<string> events = [];

    /// <summary>However the request or its answer is lost, the player is asked, and every call counts once.</summary>
    [Theory]
    [InlineData("lost")]
    [InlineData("unanswered")]
    [InlineData("doubled")]
    [InlineData("nonsense")]
    [InlineData("empty")]
    [InlineData("offline")]
    public void Every_call_counts_once(string fault)
    {
        Login();
        Gateway.onNetworkError.Add(_ => events.Add("error"));
        Gateway.onNetworkRecovery.Add(_ => events.Add("recovery"));
        // Being offline is a state of the transport and not the fate of one request, so this case
        // leaves the script below empty.
        Transport.IsOnline = fault != "offline";
        Transport.Expect(fault switch
        {
            "lost" => [Lost],
            "unanswered" => [Unanswered],
            "doubled" => [Doubled],
            "nonsense" => [Says("<html>")],
            "empty" => [Says("")],
            _ => [],
        });
        // Two calls are made and only the first is listened to. Both have to be in the count of 2
        // at the end.
        Count(result => events.Add(result.IsSuccess ? "answer" : "no answer"));
        Count();
        Frame(2);
        // A request that arrives twice disturbs nobody: one answer, no question, and the second
        // arrival is not counted.
        if (fault == "doubled")
        {
            Assert.Equal(["answer"], events);
        }
        else
        {
            // The caller hears of the failure before the error event. Until the player confirms,
            // the time scale stays 0.
            Assert.Equal(["no answer", "error"], events);
            Assert.Contains("다시 시도", DialogText);
            Assert.Equal(0, Clock.TimeScale);
            Transport.IsOnline = true;
            Confirm();
            // The same callback runs a second time, now with success, so a caller must be ready
            // for both results.
            Assert.Equal(["no answer", "error", "answer", "recovery"], events);
            Assert.Equal(1, Clock.TimeScale);
        }
        Frame(4);
        // In the unanswered case the server had already counted the first call; its repetition
        // must not make this 3.
        Assert.Equal(2, Waves);
    }

    [Fact]
    public void While_nobody_is_there_to_confirm_it_is_sent_again_each_minute()
    {
        Login();
        Transport.Expect(Lost, Lost);
        Count();
        Frame(2);
        Assert.Equal(0, Clock.TimeScale);
        // Two losses mean two waits of a minute, 120 seconds, so 130 are enough for the second
        // repetition to come through.
        Until(() => Clock.TimeScale == 1, 130);
        Frame(4);
        Assert.Equal(1, Waves);

        // Takes each Frame as a sixtieth of a second, so 130 seconds are about 7800 frames at
        // most.
        void Until(Func<bool> reached, double seconds)
        {
            for (double passed = 0; passed < seconds && !reached(); passed += 1 / 60d) Frame();
            Assert.True(reached());
        }
    }

    [Fact]
    public void The_busy_sign_of_a_waiting_request_leaves_the_question_free()
    {
        Login();
        // In order: the first call is lost, its repetition succeeds, and GetUser, which waited
        // behind it, is held until Deliver.
        Transport.Expect(Lost, Fine, Transport.Held);
        Count();
        Gateway.SendToWeb("GetUser", "[]", showLoding: true, null);
        Frame(2);
        // GetUser asked for the busy sign, but the question is open and must stay free to be
        // tapped.
        Assert.False(LoadingIcon.Instance!.Object.Active);
        Confirm();
        Assert.True(LoadingIcon.Instance.Object.Active);
        Transport.Deliver();
        Frame(2);
        Assert.False(LoadingIcon.Instance.Object.Active);
    }

    [Fact]
    public void A_resend_that_fails_keeps_the_battle_still_and_recovers_once()
    {
        Login();
        Gateway.onNetworkError.Add(_ =>
        {
            events.Add("error");
            // Only the first error queues the urgent request; without the condition every further
            // loss would queue another.
            if (events.Count == 1) Gateway.WebServer!.UrgentSend("NetworkError", null, null);
        });
        Gateway.onNetworkRecovery.Add(_ => events.Add("recovery"));
        // The losses fall on the first call and then twice on the urgent one, which goes before it
        // from then on. The third confirmation brings both through.
        Transport.Expect(Lost, Lost, Lost);
        Count();
        Frame(2);
        Confirm();
        Confirm();
        Assert.Equal(["error", "error", "error"], events);
        Assert.True(Brix.IdleGame.Timer.Stop);
        Confirm();
        // Three errors in a row end in a single recovery, and the battle's timer stands still
        // until then.
        Assert.Equal(["error", "error", "error", "recovery"], events);
        Assert.Equal(["Methods", "NetworkError", "NetworkError", "NetworkError", "Methods"], Transport.Methods);
    }

    [Fact]
    public void One_request_is_under_way_and_an_urgent_one_goes_before_those_that_wait()
    {
        Login();
        Transport.Expect(Transport.Held);
        foreach (string name in (string[])["GetUser", "Challengers"])
            Gateway.SendToWeb(name, "{}", false, _ => events.Add(name));
        // Queued last but answered second: it passes Challengers, which waits, but not GetUser,
        // which has left.
        Gateway.WebServer!.UrgentSend("NetworkError", null, _ => events.Add("urgent"));
        Frame(3);
        Assert.Single(Transport.Sent);
        Transport.Deliver();
        Frame(6);
        Assert.Equal(["GetUser", "urgent", "Challengers"], events);
    }

    /// <summary>
    /// After a pause of the server the newest calls must not be long in coming. A request that left may be known there.
    /// </summary>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 4)]
    public void Calls_that_wait_leave_together_but_none_joins_a_request_that_left(bool isUnanswered, int requests)
    {
        Login();
        Transport.Expect(isUnanswered ? Unanswered : Transport.Held);
        Count();
        Frame(2);
        for (int i = 0; i < 3; i++) Count();
        Count(result => events.Add("answer"));
        Count();
        if (isUnanswered) Confirm();
        else Transport.Deliver();
        Frame(6);
        Assert.Equal(requests, Transport.Sent.Count);
        Assert.Equal(["answer"], events);
        // One call, then three, then the one with a callback, then one more: 6, however they were
        // bundled.
        Assert.Equal(6, Waves);
    }

    /// <summary>
    /// The last row shows that the refusal must be worded as expected: the lower-case text only
    /// gets the usual question to try again.
    /// </summary>
    [Theory]
    [InlineData("다른 기기에서 접속함", "다른 기기", true)]
    [InlineData("Epoch Error!! 12", "시간", true)]
    [InlineData("epoch error!!", "다시 시도", false)]
    public void Some_refusals_end_the_play(string error, string text, bool ends)
    {
        Login();
        Transport.Expect(Refuses(error));
        Count();
        Count();
        Frame(2);
        Assert.Contains(text, DialogText);
        Assert.Equal(ends ? DialogFlag.Quit : DialogFlag.Confirm, DialogWindow.Instance!.Flag);
        Frame(30);
        // The second call must not leave while the dialog is open. Half a minute of repetition is
        // far off, as 30 frames are only half a second.
        Assert.Single(Transport.Sent);
    }

    [Fact]
    public void A_full_disk_is_called_by_its_name()
    {
        Login();
        Transport.DataFolder = "/home/player/saves";
        // The refusal is the server's NotSaved wording with the database's message after it. The
        // player is shown the folder instead, so that he knows where room is needed.
        Transport.Expect(Refuses(Brix.Server.HostWords.NotSaved + "database or disk is full"));
        Count();
        Frame(2);
        Assert.Contains("저장할 수 없어요", DialogText);
        Assert.Contains("/home/player/saves", DialogText);
        Confirm();
        Assert.Equal(1, Waves);
    }

    [Fact]
    public void Another_device_takes_the_account_over()
    {
        Login();
        // The second device carries the same identifier, so its login finds the same account, and
        // the first device's next call is refused.
        Device other = Server.NewDevice(Account.DeviceUniqueIdentifier);
        other.Login();
        Assert.Equal(Account.User, other.ID);
        Count();
        Frame(2);
        Assert.Contains("다른 기기", DialogText);
    }

    [Fact]
    public void Corrections_reach_documents_and_screens()
    {
        Login();
        List<string> heard = [];
        // Kept in a variable because Remove needs the same delegate that Add was given.
        Action<object?> name = value => heard.Add((string)value!);
        DataUpdateEvent.Add(name, "User", "Nickname");
        // The correction for the name must leave the rest of the document as it was.
        long level = User.Long("LV");
        // SendToWeb takes finished JSON, hence the inner quotes; SendObject further down takes the
        // bare value.
        Gateway.SendToWeb("Nickname", "\"달토끼야\"", true, null);
        Frame(2);
        DataUpdateEvent.Remove(name, "User", "Nickname");
        Assert.Equal(["달토끼야"], heard);
        Assert.Equal("달토끼야", User.String("Nickname", ""));
        Assert.Equal(level, User.Long("LV"));

        Gateway.SendObject("Coupon", "첫등불");
        Frame(2);
        Assert.Contains("쿠폰.첫등불", Data.Root.Dictionary("Letterbox", true).Keys);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_correction_is_repeated_only_after_a_call_that_it_overtook(bool overtakes)
    {
        Login();
        List<bool> repeated = [];
        Gateway.SendObject("Coupon", "첫등불");
        // With two frames the coupon's answer is in before the next call is made. Without them
        // that call is made first, and its answer has to carry the letterbox again.
        if (!overtakes) Frame(2);
        for (int preset = 1; preset <= 2; preset++)
        {
            Gateway.SendObject("SetStageSkillPreset", preset,
                webResult: answer => repeated.Add(((DictionaryObject)answer.data!).ContainsKey("Letterbox")));
            Frame(4);
        }
        // Only the first answer after an overtaken correction repeats it; the second call already
        // knows it.
        Assert.Equal([overtakes, false], repeated);
    }

    [Fact]
    public void The_question_follows_into_the_next_scene()
    {
        Login();
        Transport.Expect(Lost);
        Count();
        Frame(2);
        // Loads the next scene in place of the old one while the question is open; the new scene's
        // dialog must show it and still be able to send the call again.
        Engine.Scenes.LoadAlone("Next", SceneServices.Compose);
        Frame(2);
        Assert.Contains("다시 시도", DialogText);
        Confirm();
        Assert.Equal(1, Waves);
    }

    /// <summary>The waves that the server has counted; a new player stands before the first.</summary>
    private long Waves => Stored.Dictionary("플레이", true).Long("단계") + 1;

    /// <summary>
    /// Sends one Battle call, which raises Waves by one if the server takes it. The answer may be
    /// left out.
    /// </summary>
    private void Count(Action<Web.Result>? answer = null) => Gateway.SendObject("Battle", webResult: answer);

    /// <summary>
    /// Looks the dialog up anew each time, so it also works after a change of scene. The 40 frames
    /// let the repetition and its answer pass.
    /// </summary>
    private static void Confirm()
    {
        DialogWindow.Instance!.OnConfirm();
        Frame(40);
    }
}
