using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>The two ways into the game for somebody without an account on this device, and the list of servers after them.</summary>
internal sealed class LoginView
{
    private const float ListHeight = 580;

    public LoginView()
    {
        SceneObject rows = Column(Look.Space.Gap), choice = Choice(), servers = Servers(rows);
        Part = Layers(choice, servers).Cover().Named("LoginWindow").Hidden();
        Part.Add<BrixObject>();
        Window = Part.Add<LoginWindow>(w =>
        {
            SceneObject connected = SceneObject.Template(() => Server("Connected")), empty = Server("New");
            rows.Holding(connected, empty);
            empty.Find("Text")!.Get<Label>()!.Text = "NEW";
            (w.connectedServer, w.newServer, w.guest) = (connected.Get<BrixObject>()!, empty, choice.Find("Guest")!.GetBelow<Label>(inactive: true));
        });
        Window.onOpenList.Bind(() => (choice.Active, servers.Active) = (false, true));
        Window.onLoginFinish.Bind(Window.OnLoginFinish);
    }

    public SceneObject Part { get; }
    public LoginWindow Window { get; }

    private SceneObject Choice() =>
        Layers(
            Primary(() => Window.GoogleLogin(), Icon("GoogleLogin", 64), Number("").Titled("계정시작").Tint(Look.Color.TextOnGold)).Named("Account").Pin(.5f, 1, 0, -280).Size(800, 116),
            Secondary(() => Window.GuestLogin(), Icon("friend", 48), Heading("")).Named("Guest").Pin(.5f, 1, 0, -150).Size(800, 108),
            Small("").Center().Titled("손님안내").Pin(.5f, 1, 0, -86).Size(1000, 36))
        .Cover();

    private static SceneObject Servers(SceneObject rows) =>
        Popup("", Scroll(0, rows).Height(ListHeight)).Titled("서버고르기").Hidden();

    /// <summary>A server by its name, and beside it who the player is there.</summary>
    private SceneObject Server(string name)
    {
        SceneObject row = Row(Heading("").Named("Server").GrowX(), Body("", Look.Color.TextSoft).Right().Named("Text")).Named(name);
        row.Add<BrixObject>();
        return row.Clickable(() => Window.SelectServer(row));
    }
}
