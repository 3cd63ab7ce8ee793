/*
 * Checks the Login component on a stepped network: when the game may begin, which dialogs stay
 * hidden, and what becomes of calls still waiting when the account or the whole program goes away.
 * Begin makes a Login whose callbacks write to events, and the test then runs the frames in which
 * it works. Transport.Expect settles the fate of requests still to come, so it is called before
 * them. WebServer.Reset and Web.Logout play the end of the program, and a second Begin its next
 * start.
 */
using Brix;
using Engine;
using Game.Tests.Session;

namespace Game.Tests.Title;

public sealed class LoginTests : SessionTest
{
    private const long Day = 86400;

    private readonly List<string> events = [];

    private static DictionaryObject Setting => Data.Root.Dictionary("Setting", true);

    /// <summary>
    /// The offer of an update is on at first, so a test can see whether the login takes it away.
    /// </summary>
    public LoginTests() => Data.Root["Setting"] = new DictionaryObject { ["업데이트권유"] = true };

    [Fact]
    public void The_game_begins_once_for_each_wish_when_all_is_ready()
    {
        Login login = Begin();
        Frame(5);
        Assert.Equal(["login"], events);
        // The wish alone is not enough: "ready" waits until the asset bundle is loaded and the
        // intro released. The wish is then used up, so a second "ready" needs a new one.
        login.ReadyGameTrigger = true;
        Frame(2);
        BrixObject intro = new SceneObject("Intro").Add<BrixObject>();
        intro.Initialize();
        login.SetIntro(intro);
        login.AssetbundleLoaded = true;
        Frame(2);
        Assert.Equal(["login"], events);
        intro.Release();
        Frame(3);
        Assert.Equal(["login", "ready"], events);
        login.ReadyGameTrigger = true;
        Frame(3);
        Assert.Equal(["login", "ready", "ready"], events);
    }

    /// <summary>
    /// Both numbers are seconds from the server's present time, and 0 sets nothing. A time still
    /// ahead adds "공지그만보기" or removes "업데이트권유"; one that is a day old changes neither.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "업데이트권유")]
    [InlineData(1, 0, "업데이트권유, 공지그만보기")]
    [InlineData(0, 1, "")]
    [InlineData(-Day, -Day, "업데이트권유")]
    public void What_was_hidden_stays_hidden_for_the_day(long notices, long update, string expected)
    {
        long now = Server.Clock.GetUtcNow().ToUnixTimeSeconds();
        if (notices != 0) Options.NotifiesHide = now + notices;
        if (update != 0) Options.HideUpdateDialog = now + update;
        Begin();
        Frame(5);
        Assert.Equal(expected, string.Join(", ", Setting.Keys));
        // A time one day old is still a number above 0, so this holds for -Day only if the login
        // has reset it.
        Assert.Equal(notices > 0, Options.NotifiesHide > 0);
    }

    [Fact]
    public void Another_account_takes_over_and_notices_stay_away()
    {
        Login login = Begin();
        Frame(5);
        string first = Account.User;
        // What he has done there waits for the network.
        Transport.Expect(SteppedTransport.Lost);
        Gateway.SendObject("SelectCharacter", "A");
        Frame(2);
        Gateway.SendObject("Battle");
        Options.Logout = true;
        Social.LastLogin = PlatformLogin.GoogleLogin;
        Account.SetSocialID(PlatformLogin.GoogleLogin, "somebody");
        login.ChangeAccount = true;
        Frame(5);
        Assert.NotEqual(first, User.String("ID", ""));
        Assert.Equal((false, false, true), (login.ChangeAccount, Options.Logout, Setting.Bool("공지그만보기")));
        // Hero A was chosen before the change and its request was lost. After the retry the new
        // account must have B.
        Gateway.SendObject("SelectCharacter", "B");
        DialogWindow.Instance!.OnConfirm();
        Frame(40);
        Assert.Equal("B", Stored.String("CreatureID", ""));
    }

