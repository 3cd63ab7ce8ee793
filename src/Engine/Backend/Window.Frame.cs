using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

// What the desktop shows around the picture.
public sealed unsafe partial class Window
{
    public string Title { set => SDL_SetWindowTitle(window, value); }

    /// <summary>Tells of a fault in a box of the system's own, where it has one; no window is needed.</summary>
    public static void Tell(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    public void SetIcon(Picture icon) =>
        PictureFile.AsSurface(icon, surface => SDL_SetWindowIcon(window, (SDL_Surface*)surface));
}
