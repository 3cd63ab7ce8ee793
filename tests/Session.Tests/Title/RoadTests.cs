/*
 * Plays the way from the title into the game on a stepped client with its own server, as a guest
 * or with an account. A test builds a Playthrough, drives it by the names of controls and by keys,
 * then reads the screen's words, the client's state or the documents that the server stored.
 * SignIn and BeginAs hold the taps that the tests share, and InGame waits for the game's scene
 * before it reads anything. Restart and BeginOnNewDevice lead back to the title, where the player
 * has to be found again.
 */
using Brix;
using Brix.Kit;
using Engine;
using static Play.SteppedTransport;

namespace Game.Tests.Title;

public sealed class RoadTests
{
    [Fact]
    public void A_guest_gets_into_the_game_and_is_found_again()
    {
        using var play = new Playthrough();
        play.Tap("Guest");
        BeginAs(play, "달토끼", "B");
        // Read from the server's documents and not from the client's Player, so the name and the
        // hero must have arrived there.
        DictionaryObject stored = play.Server.World.Accounts.Find(Account.User)!.Documents.User;
        Assert.Equal(("달토끼", "B"), (stored.String("Nickname", ""), stored.String("CreatureID", "")));

        play.Restart();
        play.Tap("Close");
        play.Tap("Start");
        Assert.Contains("달토끼", InGame());
        Assert.Equal("ko.A", ChatServer.Instance!.Channel);
        Assert.Empty(play.Faults);
    }

    /// <summary>
    /// The arguments are minutes: how long the game was closed, how long the title then stood open,
    /// and how much time must wait as offline time. 600 and 3 add up to 603, but 600 and 720 leave
    /// 720, not 1320.
    /// </summary>
    [Theory]
    [InlineData(0, 60, 60), InlineData(600, 720, 720), InlineData(600, 3, 603)]
    public void Whoever_is_called_away_at_the_title_is_paid_for_it_and_for_the_time_before(
        int closed, int called, int waiting)
    {
        using var play = new Playthrough();
        play.Tap("Guest");
        BeginAs(play, "달토끼", "B");
        long gold = Player.User.Long("골드");
        // Clock.Pass takes seconds, hence the factor of 60 here and below.
        play.Restart(() => play.Server.Clock.Pass(closed * 60));
        play.Tap("Close");
        play.Server.Clock.Pass(called * 60);
        play.Tap("Start");
        Assert.Contains("달토끼", InGame());
        // The record is in seconds; the 100 on top leave room for the time that the steps
        // themselves take.
        Assert.InRange(Player.User.Dictionary("오프라인").Long("시간"), waiting * 60, waiting * 60 + 100);
        // Gold must have grown just where less time waits than has passed: 720 < 600 + 720 holds,
        // while 60 < 0 + 60 and 603 < 600 + 3 do not.
        Assert.Equal(waiting < closed + called, Player.User.Long("골드") > gold);
        Assert.Empty(play.Faults);
    }

    [Fact]
    public void Escape_skips_what_is_told_and_Enter_sets_out_with_the_picked_hero()
    {
        using var play = new Playthrough();
        play.Tap("Guest");
        // A key names no control, so the wait before it has to make sure that the right screen is
        // up.
        Playthrough.Until(() => Playthrough.Live("Skip") is not null, "the story");
        Playthrough.PressKey(Key.Escape);
        Playthrough.Until(() => Playthrough.Live("Name") is not null, "the name's field");
        Playthrough.Type("달토끼");
        Playthrough.PressKey(Key.Enter);
        play.Tap("B");
        Playthrough.Pass(30);
        Playthrough.PressKey(Key.Enter);
        Assert.Contains("달토끼", InGame());
        Playthrough.Until(() => Playthrough.Live("Skip") is not null, "the first scene");
        Playthrough.PressKey(Key.Escape);
        // Both halves are needed: Skip being gone does not yet show that the fight's screen, with
        // its Menu, has come.
        Playthrough.Until(() => Playthrough.Live("Skip") is null && Playthrough.Live("Menu") is not null, "the fight");
        Assert.Empty(play.Faults);
    }

