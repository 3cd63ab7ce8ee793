/*
 * Drives the real Window on a virtual screen, with mouse, keys and window commands sent from
 * outside through VirtualScreen.Do and some events pushed straight into SDL. Each test closes
 * Snapshot before it opens its window. Since the system answers in its own time, the tests pump
 * the window until a condition holds or their patience ends. Those about size and place follow
 * `left`, the last DesktopPlace that Placed reported, whose size is in units before the display's
 * enlargement.
 */
using System.Diagnostics;
using System.Numerics;
using Engine.Backend;
using SDL;
using static SDL.SDL3;

namespace Engine.Tests.Devices;

/// <summary>The real window on a virtual screen.</summary>
public class WindowTests : SceneTest
{
    [FactWith(Need.Screen)]
    public void TheWindowShowsTheFrameFollowsItsSizeAndHearsThePlayer()
    {
        using var screen = new VirtualScreen();
        Snapshot.Close();
        using var window = new Window("lantern", 400, 300);
        // Graphics counts from the bottom, so the second rectangle, which begins at half the
        // height, is the upper half. It goes over the blue that was laid on everything.
        SceneLoop.Current.Draw += () =>
        {
            // Red above, blue below.
            Graphics.Device.Clear(new(0, 0, 1), new(0, 0, Screen.Width, Screen.Height));
            Graphics.Device.Clear(new(1, 0, 0), new(0, Screen.Height / 2, Screen.Width, Screen.Height));
        };
        // Runs at least one frame before it asks, so Until(() => true) means a single turn.
        void Until(Func<bool> done, string what)
        {
            var patience = Stopwatch.StartNew();
            do
            {
                Assert.True(patience.Elapsed.TotalSeconds < 60, "Waited in vain for " + what);
                window.Pump();
                Frame();
                window.Present();
            }
            while (!done());
        }

        Until(() => true, "the window to appear");
        VirtualScreen.Do("search --sync --onlyvisible --name lantern windowmove %1 100 100 windowfocus %1");
        // The window's top is at 100 and its middle at 250, so 150 lies in the red and 350 in the
        // blue.
        Until(() => screen.At(300, 150) == "#FF0000" && screen.At(300, 350) == "#0000FF", "the picture");

        VirtualScreen.Do("search --name lantern windowsize %1 500 600");
        Until(() => (Screen.Width, Screen.Height) == (500, 600), "the new size");
        // The window now reaches to 600 and 700. Both points lie near its right edge, where
        // nothing was drawn at the former size; 390 is just above the middle at 400.
        Until(() => screen.At(590, 390) == "#FF0000" && screen.At(590, 690) == "#0000FF", "the larger picture");

        // The window is upright already, so it has to lie down first and then get its former size
        // back.
        foreach (bool upright in (bool[])[false, true])
        {
            Screen.Turn(upright);
            Until(() => (Screen.Width, Screen.Height) == (upright ? (500, 600) : (600, 500)), "the turned window");
        }

        // Turning has put it in the middle of the screen.
        VirtualScreen.Do("search --name lantern windowmove %1 100 100");
        Until(() => screen.At(110, 110) == "#FF0000" && screen.At(590, 690) == "#0000FF", "the window in its place");
        VirtualScreen.Do("mousemove 150 120 mousedown 1");
        Until(() => Input.Down, "the press");
        // The pointer is 50 from the left edge and 20 below the top; counted from the bottom of
        // 600 that is 580.
        Assert.Equal(new Vector2(50, 580), Input.Position);
        VirtualScreen.Do("mouseup 1");
        Until(() => Input.Up, "the release");
        // Button 5 is the wheel turned down.
        VirtualScreen.Do("click 5");
        Until(() => Input.Wheel.Y < 0, "the wheel");
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, .5f, .25f);
        Until(() => Input.Down, "the finger");
        // A finger's place is a share of the window counted from the top: half of 500 is 250, and
        // a quarter down from 600 leaves 450.
        Assert.Equal(new Vector2(250, 450), Input.Position);
        Touch(SDL_EventType.SDL_EVENT_FINGER_MOTION, .5f, .5f);
        Until(() => Input.Position == new Vector2(250, 300), "the finger's way");
        Touch(SDL_EventType.SDL_EVENT_FINGER_UP, .5f, .5f);
        Until(() => Input.Up, "the finger to be lifted");
        window.Title = "lantern parade";
        Assert.True(VirtualScreen.Sees("parade"));

