using System.Numerics;
using Brix;
using Brix.Q5;
using Engine;
using static Play.SteppedGame;

namespace Game.Tests.Play;

/// <summary>
/// Pointer and keys at a person's speed, while the game goes on. A control that isn't there is no fault: the player
/// shrugs and does something else.
/// </summary>
internal sealed class Fingers(Action afterFrame)
{
    private const float Frame = .2f, BetweenPresses = .6f;

    /// <summary>What puts away the things that come by themselves or after a press.</summary>
    private static readonly string[] waysOn =
    [
        "TutorialCursor", "TutorialWindow/Next", "Offline/Collect", "Reward/Confirm", "ArtifactsRaised/Confirm",
        "DuelResult/Confirm", "ArenaResult/Confirm",
    ];

    public void Wait(double seconds)
    {
        for (double passed = 0; passed < seconds - .01; passed += Frame)
        {
            SceneLoop.Current.Advance(Frame);
            afterFrame();
        }
    }

    public bool WaitFor(Func<bool> reached, double seconds)
    {
        for (double end = Clock.RealTime + seconds; !reached(); Wait(Frame))
            if (Clock.RealTime > end) return false;
        return true;
    }

    /// <summary>Presses the first of the controls that is live.</summary>
    public bool Tap(params string[] names)
    {
        PutAway();
        return names.Any(name => Press(Live(name)));
    }

    /// <summary>Taps until none of the controls is live any more.</summary>
    public bool TapAll(params string[] names)
    {
        const int most = 60;
        int taps = 0;
        while (taps < most && Tap(names)) taps++;
        return taps > 0;
    }

    /// <summary>Switches a tab, a cell or a switch on, unless it is. He waits a moment for it to show.</summary>
    public bool Choose(string name)
    {
        const double loading = 3;
        return WaitFor(() =>
        {
            PutAway();
            return Live(name) is { } control && (control is Toggle { IsOn: true } || Press(control));
        }, loading);
    }

    /// <summary>Keeps a repeating button down for as long as it works and there is a reason to.</summary>
    public bool Hold(string name, Func<bool>? wanted = null)
    {
        PutAway();
        return Press(Live(name), wanted ?? (() => true));
    }

    public bool Press(Selectable? control, Func<bool>? holding = null)
    {
        const double longestHold = 10;
        if (control is not { Alive: true, Usable: true } || !HitTest.IsOnTop(control.Revealed().Object)) return false;
        Vector2 at = HitTest.MiddleOf(control.Object);
        Input.Feed(new(InputKind.PointerMove, Position: at));
        Input.Feed(new(InputKind.PointerDown, Position: at));
        Pass(1);
        if (holding is not null) WaitFor(() => !control.Alive || !control.Usable || !holding(), longestHold);
        Input.Feed(new(InputKind.PointerUp, Position: at));
        Wait(BetweenPresses);
        return true;
    }

    /// <summary>Reads the tutorial, takes the reward, and wakes the game.</summary>
    public void PutAway()
    {
        if (Cache.MainCamera is { Enabled: false } && Live("Unlock") is not null) Escape();
        while (IsInterrupted && waysOn.Any(name => Press(Live(name)))) Wait(Frame);
    }

    /// <summary>Closes one screen after the other, until only the fight is left.</summary>
    public void GoHome()
    {
        const int deepest = 8;
        for (int screens = 0; screens < deepest; screens++)
        {
            PutAway();
            if (!StandInPanel.IsOpen && !Doors.All.Any(door => Doors.IsOpen(door.Name))) return;
            Escape();
        }
    }

    private static bool IsInterrupted =>
        Tutorial.IsOpen || MainScreen.Instance!.Popups.GetAllBelow<PopupWindow>().Any();

    private void Escape()
    {
        PressKey(Key.Escape);
        Wait(BetweenPresses);
    }
}
