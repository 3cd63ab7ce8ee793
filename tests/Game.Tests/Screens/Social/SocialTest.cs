using Brix;
using Brix.Q5;
using Engine;
using Game.Tests.Session;

namespace Game.Tests.Screens;

/// <summary>A new player in the chat, to whom others can be brought.</summary>
public abstract class SocialTest : IDisposable
{
    private protected readonly GamePlay play;

    private protected SocialTest(Who who = Who.New)
    {
        play = new(who);
        Hush();
    }

    protected static Chattings Hub => Chattings.Instance;

    protected static UserWindow Profile => ProfileDoor.Window;

    /// <summary>The words of the lines that show, from the top.</summary>
    protected static string[] Lines => [.. Shown<ChattingItem>().Select(row => row.text.Text)];

    protected static string[] Listed => [.. Shown<ListedUser>().Select(row => row.Nickname)];

    protected static string ChatLine =>
        string.Join(" ", MainScreen.Instance!.ChatLine.GetAllBelow<Label>().Select(label => label.Text));

    protected static bool ChatHasDot => MainScreen.Instance!.Control("Chat").Get<NotificationReceive>()!.IsOn;

    protected static string Draft => Shown<InputField>().Single().Text;

    public void Dispose()
    {
        // The warning about a value that a damaged document names and the tables lack is meant.
        string[] troubles = [.. play.Troubles.Where(trouble => !trouble.EndsWith("gets nothing from it.", StringComparison.Ordinal))];
        play.Dispose();
        GC.SuppressFinalize(this);
        Assert.Empty(troubles);
    }

    protected static IEnumerable<T> Shown<T>() where T : Component => Doors.ScreenOf("Chat")!.GetAllBelow<T>();

    /// <summary>The figures of the field would talk in between.</summary>
    protected static void Hush() => (Dialog.Instance!.Enabled, Dialog.Instance.DisableRandomTalk) = (false, true);

    protected static void Settle() => SteppedGame.Pass(16);

    private protected ChatGuest Guest(string nickname) => new(play.Server, nickname, "C");

    /// <summary>Game and server end, and start again.</summary>
    protected void Restart()
    {
        play.Restart(play.Server.Restart);
        Hush();
    }

    /// <summary>Taps one control after the other.</summary>
    protected void Tap(params string[] controls)
    {
        foreach (string control in controls) play.Tap(control);
        Settle();
    }

    protected void Write(string text)
    {
        play.Tap("Message");
        SteppedGame.Type(text);
        SteppedGame.PressKey(Key.Enter);
        SteppedGame.Pass(3);
    }
}