        Input.TextArea = new(0, 0, 100, 40);
        Until(() => true, "typing to begin");
        VirtualScreen.Do("type a");
        Until(() => Input.Committed == "a", "the letter");
        VirtualScreen.Do("key ctrl+shift+Left");
        Until(() => Input.Events.Any(e => e is
        {
            Key: Key.Left, Modifiers: KeyModifiers.Control | KeyModifiers.Shift,
        }), "a key with others held");
        VirtualScreen.Do("key Escape");
        Until(() => Input.BackReleased, "the back key");

        // Setting it and taking it back shows that the usual pointer returns.
        foreach (bool text in (bool[])[true, false])
        {
            Input.PointsAtText = text;
            Until(() => HasOwnCursor() == text, "the pointer's other shape");
        }

        Screen.NeverSleep = true;
        Until(() => !SDL_ScreenSaverEnabled(), "the screen to be kept awake");
        // NeverSleep is still set, but with no time of attention left the screen may lock again.
        window.Attention = TimeSpan.Zero;
        Until(() => SDL_ScreenSaverEnabled(), "its leave to lock");

        // The wait runs inside Cover, as the other window only exists until that action returns.
        Cover(() => Until(() => Screen.Covered, "word that nobody sees it"));
        Until(() => !Screen.Covered, "word that it is seen again");
    }

    [FactWith(Need.Screen | Need.Manager)]
    public void AWindowThatIsMaximisedFirstOfAllKeepsItsOwnSize()
    {
        using var screen = new VirtualScreen();
        using var manager = new WindowManager();
        Snapshot.Close();
        using var window = new Window("lantern", 300, 400);
        DesktopPlace? left = null;
        window.Placed += place => left = place;
        window.Present();
        // Ten above the window's own area is the title bar that the manager adds.
        VirtualScreen.Do("search --sync --onlyvisible --name lantern mousemove --sync --window %1 100 -10");
        VirtualScreen.Do("click --repeat 2 --delay 50 1");
        for (var patience = Stopwatch.StartNew(); left is not { Maximised: true }; window.Pump())
            Assert.True(patience.Elapsed.TotalSeconds < 30, $"Waited in vain for the new place; it is {left}.");
        // No ordinary place was reported before, yet the maximised one must carry the size to go
        // back to, not that of the screen.
        Assert.Equal((300, 400), (left.Width, left.Height));
    }

    [FactWith(Need.Screen | Need.Manager)]
    public void AMaximisedWindowKeepsItsOwnSizeAndComesBackMaximisedAtAnotherScale()
    {
        using var screen = new VirtualScreen();
        using var manager = new WindowManager();
        Snapshot.Close();
        DesktopPlace? left = null;
        using (Window window = Open(enlarged: 1))
        {
            window.Present();
            VirtualScreen.Do("search --sync --onlyvisible --name lantern windowmove %1 100 100 windowsize %1 420 500");
            // The new size has to be reported before the window is maximised, or the place would
            // still hold the old one.
            Until(window, () => left is { Width: 420, Height: 500, Maximised: false });
            // As a player does it, on the title.
            VirtualScreen.Do("mousemove 300 110 click --repeat 2 --delay 50 1");
            Until(window, () => left is { Maximised: true });
        }
        Assert.Equal((420, 500), (left!.Width, left.Height));

        using (Window window = Open(enlarged: 2))
        {
            // Upright, it would be too narrow here.
            window.KeepReadable(400);
            window.Restore(left);
            // At double scale 420 would be 840 pixels wide, so only a maximised window on the
            // screen of 1280 gets past 1200.
            Until(window, () => Screen.Width > 1200);
            Assert.True(left.Maximised);
        }

        Window Open(float enlarged)
        {
            // The scale has to be set before the window is made. It is reset right after, so that
            // later windows don't inherit it.
            SDL_SetHint(SDL_HINT_VIDEO_X11_SCALING_FACTOR, $"{enlarged}");
            var window = new Window("lantern", 300, 400);
            SDL_ResetHint(SDL_HINT_VIDEO_X11_SCALING_FACTOR);
            window.Placed += place => left = place;
            return window;
        }

        void Until(Window window, Func<bool> done)
        {
            for (var patience = Stopwatch.StartNew(); !done(); window.Pump())
            {
                window.Present();
                Assert.True(patience.Elapsed.TotalSeconds < 30, $"Waited in vain for the new place; it is {left}.");
            }
        }
    }

    [TheoryWith(Need.Screen)]
    [InlineData(true)]
    [InlineData(false)]
    public unsafe void TheGameIsShownAtItsPaceUntilItIsClosedAndEndsInOrder(bool byPlayer)
    {
        using var screen = new VirtualScreen();
        Snapshot.Close();
        using var window = new Window("lantern", 400, 300);
        // Puts the window where the point read below, 300 and 250, lies inside it.
        window.Restore(new(100, 100, 400, 300, Maximised: false));
        Clock.TargetFrameRate = 20;
        int frames = 0;
        double played = 0;
        string seen = "";
        // Blue turns to red after five frames, so red in the tenth shows that the screen keeps up
        // with the game.
        SceneLoop.Current.Draw += () =>
            Graphics.Device.Clear(frames > 5 ? new(1, 0, 0) : new(0, 0, 1), new(0, 0, Screen.Width, Screen.Height));
        SceneLoop.Current.LateHook += delta =>
        {
            played += delta;
            // From the tenth frame on the end is asked for, by the player's quit event or by the
            // game itself.
            if (++frames < 10) return;
            seen = screen.At(300, 250);
            var closing = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
            if (byPlayer) SDL_PushEvent(&closing);
            else SceneLoop.Current.AskToEnd();
        };
        var real = Stopwatch.StartNew();
        window.Run(TimeProvider.System);
        Assert.Equal("#FF0000", seen);
        // The frame that asks is finished, and one or two more may follow.
        Assert.InRange(frames, 10, 12);
        // Ten frames at 20 a second take about half a second. The time played may not exceed what
        // really passed.
        Assert.InRange(played, .3, real.Elapsed.TotalSeconds);
        Assert.True(Scenes.Quitting);
        // A busy machine may have been late.
        TakeLog();
    }

    [FactWith(Need.Screen | Need.Manager)]
    public void AWindowThatWasPutAwayComesForwardWhenItIsAskedFor()
    {
        using var screen = new VirtualScreen();
        using var manager = new WindowManager();
        Snapshot.Close();
        using var window = new Window("lantern", 300, 400);
        window.Present();
        Until(() => Screen.Focused);
        VirtualScreen.Do("search --name lantern windowminimize %1");
        // Waits until it is really away, or the last wait could be content with the state before.
        Until(() => Screen.Minimised && !Screen.Focused);
        window.ComeForward();
        Until(() => !Screen.Minimised && Screen.Focused);

        void Until(Func<bool> done)
        {
            for (var patience = Stopwatch.StartNew(); !done(); window.Pump())
                Assert.True(patience.Elapsed.TotalSeconds < 30, "Waited in vain for the window.");
        }
    }

    [FactWith(Need.Screen)]
    public void TheWindowGrowsWithWhatTheDisplayEnlargesAndStandsWhereItWasLeft()
    {
        using var screen = new VirtualScreen();
        Snapshot.Close();
        DesktopPlace? left = null;
        using (Window window = Open(enlarged: 1.5f))
        {
            // 200 by 300, enlarged by one and a half.
            Assert.Equal((300, 450), (Screen.Width, Screen.Height));
            VirtualScreen.Do("search --sync --onlyvisible --name lantern windowmove %1 40 50 windowsize %1 600 330");
            Until(window, place => place is { X: 40, Width: 400 });
        }
        var old = new DesktopPlace(40, 50, 400, 220, Maximised: false);
        // 600 by 330 pixels are 400 by 220 at this scale, while the position stays in pixels.
        Assert.Equal(old, left);

        using (Window window = Open(enlarged: 2))
        {
            window.Restore(old);
            // The same place at double scale: 400 by 220 become 800 by 440 pixels.
            Assert.Equal((800, 440), (Screen.Width, Screen.Height));
            // The screen was wider then.
            window.Restore(old with { X = 800 });
            // A window 800 wide on a screen of 1280 can start at 480 at most, so it is moved back
            // in.
            Until(window, place => place is { X: 480, Y: 50 });
            window.Restore(old with { X = 5000, Width = 4000, Height = 2000 });
            // 8000 by 4000 pixels don't fit. The width shrinks to 1280 and the height with it, so
            // that it stays half the width.
            Assert.Equal((1280, 640), (Screen.Width, Screen.Height));
            // It filled the screen to the last pixel.
            window.Restore(new(0, 0, 640, 512, Maximised: false));
            Assert.Equal((1280, 1024), (Screen.Width, Screen.Height));

            // Nobody maximises it here, so after a moment it counts where it stands.
            window.Restore(old with { Maximised = true });
            Thread.Sleep(TimeSpan.FromSeconds(3.2));
            VirtualScreen.Do("search --name lantern windowmove %1 70 80");
            Until(window, place => place is { X: 70, Y: 80, Maximised: false });
        }

        void Until(Window window, Predicate<DesktopPlace?> done)
        {
            for (var patience = Stopwatch.StartNew(); !done(left); window.Pump())
                Assert.True(patience.Elapsed.TotalSeconds < 60, $"Waited in vain for the new place; it is {left}.");
        }

        Window Open(float enlarged)
        {
            SDL_SetHint(SDL_HINT_VIDEO_X11_SCALING_FACTOR, $"{enlarged}");
            var window = new Window("lantern", 200, 300);
            SDL_ResetHint(SDL_HINT_VIDEO_X11_SCALING_FACTOR);
            window.Placed += place => left = place;
            window.Pump();
            // One turn of the window, so that size and place are in force before the test reads
            // them.
            window.Present();
            return window;
        }
    }

    [FactWith(Need.Screen)]
    public void AWindowThatTheScreenHasMadeTooNarrowLiesDownInItsFullSize()
    {
        using var screen = new VirtualScreen();
        Snapshot.Close();
        using var window = new Window("lantern", 720, 1280);
        // On a screen 1024 high the window may be 984 high, and 720 shrinks in proportion: 984 *
        // 720 / 1280 is 553.5, so 554.
        Assert.Equal((554, 984), (Screen.Width, Screen.Height));
        window.KeepReadable(600);
        // 554 is less than the 600 asked for, so it lies down, with the size it was made with and
        // not the shrunken one.
        Assert.Equal((1280, 720), (Screen.Width, Screen.Height));
        window.Restore(new(0, 0, 720, 1280, Maximised: false));
        // Upright this place would be cut to 554 again, so it lies down as well.
        Assert.Equal((1280, 720), (Screen.Width, Screen.Height));
        // One that the player has turned himself stands so after a restart too.
        window.Restore(new(0, 0, 554, 984, Maximised: false));
        // This size fits the screen without being cut, so it is kept although it is narrower than
        // 600.
        Assert.Equal((554, 984), (Screen.Width, Screen.Height));
    }

    [FactWith(Need.Screen)]
    public void AWindowThatIsTurnedBackHasItsFormerSizeUnlessItWasResized()
    {
        using var screen = new VirtualScreen();
        Snapshot.Close();
        using var window = new Window("lantern", 1200, 700);
        // Upright, 700 by 1200 is cut to a height of 984, which leaves a width of 574. Turning
        // back must give 1200 by 700 again and not the cut size swapped, so nothing is lost
        // however often it is turned.
        foreach (bool upright in (bool[])[true, false, true])
        {
            window.Turn(upright);
            Assert.Equal(upright ? (574, 984) : (1200, 700), (Screen.Width, Screen.Height));
        }
        window.Restore(new(0, 0, 500, 800, Maximised: false));
        window.Turn(upright: false);
        // The size has been set anew, so the remembered 1200 by 700 no longer counts and the sides
        // are just swapped.
        Assert.Equal((800, 500), (Screen.Width, Screen.Height));
    }

    /// <summary>
    /// Pushes a finger's event as SDL would; `x` and `y` run from 0 to 1 across the window, counted
    /// from the top left.
    /// </summary>
    private static unsafe void Touch(SDL_EventType type, float x, float y)
    {
        var touch = new SDL_Event { tfinger = new() { type = type, fingerID = (SDL_FingerID)1, x = x, y = y } };
        SDL_PushEvent(&touch);
    }

    private static unsafe bool HasOwnCursor() => SDL_GetCursor() != SDL_GetDefaultCursor();

    /// <summary>Puts another window over the whole screen for a while.</summary>
    private static unsafe void Cover(Action meanwhile)
    {
        // As large as the virtual screen, so no part of the game's window stays in sight.
        SDL_Window* cover = SDL_CreateWindow("cover", 1280, 1024, 0);
        SDL_SetWindowPosition(cover, 0, 0);
        meanwhile();
        SDL_DestroyWindow(cover);
    }
}
