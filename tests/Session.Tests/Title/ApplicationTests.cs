/*
 * Checks what the running game does around play: reporting connection errors, recording a stage,
 * ending an operator's buff, and handling pause and quit. The constructor logs in and adds the
 * field and the Q5Behaviour under test. Most tests then move the server's clock and the frames
 * separately, since the first drives real-time values and the second game time. Notifications are
 * compared with real time, so those tests switch the blackboard to the system clock.
 */
using Brix;
using Brix.Q5;
using Brix.Server;
using Engine;
using Game.Tests.Session;

namespace Game.Tests.Title;

public sealed class ApplicationTests : SessionTest
{
    private readonly Q5Behaviour application;
    private readonly List<bool> buffs = [];

    public ApplicationTests()
    {
        Login();
        BlackboardNet.Clock = Server.Clock;
        new SceneObject("Field").Add<Field>();
        application = new SceneObject("Application").Add<Q5Behaviour>(a => a.onAdminBuff.Bind(buffs.Add));
        Frame(2);
        // Drops what the start itself announced, so buffs holds only the changes a test causes.
        buffs.Clear();
    }

    [Fact]
    public void Only_the_first_of_several_errors_is_reported_and_a_recovery_ends_them()
    {
        // The second round shows that a recovery clears the error state: a new failure is reported
        // afresh.
        for (int round = 0; round < 2; round++)
        {
            // The first loss hits the preset request, the second the report that follows it.
            Transport.Expect(SteppedTransport.Lost, SteppedTransport.Lost);
            Gateway.SendObject("SetStageSkillPreset", round + 1);
            for (int i = 0; i < 2; i++)
            {
                Frame(20);
                Server.Clock.Pass(300);
                DialogWindow.Instance!.OnConfirm();
            }
            Frame(30);
            // The report goes first, so it is what the second error hits: sent twice, but queued once.
            Assert.Equal(2 * (round + 1), Transport.Methods.Count(method => method == "NetworkError"));
            Assert.Equal(round + 1, Stored.Long("스테이지_스킬프리셋"));
            // Two waits of 300 seconds add 600 per round, so the total is 600 and then 1200. The
            // client's copy and the server's must agree.
            Assert.All([User, Stored], user => Assert.Equal(600 * (round + 1), user.Dictionary("오프라인", true).Long("시간")));
        }
    }

    [Fact]
    public void The_record_holds_what_happened_on_a_stage()
    {
        Data.Root.Dictionary("Monsters", true);
        Field.Instance!.onCreated.Raise("00000000");
        Frame(60);
        application.RecordMonster("이슬방울_3", "-", 5);
        application.RecordMonster("이슬방울", "-", 6);
        application.RecordMonster("누구_1", "졸린버섯", 7);
        Server.Clock.Pass(90);
        string first = application.ClearPacket;
        Server.Clock.Pass(90);
        // Another 90 seconds have passed, yet the packet is unchanged: it is settled when first
        // read, so a later read can't alter the result.
        Assert.Equal(first, application.ClearPacket);
        var record = (DictionaryObject)Json.ToJsonObject(first)!;
        Assert.Equal((90, true, false), (record.Long("서버시간"), record.Bool("End"), record.Bool("정지됨")));
        // Sixty frames make one second of game time, although 90 seconds passed on the server's
        // clock.
        Assert.Equal(1, record.Double("게임시간"), .05);
        // The part from the underscore on is cut off, so "이슬방울_3" counts as "이슬방울". A second name
        // other than "-" replaces the first, as with "졸린버섯".
        Assert.Equal(["이슬방울", 5L, "이슬방울", 6L, "졸린버섯", 7L], record.List("몬스터", true));

        Field.Instance.onCreated.Raise("01000000");
        Frame(5);
        application.RecordMonster("이슬방울", "-", 6);
        // On this stage the packet has neither game time nor monsters, even though one was
        // recorded.
        Assert.DoesNotMatch("게임시간|몬스터", application.ClearPacket);
    }

    [Fact]
    public void An_operators_buff_runs_until_its_end()
    {
        Stored["운영자_버프"] = Json.ToJsonObject("""{"ID":"축제","종료":0,"상태":1}""");
        DictionaryObject buff = User.Dictionary("운영자_버프", true);
        buff["ID"] = "축제";
        buff["상태"] = 1L;
        buff["종료"] = Web.Timer.Epoch + 5;
        DataUpdateEvent.Notify("User", "운영자_버프");
        Frame(90);
        Assert.Equal([true], buffs);
        // The buff ends 5 seconds after the start, so 6 put it past its end; the 90 frames before
        // didn't move that clock.
        Server.Clock.Pass(6);
        Frame(90);
        Assert.Equal((false, 2), (buffs[^1], buff.Long("상태")));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_pause_is_told_to_the_server_and_announces_the_full_reward(bool push, int announced)
    {
        BlackboardNet.Clock = TimeProvider.System;
        Preferences.Set(PermissionRequest.PostNotifications, 1);
        Options.Push = push;
        SceneLoop.Current.Pause(true);
        // A repeated pause must change nothing: there is still one notice at most, and pause and
        // resume together send two requests.
        SceneLoop.Current.Pause(true);
        Frame(3);
        Assert.Equal(announced, DeviceServices.Notifications.Pending.Count);
        // The notice is due when the longest rewarded absence is reached; 60 seconds of tolerance
        // cover the test's own running time.
        Assert.All(DeviceServices.Notifications.Pending, notice => Assert.Equal(
            Data.Long("Manager/오프라인/최대보상시간", 0), (notice.At - DateTimeOffset.UtcNow).TotalSeconds, 60.0));
        Assert.True(Stored.Long("PauseTime") > 0);
        Server.Clock.Pass(600);
        SceneLoop.Current.Pause(false);
        Frame(3);
        Assert.Empty(DeviceServices.Notifications.Pending);
        Assert.Equal(600, Stored.Dictionary("오프라인", true).Long("시간"));
        Assert.Equal(2, Transport.Sent.Count);
    }

    [Fact]
    public void What_was_announced_is_taken_back_by_the_game_and_not_by_its_title()
    {
        DeviceServices.Notifications.Schedule("The lantern is full", "", DateTimeOffset.UtcNow.AddDays(1));
        PlatformServices.ComposeSession();
        Assert.Single(DeviceServices.Notifications.Pending);
        PlatformServices.ComposeGame(ask => ask());
        Assert.Empty(DeviceServices.Notifications.Pending);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_account_that_is_gone_calls_nobody_back(bool isTakenOver)
    {
        BlackboardNet.Clock = TimeProvider.System;
        Preferences.Set(PermissionRequest.PostNotifications, 1);
        Options.Push = true;
        if (isTakenOver)
        {
            // The refusal says that another device has taken the account over. With the same
            // permission and option a pause would announce a reward, so an empty list shows that
            // the lost account is what prevents it.
            Transport.Expect(SteppedTransport.Refuses("다른 기기에서 접속함"));
            Gateway.SendObject("Battle");
            Frame(5);
        }
        else Options.계정삭제 = true;
        SceneLoop.Current.Quit();
        Assert.Empty(DeviceServices.Notifications.Pending);
    }
}
