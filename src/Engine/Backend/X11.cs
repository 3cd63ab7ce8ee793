using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

/// <summary>What SDL leaves to the game where a window is one of X11's, as on most Linux desktops.</summary>
internal static unsafe partial class X11
{
    private const string Library = "libX11.so.6";
    private const int VisibilityNotify = 15, FullyObscured = 2, ClientMessage = 33, AskedByPlayer = 2;
    private const long VisibilityChange = 1 << 16, ToWindowManager = 1 << 19 | 1 << 20;

    private static nint display, watched;

    /// <summary>Whether other windows hide all of it. A desktop that blends windows never says so.</summary>
    public static bool Covered { get; private set; }

    /// <summary>
    /// X11 ends the program when it refuses a request, such as one for a driver that isn't there. SDL notices by
    /// itself what it didn't get, and says so in a way that the player can be told.
    /// </summary>
    public static void Survive()
    {
        if (NativeLibrary.TryLoad(Library, out _)) XSetErrorHandler(&Refused);
    }

    /// <summary>Asks for word whenever the window is covered or comes to light again.</summary>
    public static void Watch(SDL_Window* window)
    {
        SDL_PropertiesID properties = SDL_GetWindowProperties(window);
        display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        watched = (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        if (display == 0 || XGetWindowAttributes(display, watched, out WindowAttributes now) == 0) return;
        SDL_SetX11EventHook(&Hear, 0);
        XSelectInput(display, watched, now.OwnEvents | VisibilityChange);
    }

    public static void Forget()
    {
        Covered = false;
        display = 0;
    }

    /// <summary>
    /// Brings the watched window to the front. SDL would wait without end for one on another workspace; some window
    /// managers only mark that in the taskbar. False when the window isn't one of X11's.
    /// </summary>
    public static bool Activate()
    {
        if (display == 0) return false;
        var message = new Message
        {
            Type = ClientMessage,
            Window = watched,
            Kind = XInternAtom(display, "_NET_ACTIVE_WINDOW", 0),
            Format = 32,
            Source = AskedByPlayer,
        };
        XSendEvent(display, XDefaultRootWindow(display), 0, ToWindowManager, ref message);
        XFlush(display);
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(nint _, nint happened)
    {
        var e = (VisibilityEvent*)happened;
        if (e->Type == VisibilityNotify && e->Window == watched) Covered = e->State == FullyObscured;
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Refused(nint display, RefusedRequest* request)
    {
        Log.Warn($"X11 refuses request {request->Major}.{request->Minor}: error {request->Error}.");
        return 0;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct VisibilityEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public nint Window;
        [FieldOffset(40)] public int State;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RefusedRequest
    {
        [FieldOffset(32)] public byte Error;
        [FieldOffset(33)] public byte Major;
        [FieldOffset(34)] public byte Minor;
    }

    /// <summary>Only the events that this program asked for are read.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 136)]
    private struct WindowAttributes
    {
        [FieldOffset(104)] public long OwnEvents;
    }

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Message
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public nint Window;
        [FieldOffset(40)] public nint Kind;
        [FieldOffset(48)] public int Format;
        [FieldOffset(56)] public nint Source;
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport(Library)]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(Library)]
    private static partial int XSendEvent(nint display, nint window, int propagate, long mask, ref Message message);

    [LibraryImport(Library)]
    private static partial int XFlush(nint display);

    [LibraryImport(Library)]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, RefusedRequest*, int> handler);

    [LibraryImport(Library)]
    private static partial int XGetWindowAttributes(nint display, nint window, out WindowAttributes attributes);

    [LibraryImport(Library)]
    private static partial int XSelectInput(nint display, nint window, long events);
}