    [Fact]
    public void A_sign_in_whose_login_fails_still_counts_when_it_is_tried_again()
    {
        Social.LastLogin = PlatformLogin.GoogleLogin;
        Account.SetSocialID(PlatformLogin.GoogleLogin, "somebody");
        // The first request is lost, so the social ID has to survive until the player confirms the
        // dialog and the login is tried again.
        Transport.Expect(SteppedTransport.Lost);
        Begin();
        Frame(5);
        DialogWindow.Instance!.OnConfirm();
        Frame(40);
        Assert.Equal("somebody", User.Dictionary("계정", true).String("GoogleLogin", ""));
    }

    [Fact]
    public void What_waits_during_a_new_login_leaves_under_the_new_key()
    {
        Login login = Begin();
        Frame(5);
        Transport.Expect(SteppedTransport.Lost);
        Gateway.SendObject("SetStageSkillPreset", 3);
        Frame(2);
        // No other social ID is set here, so the waiting preset still counts and must reach the
        // server after the new login.
        login.ChangeAccount = true;
        Frame(5);
        DialogWindow.Instance!.OnConfirm();
        Frame(40);
        Assert.Equal(3, Stored.Long("스테이지_스킬프리셋"));
    }

    /// <summary>
    /// The three cases: the calls never reached the server, they did but the program ended before
    /// it saw an answer, or the first request after the restart is lost as well. The stage must be
    /// 2 in each, so calls that are sent again may not count twice.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void What_a_server_left_unanswered_outlives_the_game_and_counts_once(bool hadArrived, bool getsLost)
    {
        Login();
        Transport.Expect(Transport.Held);
        for (int i = 0; i < 3; i++) Gateway.SendObject("Battle");
        Frame(90);
        if (hadArrived) Transport.Deliver();
        // The program ends here without a word.
        WebServer.Reset();
        Web.Logout();
        if (getsLost) Transport.Expect(SteppedTransport.Lost);
        Begin();
        Frame(10);
        Assert.Equal(2, User.Dictionary("플레이", true).Long("단계"));
        Assert.Empty(UnansweredCalls.Read());
    }

    [Fact]
    public void What_was_done_last_counts_even_if_the_server_misses_the_goodbye()
    {
        Login();
        // The call is only queued, and quitting sends it. As that request is lost, the server
        // still has 0 until the next start brings the 3.
        Gateway.EnqueueObject("SetStageSkillPreset", 3);
        Transport.Expect(SteppedTransport.Lost);
        SceneLoop.Current.Quit();
        Assert.Equal(0, Stored.Long("스테이지_스킬프리셋"));
        WebServer.Reset();
        Web.Logout();
        Begin();
        Frame(10);
        Assert.Equal(3, Stored.Long("스테이지_스킬프리셋"));
        TakeLog();
    }

    [Fact]
    public void Whose_account_was_deleted_elsewhere_is_asked_who_he_is()
    {
        Login();
        string old = Account.User;
        // A second device takes over the same account and removes it, while this one still keeps
        // the old ID and learns of it only at its next login.
        Device other = Server.NewDevice();
        other.Claim(old, Account.Pass);
        other.Login();
        other.Ask("Remove");
        Web.Logout();
        Login login = Begin();
        Frame(5);
        Assert.Equal(["refused 삭제된계정"], events);
        // The refusal empties the kept ID and leaves the player logged out, so LogInAgain gets him
        // a new account.
        Assert.Equal(("", true), (Account.User, Options.Logout));
        login.LogInAgain();
        Frame(5);
        Assert.NotEqual(old, User.String("ID", ""));
        Assert.False(Options.Logout);
    }

    private Login Begin()
    {
        Login login = new SceneObject("Login").Add(new Login { game = () => { } });
        login.onLogin.Bind(() => events.Add("login"));
        login.onRefused.Bind(reason => events.Add("refused " + reason));
        login.onReadyGame.Bind(() => events.Add("ready"));
        return login;
    }
}
