/*
 * Drives the settings screen by taps, as a player would, and checks what the device, the stored
 * data and the server hold afterwards. Each test gets its own game, and Dispose fails the test if
 * that game logged troubles. The class is itself the opener of links, so a test can read the link
 * instead of having it opened. Logging out and deleting the account both finish in EndsWith, which
 * ends the program.
 */
using Brix;
using Brix.Q5;
using Engine;
using Game.Tests.Session;
using static Game.Tests.SteppedGame;

namespace Game.Tests.Screens;

public sealed class SettingsTests : IDisposable, IUrlOpener
{
    private readonly GamePlay play = new(Who.Tester);
    private string opened = "";

    public void Dispose()
    {
        // Copied before the game is disposed and asserted after it, so a failure here doesn't
        // leave the game open.
        string[] troubles = [.. play.Troubles];
        play.Dispose();
        Assert.True(troubles.Length == 0, string.Join("\n", troubles));
    }

    void IUrlOpener.Open(string url) => opened = url;

    [Fact]
    public void Every_setting_holds_at_once_and_after_a_restart()
    {
        Open();
        Assert.Null(Live("Push"));
        foreach (string control in (string[])["Sound", "Music", "Sleep", "Fps", "Shake", "Graphic/2", "Shape/1", "Language", "en"])
            play.Tap(control);
        Setup.Instance!.Music!.Volume = .25f;
        Until(() => SteppedGame.Words.Contains("Coupon code"), "the settings in English");
        // The first round checks the values as set, the second the same values after the restart.
        for (int run = 0; run < 2; run++)
        {
            Assert.Equal((true, true, .25f), (Audio.Sound.Mute, Audio.Music.Mute, Audio.Music.Volume));
            Assert.Equal((60, 1f), (FramePerSeconds.Instance!.TargetFrameRate, FramePerSeconds.Instance.RenderScale));
            Assert.Equal((true, true, false, "en"), (CameraPulse.DisableShake, Options.SleepMode, Options.세로, SetupBehaviour.CurrentLanguage));
            if (run == 0) play.Restart();
        }
        Open();
        Assert.False(((Toggle)Live("Sound")!).IsOn);
        Assert.True(((Toggle)Live("Graphic/2")!).IsOn);
    }

    [Fact]
    public void Coupons_are_answered_and_the_mail_gives_no_account_away()
    {
        Open();
        // Opening the coupon entry alone must send nothing, so the count is compared before any
        // code is typed.
        int sent = play.Transport.Sent.Count;
        play.Tap("Coupon");
        Assert.Equal(sent, play.Transport.Sent.Count);
        // The order matters: the same code is accepted first and refused as used the second time.
        // The last one is unknown.
        foreach ((string code, string answer) in (ReadOnlySpan<(string, string)>)[("첫등불", "우편으로"), ("첫등불", "이미 쓴"), ("?", "없는 쿠폰")])
        {
            play.Tap("Code");
            Type(code);
            PressKey(Key.Enter);
            Until(() => SteppedGame.Words.Contains(answer), answer);
        }

        // From here on a link ends up in the field, where the asserts can read it.
        DeviceServices.Urls = this;
        play.Tap("Mail");
        Assert.StartsWith($"mailto:?subject=Bug%20Report%20%2F%20Other%20Inquiries&body=User%20ID%20%3A%20{Setting.EscapeURL(Account.User)}%0A", opened);
        Assert.DoesNotContain(Account.DeviceUniqueIdentifier, opened);
    }

    [Fact]
    public void A_linked_player_is_told_his_way_back_and_leaves_in_silence()
    {
        Brix.Host.Tests.Device other = play.Server.NewDevice();
        // The other device takes this name first, so the first attempt to link it is refused.
        other.Login("GoogleLogin.남", "GoogleLogin");
        Open();
        Link("남");
        Until(() => SteppedGame.Words.Contains("다른 게임 계정"), "the refusal");
        play.Tap("Confirm");
        Link("별지기");
        Until(() => SteppedGame.Words.Contains("연동됨"), "the link");

        play.Tap("Logout");
        Assert.Contains("'별지기'", SteppedGame.Words);
        play.Tap("Yes");
        EndsWith("로그아웃했어요");
        Assert.True(play.Stored.Long("PauseTime") > 0);
        other.Claim("", "");
        // After the logout the other device logs in by the linked name and must get the ID that
        // the first game has stored.
        other.Login("GoogleLogin.별지기", "GoogleLogin");
        Assert.Equal(play.Stored.String("ID", ""), other.ID);

        void Link(string name)
        {
            play.Tap("Link");
            play.Tap("StandIn/Field");
            Type(name);
            play.Tap("로그인");
        }
    }

    [Fact]
    public void Deletion_names_what_goes_waits_five_seconds_and_outlasts_a_lost_answer()
    {
        string id = Account.User;
        Open();
        play.Tap("Delete");
        Assert.Contains($"{Player.User.String("Nickname", "")} (Lv.{Player.User.Long("LV")})", SteppedGame.Words);
        // Still short of the five seconds, so there must be no live button to confirm with.
        Pass(4 * 60);
        Assert.Null(Live("Yes"));
        // Empties the queue first, so that the lost answer below meets the deletion and not an
        // earlier call.
        ApiGateway.Instance!.SendQueue();
        Pass(3);
        play.Transport.Expect(SteppedTransport.Unanswered);
        play.Tap("Yes");
        Until(() => Live("Confirm") is not null, "the network's question");
        // Without an answer the device must keep its account; only the repeated request may end
        // it.
        Assert.Equal(id, Account.User);
        play.Tap("Confirm");
        EndsWith("계정을 지웠어요");
        Assert.True(Options.계정삭제 && play.Server.World.Accounts.Find(id)!.IsRemoved);
    }

    [Fact]
    public void An_invitation_pays_once_a_day()
    {
        // The skip of 86400 seconds at the end makes the second round a new day, on which the
        // invitation pays again.
        for (int day = 0; day < 2; day++)
        {
            long gems = Player.User.Long("보석");
            Clipboard.Text = "";
            play.Open("Invitation");
            play.Tap("Invite");
            Assert.Equal((gems + 50, true), (Player.User.Long("보석"), Clipboard.Text.Contains("꿈등 원정대")));
            Doors.ClosePopups();
            Pass(20);
            play.Open("Invitation");
            // Reopened on the same day, the popup must not offer the reward a second time.
            Assert.False(Doors.Get<GameInvites>("Invitation").Okbtn.Interactable);
            Doors.ClosePopups();
            play.Skip(86400);
        }
    }

    private void Open()
    {
        play.Tap("Menu");
        play.Tap("Menu/Settings");
        Pass(20);
    }

    /// <summary>The last message stands, the game with it, and nothing more is sent, not even when the program ends.</summary>
    private void EndsWith(string message)
    {
        Until(() => SteppedGame.Words.Contains(message), message);
        Pass(5);
        // Counted once the last message stands, and compared after Quit, so that a parting save or
        // call would be noticed.
        int sent = play.Transport.Sent.Count;
        Assert.Equal(("", true, 0f), (Account.User, Options.Logout, Clock.TimeScale));
        Assert.True(File.Exists(PlayerFolder.File("device")));
        play.Tap("No");
        Assert.True(SceneLoop.Current.Ending);
        SceneLoop.Current.Quit();
        Assert.Equal(sent, play.Transport.Sent.Count);
    }
}