    [Fact]
    public void A_tap_goes_to_the_storys_next_line_till_its_light_is_out_and_one_letter_is_no_name()
    {
        using var play = new Playthrough();
        play.Tap("Guest");
        // The number beside each line is the light's strength while that line is told: on for two
        // lines, out from the third. It is compared exactly, so a light still fading would fail.
        foreach ((string line, float light) in (ReadOnlySpan<(string, float)>)
            [("밤마다 등불을", 1), ("누군가 등불을 꿀꺽", 1), ("마을은 깊이", 0), ("깨어나야 해요", 0)])
        {
            Playthrough.Until(() => Playthrough.Words.Contains(line), line, 40);
            Assert.Equal(light, Engine.Scenes.FindAny<LightRenderer>()!.Strength);
            play.Tap("Next");
        }

        play.Tap("Name");
        List<string> told = [];
        // Hooked up before the name is sent, so that the list holds each toast that the short name
        // causes.
        Toast.Instance!.onShow.Add(told.Add);
        Playthrough.Type("달");
        play.Tap("Send");
        Assert.Equal(["두 글자에서 열두 글자까지 쓸 수 있어요."], told);
        Assert.Empty(play.Faults);
    }

    [Fact]
    public void A_new_player_gets_past_the_first_boss_by_himself()
    {
        using var play = new Playthrough();
        // Moves the server's clock along with each frame. The unscaled delta keeps it going at the
        // same pace when the game's time scale is 0 or raised.
        SceneLoop.Current.FrameHook += _ => play.Server.Clock.Now += TimeSpan.FromSeconds(Clock.UnscaledDelta);
        play.Tap("Guest");
        BeginAs(play, "달토끼", "A");
        Expedition.Until(() => Brix.Q5.Tutorial.IsOpen, "the tutorial");
        play.Tap("TutorialCursor");
        // From here on nothing is tapped: the fight has to be won with the window minimised.
        Screen.Minimised = true;
        Expedition.Until(() => Stages.Open == "0000000A", "the first boss to fall", seconds: 600);
        // The wait above looks at Stages.Open, the check below at the server's copy, so the game
        // runs on a little in between.
        Playthrough.Pass(5);
        DictionaryObject stored = play.Server.World.Accounts.Find(Account.User)!.Documents.User;
        Assert.Equal("0000000A", stored.Dictionary("스테이지", true).String("오픈", ""));
        Assert.Empty(play.Faults);
    }

    [Fact]
    public void Damaged_settings_are_told_of_and_the_guest_is_found_by_his_device()
    {
        using var play = new Playthrough();
        play.Tap("Guest");
        BeginAs(play, "등불지기", "A");
        // A lone brace is no complete JSON, so the settings cannot be read at the next start.
        play.Restart(() => File.WriteAllText(PlayerFolder.File("settings.json"), "{"));
        Playthrough.Until(() => Playthrough.Words.Contains("settings.json."), "the file's new name");
        play.Tap("Confirm");
        // Guest is chosen as on a first start, yet no name or hero is asked for: the old player
        // comes back.
        play.Tap("Guest");
        play.Tap("Close");
        play.Tap("Start");
        Assert.Contains("등불지기", InGame());
        // The damaged file must leave exactly one fault, where the other ways leave none.
        Assert.Single(play.Faults);
    }

    [Fact]
    public void An_account_leads_to_the_same_player_on_another_device()
    {
        using var play = new Playthrough();
        SignIn(play, "Alex");
        play.Tap("Yes");
        BeginAs(play, "나그네", "A");
        play.BeginOnNewDevice();
        SignIn(play, "Alexx");
        // A name without an account is put to the player as a question; No leads back, so a slip
        // like this one makes no second account.
        Playthrough.Until(() => Playthrough.Words.Contains("'Alexx'"), "the question");
        play.Tap("No");
        // Written in lower case it must still lead to the account made as "Alex", and without the
        // question.
        SignIn(play, "alex");
        play.Tap("Close");
        play.Tap("Start");
        Assert.Contains("나그네", InGame());
        Assert.Empty(play.Faults);
    }

