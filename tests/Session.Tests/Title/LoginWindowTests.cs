/*
 * Checks the login window: the order of its servers, the choice among them, its language and its
 * sign-in. The constructor sets up language and texts, puts the view on a canvas and binds the
 * window's callbacks to events. Show then feeds a server list through the shared Data.Root, where
 * the window reads it.
 */
using Brix;
using Brix.Kit;
using Engine;
using Game.Tests.Session;

namespace Game.Tests.Title;

public sealed class LoginWindowTests : SessionTest
{
    private readonly List<string> events = [];
    /// <summary>
    /// Field initializers run even before the base constructor, so the view is built before any
    /// language or text is set.
    /// </summary>
    private readonly LoginView view = new();

    public LoginWindowTests()
    {
        new Setup { Languages = [new("ko", "한국어")], CurrentISO = "ko" }.Initialize();
        Initialization.instance = new();
        Data.Root.Dictionary("LocalString", true)["서버표시"] = "{0}서버";
        Parts.Surface("Canvas", 0, view.Part).Under(null);
        view.Part.Active = true;
        view.Window.onChangeServer.Bind(() => events.Add("server"));
        view.Window.onLoginFinish.Bind(() => events.Add("finish"));
        Frame();
    }

    /// <summary>
    /// Higher numbers come first, and gaps below the highest are filled with new servers: ko_1 and
    /// ko_4 give 4, 3, 2, 1. Each language counts for itself. A name without a number, such as
    /// ko_x, is shown as it is and fills nothing.
    /// </summary>
    [Theory]
    [InlineData("""{"ko_1":{"Nickname":"달","LV":3},"ko_4":{}}""",
        "ko 4서버 NEW, ko 3서버 NEW, ko 2서버 NEW, ko 1서버 달 <color=#FFFFFF>Lv.3</color>")]
    [InlineData("""{"ko_2":{"Nickname":"달","LV":3},"en_1":{"Nickname":"M","LV":1}}""",
        "ko 2서버 달 <color=#FFFFFF>Lv.3</color>, ko 1서버 NEW, en 1서버 M <color=#FFFFFF>Lv.1</color>")]
    [InlineData("""{"ko_x":{"Nickname":"달","LV":3},"ko":{}}""", "ko서버 NEW, ko x서버 달 <color=#FFFFFF>Lv.3</color>")]
    public void Servers_stand_in_their_order(string list, string expected)
    {
        Show(list);
        SceneObject rows = view.Window.newServer.Parent!;
        Assert.Equal(expected,
            string.Join(", ",
                rows.Children.Where(row => row.Active).Select(row =>
                    string.Join(" ", row.GetAllBelow<Label>().Select(label => label.Text)))));
    }

    [Fact]
    public void The_only_server_is_chosen_by_itself_and_the_same_one_again_is_no_change()
    {
        Show("""{"ko_7":{}}""");
        Assert.Equal(("Q5.ko_7", false), (Web.Server, view.Part.Active));
        // The window has closed itself after its own choice, so it is opened again. Of the three
        // choices, ko_7 by itself, ko_7 again and ko_8, just one may raise "server".
        view.Part.Active = true;
        foreach (string server in (string[])["ko_7", "ko_8"]) view.Window.SelectServer(new(server));
        Assert.Equal(["finish", "server", "finish"], events);
        Assert.Equal("Q5.ko_8", Web.Server);
    }

    [Fact]
    public void A_guest_is_asked_in_the_language_that_was_just_chosen()
    {
        // The text is replaced before the language changes, and no frame runs in between, so the
        // switch itself has to renew the labels of the open window.
        Data.Root.Dictionary("LocalString", true)["기존계정"] = "Go on as a guest";
        Setup.Instance!.CurrentISO = "en";
        Assert.Contains("Go on as a guest", view.Part.GetAllBelow<Label>().Select(label => label.Text));
    }

    /// <summary>
    /// Cancelling was the player's own wish, so no dialog opens; either way the panel must be gone.
    /// </summary>
    [Theory]
    [InlineData("실패하기", true)]
    [InlineData("취소", false)]
    public void Only_a_sign_in_that_failed_is_told_of(string answer, bool isTold)
    {
        new SceneObject("Social").Add<GoogleLogin>();
        view.Window.GoogleLogin();
        Play.Panels.Answer(answer);
        Assert.Equal((isTold, false), (DialogWindow.Instance!.Object.Active, Play.Panels.IsBusy));
    }

    private void Show(string list)
    {
        Data.Root["ServerList"] = Json.ToJsonObject(list);
        view.Window.ShowServerList();
        Frame(2);
    }
}
