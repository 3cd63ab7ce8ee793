using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// The two ways into the game for somebody without an account on this device, and the list of servers after them.
/// </summary>
internal sealed class LoginView
{
    private const float ListHeight = 580, AboveSmallPrint = 86;

    private static readonly string[] reasons = ["다시들어오기", "삭제된계정"];

    private readonly SceneObject choice, servers;

    public LoginView()
    {
        SceneObject rows = Column(Look.Space.Gap);
        choice = Choice();
        servers = Servers(rows);
        Part = Layers(choice.RaisedWhenWide(TitlePlaces.ToEyeLevel), servers).Cover().Named("LoginWindow").Hidden();
        Part.Add<BrixObject>();
        SceneObject connected = SceneObject.Template(() => Server("Connected")), empty = Server("New");
        rows.Holding(connected, empty);
        empty.Find("Text")!.Get<Label>()!.Text = "NEW";
        Window = Part.Add(new LoginWindow
        {
            connectedServer = connected.Get<BrixObject>()!,
            newServer = empty,
            guest = choice.Find("Guest")!.GetBelow<Label>(inactive: true),
        });
        Window.onOpenList.Bind(() =>
        {
            choice.Active = false;
            servers.Active = true;
        });
        Window.onLoginFinish.Bind(Window.OnLoginFinish);
    }

    public SceneObject Part { get; }
    public LoginWindow Window { get; }

    /// <param name="reason">The name of the text that tells the player why his account was not let in.</param>
    public void Ask(string? reason)
    {
        foreach (string name in reasons) choice.Find(name)!.Active = name == reason;
        choice.Active = true;
        servers.Active = false;
        Part.Active = true;
    }

    private SceneObject Choice() =>
        Column(Look.Space.Gap,
            Reason(reasons[0]),
            Reason(reasons[1]),
            Primary(() => Window.GuestLogin(),
                Icon("friend", 56, Look.Color.TextOnGold),
                Number("", Look.Color.TextOnGold)).Named("Guest").Height(116),
            Secondary(() => Window.GoogleLogin(),
                Icon("GoogleLogin", 56),
                Heading("").Titled("계정시작")).Named("Account").Height(108),
            Small("").Center().Titled("손님안내"))
        .Width(TitlePlaces.ButtonWidth).Pin(.5f, 1, 0, -AboveSmallPrint).Fitted(width: false);

    private static SceneObject Reason(string text) =>
        Body("", Look.Color.Gold).Center().Halo().Titled(text).Named(text).Hidden();

    private static SceneObject Servers(SceneObject rows) =>
        Popup("", Scroll(0, rows).Height(ListHeight)).Titled("서버고르기").Hidden();

    /// <summary>A server by its name, and beside it who the player is there.</summary>
    private SceneObject Server(string name)
    {
        SceneObject row =
            Row(Heading("").Named("Server").GrowX(), Body("", Look.Color.TextSoft).Right().Named("Text")).Named(name);
        row.Add<BrixObject>();
        return row.Clickable(() => Window.SelectServer(row));
    }
}
