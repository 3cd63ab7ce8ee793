using Brix;
using Brix.Q5;
using Engine;

namespace Game.Tests.Screens.Social;

/// <summary>A new player in the chat, to whom others can be brought.</summary>
public abstract class SocialTest : ScreenTest
{
    private protected SocialTest(Who who = Who.New) : base(new(who)) => Hush();

    protected static Chattings Hub => Chattings.Instance;

    protected static UserWindow Profile => ProfileDoor.Window;

    /// <summary>The words of the lines that show, from the top.</summary>
    protected static string[] Lines => [.. Shown<ChattingItem>().Select(row => row.text.Text)];

    protected static string[] Listed => [.. Shown<ListedUser>().Select(row => row.Nickname)];

    protected static string ChatLine =>
        string.Join(" ", MainScreen.Instance!.ChatLine.GetAllBelow<Label>().Select(label => label.Text));

    protected static bool ChatHasDot => MainScreen.Instance!.Control("Chat").Get<NotificationReceive>()!.IsOn;

    protected static string Draft => Shown<InputField>().Single().Text;

    /// <summary>The warning about a value that a damaged document names and the tables lack.</summary>
    protected override bool IsMeant(string trouble) =>
        trouble.EndsWith("gets nothing from it.", StringComparison.Ordinal);

    protected static IEnumerable<T> Shown<T>() where T : Component => Doors.ScreenOf("Chat")!.GetAllBelow<T>();

    /// <summary>The figures of the field would talk in between.</summary>
    protected static void Hush()
    {
        Silence();
        // Each of these lets them talk again.
        WorldScene.Flow!.onOpened.Add(Silence);
        Scenario.Instance!.onStart.Add(_ => Silence());
        Scenario.Instance.onEnd.Add(_ => Silence());

        static void Silence()
        {
            Dialog.Instance!.Enabled = false;
            Dialog.Instance.DisableRandomTalk = true;
        }
    }

    protected static void Settle() => SteppedGame.Pass(16);

    private protected ChatGuest Guest(string nickname) => new(Play.Server, nickname, "C");

    /// <summary>Game and server end, and start again.</summary>
    protected void Restart()
    {
        Play.Restart(Play.Server.Restart);
        Hush();
    }

    /// <summary>Taps one control after the other.</summary>
    protected void Tap(params string[] controls)
    {
        foreach (string control in controls) Play.Tap(control);
        Settle();
    }

    protected void Write(string text)
    {
        Play.Tap("Message");
        SteppedGame.Type(text);
        SteppedGame.PressKey(Key.Enter);
        SteppedGame.Pass(3);
    }
}
