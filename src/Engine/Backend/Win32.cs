using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

/// <summary>
/// What SDL leaves to the game where a window is one of Windows': it is told there that the player signs out or shuts
/// the computer down, and may be gone as soon as it has heard that.
/// </summary>
internal static unsafe partial class Win32
{
    private const string Library = "user32";
    private const int Procedure = -4;
    private const uint EndOfSession = 0x16;

    private static nint before;

    public static void Watch(SDL_Window* window)
    {
        nint handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        if (handle != 0)
            before = SetWindowLongPtrW(
                handle, Procedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&Hear);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint Hear(nint window, uint message, nint isEnding, nint reason)
    {
        if (message == EndOfSession && isEnding != 0)
        {
            SceneLoop.Current.AskToEnd();
            SceneLoop.Current.Quit();
        }
        return CallWindowProcW(before, window, message, isEnding, reason);
    }

    [LibraryImport(Library)]
    private static partial nint SetWindowLongPtrW(nint window, int index, nint value);

    [LibraryImport(Library)]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint word, nint data);
}