    [Fact]
    public void Who_has_signed_in_and_lost_his_key_is_asked_again_and_begins_no_new_game()
    {
        using var play = new Playthrough();
        SignIn(play);
        play.Tap("Yes");
        BeginAs(play, "나그네", "A");
        string id = Account.User;
        // Only the key is lost. The stored UserID stays, and by it the game can tell this player
        // from a new one.
        play.Restart(() => File.Delete(PlayerFolder.File("key")));
        Playthrough.Until(() => Playthrough.Words.Contains("저장된 로그인 정보로"), "the reason");
        Assert.Equal(id, Preferences.Text("UserID", ""));
        // The same default name as before, and no Yes after it, because the account exists.
        SignIn(play);
        play.Tap("Close");
        Playthrough.Pass(30);
        Playthrough.PressKey(Key.Enter);
        Assert.Contains("나그네", InGame());
    }

    [Fact]
    public void Who_logs_out_on_the_title_chooses_again_and_gets_his_guest_back()
    {
        using var play = new Playthrough();
        play.Tap("Guest");
        BeginAs(play, "달토끼", "A");
        play.Restart();
        play.Tap("Close");
        // The component is put together by hand, with the fields it is given here, so that
        // CheckoutGame can be called while the title is still on show.
        SceneObject settings = new SceneObject("Settings").Hidden();
        settings.Add(new Brix.Q5.Setting { languge = settings, platform = new(), ServerText = new() }).CheckoutGame("");
        Assert.Equal(("", true), (Account.User, Brix.Options.Logout));
        play.Tap("Guest");
        // Either control may come up after this login, so the wait takes both and Close is tapped
        // only if it is there.
        Playthrough.Until(
            () => Playthrough.Live("Start") is not null || Playthrough.Live("Close") is not null, "the login");
        if (Playthrough.Live("Close") is not null) play.Tap("Close");
        play.Tap("Start");
        Assert.Contains("달토끼", InGame());
        Assert.Empty(play.Faults);
    }

    [Fact]
    public void Every_request_on_the_way_can_be_sent_again()
    {
        // Each line is one request; the last of each comes through.
        using var play = new Playthrough(
            Lost, Refuses("점검"), Says("<html>"), Fine,
            Lost, Says("{}"), Fine,
            Says("{}"), Lost, Unanswered, Fine);
        // Two taps bring the first request through. The second has two failures and takes two
        // taps, the third has three and takes three. A changed script needs changed counts here.
        Confirm(play, 2);
        play.Tap("Guest");
        Confirm(play, 2);
        Confirm(play, 3);
        BeginAs(play, "별사탕", "A");
        Assert.Empty(play.Faults);
    }

    private static void Confirm(Playthrough play, int times)
    {
        for (int i = 0; i < times; i++) play.Tap("Confirm");
    }

    /// <summary>
    /// Stops after the name is sent. For an unknown name the caller must still answer the question
    /// with Yes or No.
    /// </summary>
    private static void SignIn(Playthrough play, string name = "별지기")
    {
        play.Tap("Account");
        play.Tap("Field");
        Playthrough.Type(name);
        play.Tap("로그인");
    }

    /// <summary>
    /// Fits only a player without a hero, since it starts at the story's Skip. The hero's letter is
    /// both the control's name and the CreatureID that the server stores.
    /// </summary>
    private static void BeginAs(Playthrough play, string name, string hero)
    {
        play.Tap("Skip");
        play.Tap("Name");
        Playthrough.Type(name);
        play.Tap("Send");
        play.Tap(hero);
        play.Tap("Leave");
        Assert.Contains(name, InGame());
    }

    /// <summary>
    /// Waits for the scene first, so that words left from the title cannot satisfy a test, then
    /// gives the new screen a moment to fill.
    /// </summary>
    private static string InGame()
    {
        Playthrough.Until(() => Engine.Scenes.Active.Name == GameScene.Name, "the game");
        Playthrough.Pass(2);
        return Playthrough.Words;
    }
}
