using Brix;
using Brix.Q5;
using Engine;
using static Play.SteppedGame;

namespace Game.Tests.Monkey;

/// <summary>
/// What a player does who wants to see the fight again: through the title by its buttons, then Escape.
/// </summary>
internal sealed class WayBack(MonkeyGame game)
{
    /// <summary>Longer than the longest script or advert, in seconds.</summary>
    private const double Patience = 90;

    /// <summary>The first of these that can be pressed leads on.</summary>
    private static readonly string[] title = ["Confirm", "No", "Close", "Guest", "Skip", "Start"];

    private int names;

    /// <summary>Nothing lies over the main screen but, in a wide window, the sheet of its column.</summary>
    private static bool IsClear =>
        (MainScreen.IsWide || Doors.Sheet is null) && !Tutorial.IsOpen && Live("Menu") is not null;

    /// <exception cref="TimeoutException">There is no way.</exception>
    public void ToTheFight()
    {
        double waited = 0;
        for (int steps = 0; ; steps++)
        {
            if (SceneLoop.Current.Ending) game.Reopen();
            if (!MonkeyGame.IsInGame) ThroughTheTitle();
            double began = Clock.RealTime;
            if (IsClear && Fights()) return;
            if (!IsClear) StepBack();
            Hand.Wait(.3);
            if ((waited += Clock.RealTime - began) < Patience) continue;
            throw new TimeoutException(
                $"No way back to a running fight: {WorldScene.Flow!.Now} of {Field.Instance!.FieldID} at the pace "
                + $"{Clock.TimeScale}, with the doors "
                + $"{string.Join(", ", Doors.All.Select(d => d.Name).Where(Doors.IsOpen))}. "
                + $"A tap finds {HitTest.At(new(Screen.Width / 2, Screen.Height / 2))?.Path}.");
        }
    }

    public void ThroughTheTitle()
    {
        for (int steps = 0; !MonkeyGame.IsInGame; steps++)
        {
            if (steps > 600) throw new TimeoutException("No way through the title. It says: " + SteppedGame.Words);
            if (SceneLoop.Current.Ending) game.Reopen();
            if (Live("Name") is InputField name) Sign(name);
            else if (Live("Leave") is not null) Follow("A", "Leave");
            else if (title.Select(Live).FirstOrDefault(control => control is not null) is { } next) Tap(next);
            Hand.Wait(.3);
        }
    }

    /// <summary>Taps these controls one after the other, as far as each is there in its turn.</summary>
    public static void Follow(params ReadOnlySpan<string> controls)
    {
        foreach (string name in controls)
        {
            if (Live(name) is not { } control) return;
            Tap(control);
            Hand.Wait(.5);
        }
    }

    private static bool Fights()
    {
        var before = StagePlay.Instance!.FieldTime;
        Hand.Wait(.25);
        return WorldScene.Flow!.Now == StageFlow.Phase.Fight && StagePlay.Instance.FieldTime > before;
    }

    private static void StepBack()
    {
        if (Tutorial.IsOpen && Live("TutorialCursor") is { } cursor) Tap(cursor);
        else PressKey(Key.Escape);
    }

    private static void Tap(Selectable control) => Hand.Tap(HitTest.MiddleOf(control.Object));

    private void Sign(InputField name)
    {
        Tap(name);
        PressKey(Key.End);
        for (int i = name.Text.Length; i > 0; i--) PressKey(Key.Backspace);
        Type($"원숭이{++names}");
        if (Live("Send") is { } send) Tap(send);
    }
}
