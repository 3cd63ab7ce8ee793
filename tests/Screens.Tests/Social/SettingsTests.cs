using Brix;
using Brix.Q5;
using Engine;
using static Play.SteppedGame;

namespace Game.Tests.Screens.Social;

public sealed class SettingsTests() : ScreenTest(new(Who.Tester)), IUrlOpener
{
    private string opened = "";

    /// <summary>An account may be gone in the end.</summary>
    protected override bool EndsAgreed => false;

    void IUrlOpener.Open(string url, Action? failed)
    {
        opened = url;
        failed!();
    }

    [Fact]
    public void Every_setting_holds_at_once_and_after_a_restart()
    {
        Open();
        Assert.Null(Live("Push"));
        // The player has widened the window himself, and wants it back.
        Screen.Resize(1920, 1080);
        Pass(20);
        Assert.True(((Toggle)Live("Shape/1")!).IsOn);
        Play.Tap("Shape/0");
        Assert.True(Options.세로);
        Screen.Resize(1080, 1920);
        foreach (string control in (string[])
        [
            "Sound", "Music", "Sleep", "Fps", "Shake", "Graphic/2", "Shape/1", "Language", "en",
        ])
            Play.Tap(control);
        Setup.Instance!.Music!.Volume = .25f;
        Until(() => SteppedGame.Words.Contains("Coupon code"), "the settings in English");
        for (int run = 0; run < 2; run++)
        {
            Assert.Equal((true, true, .25f), (Audio.Sound.Mute, Audio.Music.Mute, Audio.Music.Volume));
            Assert.Equal((30, 1f), (FramePerSeconds.Instance!.TargetFrameRate, FramePerSeconds.Instance.RenderScale));
            Assert.Equal((true, true, false, "en"),
                (CameraPulse.DisableShake, Options.SleepMode, Options.세로, SetupBehaviour.CurrentLanguage));
            if (run == 0) Play.Restart();
        }
        Open();
        Assert.False(((Toggle)Live("Sound")!).IsOn);
        Assert.True(((Toggle)Live("Graphic/2")!).IsOn);
        Play.Tap("Fps");
        Assert.Equal(60, FramePerSeconds.Instance!.TargetFrameRate);
    }

    [Fact]
    public void Coupons_are_answered_and_the_mail_gives_no_account_away()
    {
        Open();
        int sent = Play.Transport.Sent.Count;
        Play.Tap("Coupon");
        Assert.Equal(sent, Play.Transport.Sent.Count);
        // Only what was redeemed leaves the field; the next is typed over it.
        foreach ((string typed, string answer, string left) in (ReadOnlySpan<(string, string, string)>)
        [
            ("$0x:1", "없는 쿠폰", "$0x:1"),
            ("첫등불", "우편으로", ""), ("첫등불", "이미 쓴", "첫등불"), ("?", "없는 쿠폰", "?"),
        ])
        {
            Play.DoubleClick("Code");
            Type(typed);
            PressKey(Key.Enter);
            Until(() => SteppedGame.Words.Contains(answer), answer);
            Assert.Equal(left, ((InputField)Live("Code")!).Text);
        }

        Play.Tap("Copy");
        Assert.Equal((Account.User, true), (Clipboard.Text, SteppedGame.Words.Contains("게임 ID를 복사했어요.")));
        DeviceServices.Urls = this;
        Play.Tap("Mail");
        Assert.Equal(("", true), (opened, SteppedGame.Words.Contains("양식을 복사했어요")));
        Assert.StartsWith($"User ID : {Account.User}", Clipboard.Text);
        Clipboard.Text = "";
        Doors.Get<Setting>("Settings").SendMail("help@lantern.example");
        Assert.StartsWith(
            "mailto:help@lantern.example?subject=Bug%20Report%20%2F%20Other%20Inquiries"
            + $"&body=User%20ID%20%3A%20{Setting.EscapeURL(Account.User)}%0A",
            opened);
        Assert.DoesNotContain(Account.DeviceUniqueIdentifier, opened);
        Assert.StartsWith($"User ID : {Account.User}", Clipboard.Text);
        Assert.Contains("메일 프로그램을 열 수 없어서", SteppedGame.Words);
    }

    [Fact]
    public void A_linked_player_is_told_his_way_back_and_leaves_in_silence()
    {
        Device other = Play.Server.NewDevice();
        other.Login("GoogleLogin.남", "GoogleLogin");
        Open();
        Link("남");
        Until(() => SteppedGame.Words.Contains("다른 게임 계정"), "the refusal");
        Play.Tap("Confirm");
        Link("별지기");
        Until(() => SteppedGame.Words.Contains("연동됨"), "the link");
        Play.Tap("Link");
        Assert.Contains("이미 연동된 계정이에요.", SteppedGame.Words);
        Doors.ClosePopups();
        Pass(20);
        Open();
        Assert.Contains("연동됨", SteppedGame.Words);

        Play.Tap("Logout");
        Assert.Contains("별지기", SteppedGame.Words);
        Play.Tap("Yes");
        EndsWith("로그아웃했어요");
        Assert.True(Play.Stored.Long("PauseTime") > 0);
        other.Claim("", "");
        other.Login("GoogleLogin.별지기", "GoogleLogin");
        Assert.Equal(Play.Stored.String("ID", ""), other.ID);

        void Link(string name)
        {
            Play.Tap("Link");
            Play.Tap("StandIn/Field");
            Type(name);
            Play.Tap("연동하기");
        }
    }

