/*
 * Tests when Login announces a login and a ready game, which flags it leaves in the Setting
 * dictionary, and how it changes the account. Begin puts the component into a scene and binds both
 * announcements to events, which keeps their order; the tests then set triggers or options, step
 * some frames and compare. xUnit makes a new instance for each test, so the list starts empty and
 * the constructor lays out Setting afresh.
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
    /// The flag is there from the start, so that a test can see Login take it away.
    /// </summary>
    public LoginTests() => Data.Root["Setting"] = new DictionaryObject { ["업데이트권유"] = true };

    [Fact]
    public void The_game_begins_once_for_each_wish_when_all_is_ready()
    {
        Login login = Begin();
        Frame(5);
        Assert.Equal(["login"], events);
        // The wish comes before the intro and the bundles are there. It has to be kept until the
        // last of them is done, which here is the release of the intro.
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
        // The conditions are still met, so a second wish is answered without a new intro.
        login.ReadyGameTrigger = true;
        Frame(3);
        Assert.Equal(["login", "ready", "ready"], events);
    }

    [Theory]
    [InlineData(0, 0, "업데이트권유")]
    [InlineData(1, 0, "업데이트권유, 공지그만보기")]
    [InlineData(0, 1, "")]
    [InlineData(-Day, -Day, "업데이트권유")]
    public void What_was_hidden_stays_hidden_for_the_day(long notices, long update, string expected)
    {
        // The offsets are seconds from the server's clock, and 0 leaves an option untouched. With
        // notices = 1 the hiding still holds and 공지그만보기 appears; with -Day it has run out, and the
        // result is that of the first row.
        long now = Server.Clock.GetUtcNow().ToUnixTimeSeconds();
        if (notices != 0) Options.NotifiesHide = now + notices;
        if (update != 0) Options.HideUpdateDialog = now + update;
        Begin();
        Frame(5);
        Assert.Equal(expected, string.Join(", ", Setting.Keys));
    }

    [Fact]
    public void Another_account_takes_over_and_notices_stay_away()
    {
        Login login = Begin();
        Frame(5);
        string first = Account.User;
        Options.Logout = true;
        Social.LastLogin = PlatformLogin.GoogleLogin;
        Account.SetSocialID(PlatformLogin.GoogleLogin, "somebody");
        login.ChangeAccount = true;
        Frame(5);
        Assert.NotEqual(first, User.String("ID", ""));
        Assert.Equal((false, false, true), (login.ChangeAccount, Options.Logout, Setting.Bool("공지그만보기")));
        // A choice sent after the change shows that the new session still takes requests and
        // stores them.
        Gateway.SendObject("SelectCharacter", "B");
        Frame(3);
        Assert.Equal("B", Stored.String("CreatureID", ""));
    }

    private Login Begin()
    {
        Login login = new SceneObject("Login").Add<Login>();
        login.onLogin.Bind(() => events.Add("login"));
        login.onReadyGame.Bind(() => events.Add("ready"));
        return login;
    }
}
