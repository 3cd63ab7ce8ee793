using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

// What the desktop shows around the picture: size, title and icon.
public sealed unsafe partial class Window
{
    /// <summary>What the frame and its title take of the screen's height.</summary>
    private const int TitleHeight = 40;

    private int shortestSide;

    public string Title { set => SDL_SetWindowTitle(window, value); }

    /// <summary>Tells of a fault in a box of the system's own, where it has one; no window is needed.</summary>
    public static void Tell(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    public void SetIcon(Picture icon) =>
        PictureFile.AsSurface(icon, surface => SDL_SetWindowIcon(window, (SDL_Surface*)surface));

    /// <summary>
    /// No side can be dragged below this, and a window that the screen has made narrower lies down instead.
    /// </summary>
    public void KeepReadable(int side)
    {
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        shortestSide = side;
        if (width < side) Turn(upright: false);
        else SDL_SetWindowMinimumSize(window, side, Math.Min(side, height));
    }

    /// <summary>
    /// Swaps the sides of the window when it stands the other way. It stays on the screen, even if it gets small.
    /// </summary>
    public void Turn(bool upright)
    {
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        if (height > width == upright) return;
        // One that had to shrink to stand upright gets its size back.
        float narrow = Math.Min(width, height);
        float grown = narrow < shortestSide ? Math.Min(wanted.Width, wanted.Height) / narrow : 1;
        (width, height) = Fitting((int)MathF.Round(height * grown), (int)MathF.Round(width * grown));
        SDL_SetWindowMinimumSize(window, Math.Min(shortestSide, width), Math.Min(shortestSide, height));
        SDL_SetWindowSize(window, width, height);
        // Where it was, its longer side might stick out of the screen.
        SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
        SDL_SyncWindow(window);
        Measure();
    }

    /// <summary>The wanted size, or the largest of that shape that the display has room for.</summary>
    private static (int Width, int Height) Fitting(int width, int height)
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room)) return (width, height);
        float scale = MathF.Min(1, MathF.Min((float)room.w / width, (float)(room.h - TitleHeight) / height));
        return ((int)(width * scale), (int)(height * scale));
    }
}