    [Fact]
    public void Who_logs_out_while_the_server_is_away_stays_until_it_has_all_he_did()
    {
        Open();
        // As a page does that stores its choice when it closes.
        ApiGateway.Instance!.onGoodbye.Add(() => ApiGateway.Instance.EnqueueObject("SetStageSkillPreset", 4));
        Play.Transport.Expect(SteppedTransport.Lost);
        Play.Tap("Logout");
        Play.Tap("Yes");
        Until(() => SteppedGame.Words.Contains("연결이 끊겼어요"), "the question");
        Assert.False(Options.Logout);
        Assert.NotEqual("", Account.User);
        Play.Tap("Confirm");
        EndsWith("로그아웃했어요");
        Assert.Equal(4, Play.Stored.Long("스테이지_스킬프리셋"));
    }

    [Fact]
    public void The_check_of_a_sign_in_links_only_one_that_is_known_to_be_free()
    {
        Open();
        Brix.Social.Defalut!.TryLogin(_ => { });
        Play.Tap("StandIn/Field");
        Type("별지기");
        Play.Tap("연동하기");
        Setting setting = Doors.Get<Setting>("Settings");
        setting.OnAccountCheck(new("Timeout", null));
        setting.OnAccountCheck(new(null, "another"));
        Until(() => SteppedGame.Words.Contains("다른 게임 계정"), "the refusal");
        Play.Tap("Confirm");
        Assert.Empty(Player.User.Dictionary("계정").Keys);

        setting.OnAccountCheck(new(null, ""));
        Pass(5);
        Assert.Contains("연동됨", SteppedGame.Words);
        Assert.Equal("GoogleLogin.별지기", Play.Stored.Dictionary("계정", true).String("GoogleLogin", ""));
    }

    [Fact]
    public void Deletion_names_what_goes_waits_five_seconds_and_outlasts_a_lost_answer()
    {
        string id = Account.User;
        Open();
        Play.Tap("Delete");
        Assert.Contains($"{Player.User.String("Nickname", "")} (Lv.{Player.User.Long("LV")})", SteppedGame.Words);
        Pass(4 * 60);
        Assert.Null(Live("Yes"));
        ApiGateway.Instance!.SendQueue();
        Pass(3);
        Play.Transport.Expect(SteppedTransport.Unanswered);
        Play.Tap("Yes");
        Until(() => Live("Confirm") is not null, "the network's question");
        Assert.Equal(id, Account.User);
        Play.Tap("Confirm");
        EndsWith("계정을 지웠어요");
        Assert.True(Options.계정삭제 && Play.Server.World.Accounts.Find(id)!.IsRemoved);
    }

    [Fact]
    public void An_invitation_pays_once_a_day()
    {
        for (int day = 0; day < 2; day++)
        {
            long gems = Player.User.Long("보석");
            Clipboard.Text = "";
            Play.Open("Invitation");
            Play.Tap("Invite");
            Assert.Equal((gems + 50, true), (Player.User.Long("보석"), Clipboard.Text.Contains("꿈등 원정대")));
            Doors.ClosePopups();
            Pass(20);
            Play.Open("Invitation");
            Button invite = Doors.Get<GameInvites>("Invitation").Okbtn;
            Assert.False(invite.Interactable);
            // Another friend may be invited on the same day.
            Clipboard.Text = "";
            Assert.StartsWith("초대 글을 복사했어요", Excuse("Invite"));
            Assert.Contains("꿈등 원정대", Clipboard.Text);
            Play.Skip(86400);
            Pass(20);
            Assert.True(invite.Interactable);
            Doors.ClosePopups();
        }
    }

    private void Open()
    {
        Play.Tap("Menu");
        Play.Tap("Menu/Settings");
        Pass(20);
    }

    /// <summary>
    /// The last message stands, the game with it, and nothing more is sent, not even when the program ends.
    /// </summary>
    private void EndsWith(string message)
    {
        Until(() => SteppedGame.Words.Contains(message), message);
        Pass(5);
        int sent = Play.Transport.Sent.Count;
        Assert.Equal(("", true, 0f), (Account.User, Options.Logout, Clock.TimeScale));
        Assert.True(File.Exists(PlayerFolder.File("device")));
        Play.Tap("No");
        Assert.True(SceneLoop.Current.Ending);
        SceneLoop.Current.Quit();
        Assert.Equal(sent, Play.Transport.Sent.Count);
    }
}
