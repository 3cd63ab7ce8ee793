using System.Diagnostics;
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

public sealed unsafe partial class Window
{
    private const int DropPumps = 20;
    private readonly HeldKey heldKey = new();
    private int dropping;
    private string composed = "";
    private SDL_Cursor* textCursor;
    private bool pointsAtText;
    private long touched = Stopwatch.GetTimestamp();

    /// <summary>How long a player may watch without touching anything before the screen may darken and lock.</summary>
    internal TimeSpan Attention { get; set; } = TimeSpan.FromMinutes(5);

    /// <summary>Takes in what happened since the last call.</summary>
    public void Pump()
    {
        FollowTextArea();
        FollowPointer();
        if (Input.Events.Count > 0) touched = Stopwatch.GetTimestamp();
        // A game that is left open must not keep the screen from locking.
        bool awake = Screen.NeverSleep && Screen.Focused && !Screen.Minimised
            && Stopwatch.GetElapsedTime(touched) < Attention;
        if (SDL_ScreenSaverEnabled() == awake) KeepAwake(awake);
        while (SystemEvents.Take(out SDL_Event e)) Handle(e);
        Screen.Covered = X11.Covered || SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_OCCLUDED);
    }

    private static void KeepAwake(bool awake)
    {
        if (awake) SDL_DisableScreenSaver();
        else SDL_EnableScreenSaver();
    }

    private void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED: Closing = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_SAFE_AREA_CHANGED:
                Measure();
                SceneLoop.Current.DrawNext();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: SceneLoop.Current.DrawNext(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                Measure();
                LimitSize(Size);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOVED or SDL_EventType.SDL_EVENT_WINDOW_RESIZED: NotePlace(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED: Screen.Minimised = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                Screen.Minimised = false;
                NotePlace();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: Screen.Focused = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Screen.Focused = false;
                Input.ReleaseAll();
                // Windows forgets the syllable that is being composed, where others hand it over.
                if (OperatingSystem.IsWindows() && composed.Length > 0) Input.Feed(new(InputKind.Text, Text: composed));
                composed = "";
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.Feed(new(InputKind.PointerMove, 0, ToPixels(e.motion.x, e.motion.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN: Input.Feed(Button(InputKind.PointerDown, e.button)); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP: Input.Feed(Button(InputKind.PointerUp, e.button)); break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Feed(new(InputKind.Wheel, 0, new(e.wheel.x, e.wheel.y)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: Input.Feed(Finger(InputKind.PointerDown, e.tfinger)); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: Input.Feed(Finger(InputKind.PointerMove, e.tfinger)); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: Input.Feed(Finger(InputKind.PointerUp, e.tfinger)); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: Input.Feed(Finger(InputKind.PointerCancel, e.tfinger)); break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN: Input.Feed(KeyEvent(InputKind.KeyDown, e.key)); break;
            case SDL_EventType.SDL_EVENT_KEY_UP: Input.Feed(KeyEvent(InputKind.KeyUp, e.key)); break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED when !e.adevice.recording && OperatingSystem.IsLinux():
                SoundDevice.LookAnew();
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                composed = e.edit.GetText() ?? "";
                if (composed.Length > 0) heldKey.Interrupt();
                Input.Feed(new(InputKind.Composition, Text: composed));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                composed = "";
                Input.Feed(new(InputKind.Text, Text: e.text.GetText() ?? ""));
                break;
        }
    }

    private InputEvent Button(InputKind kind, in SDL_MouseButtonEvent e) =>
        new(
            kind,
            0,
            ToPixels(e.x, e.y),
            e.Button switch
            {
                SDLButton.SDL_BUTTON_LEFT => 0,
                SDLButton.SDL_BUTTON_RIGHT => 1,
                SDLButton.SDL_BUTTON_MIDDLE => 2,
                _ => 3,
            });

    private static InputEvent Finger(InputKind kind, in SDL_TouchFingerEvent e) =>
        new(kind, 1 + (int)((ulong)e.fingerID % int.MaxValue), new(e.x * Screen.Width, (1 - e.y) * Screen.Height));

    private InputEvent KeyEvent(InputKind kind, in SDL_KeyboardEvent e)
    {
        KeyModifiers modifiers = KeyModifiers.None;
        if ((e.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0) modifiers |= KeyModifiers.Shift;
        if ((e.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0) modifiers |= KeyModifiers.Control;
        if ((e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0) modifiers |= KeyModifiers.Alt;
        Key key = KeyOf(e.key);
        bool held = kind == InputKind.KeyDown
            && heldKey.Press(key, TimeSpan.FromMicroseconds((long)(e.timestamp / 1000)));
        return new(kind, Key: key, Modifiers: modifiers, Repeat: e.repeat && held);
    }

    private static Key KeyOf(SDL_Keycode code) => code switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(code - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.D0 + (int)(code - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(code - SDL_Keycode.SDLK_F1),
        SDL_Keycode.SDLK_ESCAPE => Key.Escape,
        SDL_Keycode.SDLK_AC_BACK => Key.Back,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        _ => Key.None,
    };

    /// <summary>Window units from the upper left corner to pixels from the lower left one.</summary>
    private Vector2 ToPixels(float x, float y)
    {
        float density = SDL_GetWindowPixelDensity(window);
        return new(x * density, Screen.Height - y * density);
    }

    /// <summary>The pointer looks over a text field as it does elsewhere on the desktop.</summary>
    private void FollowPointer()
    {
        if (Input.PointsAtText == pointsAtText) return;
        pointsAtText = Input.PointsAtText;
        if (textCursor == null) textCursor = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT);
        SDL_SetCursor(pointsAtText ? textCursor : SDL_GetDefaultCursor());
    }

    /// <summary>Typing is on exactly while a text field asks for it; the system's candidates open beside it.</summary>
    private void FollowTextArea()
    {
        // The system gives up a syllable only when typing ends, and hands it over a moment later.
        // If typing is still off by then, the next letter slips past the composing.
        if (Input.TakeInterruption())
        {
            SDL_StopTextInput(window);
            SDL_StartTextInput(window);
            dropping = DropPumps;
        }
        else if (dropping > 0) dropping--;
        if (dropping > 0 || Input.TextArea == textArea) return;
        textArea = Input.TextArea;
        if (textArea is not { } area)
        {
            SDL_StopTextInput(window);
            return;
        }
        float density = SDL_GetWindowPixelDensity(window);
        var place = new SDL_Rect
        {
            x = (int)(area.X / density),
            y = (int)((Screen.Height - area.YMax) / density),
            w = (int)(area.Width / density),
            h = (int)(area.Height / density),
        };
        SDL_SetTextInputArea(window, &place, 0);
        if (!SDL_TextInputActive(window)) SDL_StartTextInput(window);
    }
}
