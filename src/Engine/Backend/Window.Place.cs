using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

// Its size and place. The game names sizes as they are at 100 %; a display may enlarge what it shows.
public sealed unsafe partial class Window
{
    /// <summary>What the frame and its title take of the screen's height.</summary>
    private const int TitleHeight = 40;

    /// <summary>How long the system may take to maximise it. Some window managers never do.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(3);

    private int shortestSide;
    private DesktopPlace? place;
    private bool maximising;
    private long asked;
    private ((int Width, int Height) From, (int Width, int Height) To) turned;

    /// <summary>Raised when the player has moved it, resized it or maximised it.</summary>
    public event Action<DesktopPlace>? Placed;

    /// <summary>
    /// Window units for one unit of a size that the game names. Where units are larger than pixels, the system has
    /// enlarged them already.
    /// </summary>
    private float Scale => SDL_GetWindowDisplayScale(window) / SDL_GetWindowPixelDensity(window);

    private (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>
    /// No side can be dragged below this, and a window that the screen has made narrower lies down instead.
    /// </summary>
    public void KeepReadable(int side)
    {
        shortestSide = side;
        if (Size.Width < side * Scale) Turn(upright: false);
        else LimitSize(Size);
    }

    /// <summary>
    /// Swaps the sides of the window when it stands the other way. Turned back, it has its former size again, unless
    /// it was resized in between. One that had to shrink gets the game's own size back, as far as the screen has room
    /// for it.
    /// </summary>
    public void Turn(bool upright)
    {
        (int Width, int Height) before = Size;
        if (before.Height > before.Width == upright) return;
        SDL_RestoreWindow(window);
        Stand(before == turned.To ? Fitting(turned.From.Width, turned.From.Height) : Swapped(before, upright));
        turned = (before, Size);
    }

    private (int Width, int Height) Swapped((int Width, int Height) size, bool upright)
    {
        (int width, int height) = size;
        bool shrunk = Math.Min(width, height) < shortestSide * Scale;
        (float one, float other) = shrunk ? (wanted.Width * Scale, wanted.Height * Scale) : (width, height);
        float narrow = MathF.Min(one, other), wide = MathF.Max(one, other);
        return upright ? Fitting(narrow, wide) : Fitting(wide, narrow);
    }

    /// <summary>Puts it where it once stood, as far as the displays of today allow.</summary>
    public void Restore(DesktopPlace place)
    {
        // Scale and room are those of the display on which it stands.
        if (DisplayAt(place.X + place.Width / 2, place.Y) is not null)
        {
            SDL_SetWindowPosition(window, place.X, place.Y);
            SDL_SyncWindow(window);
        }
        (int width, int height) = Fitting(place.Width * Scale, place.Height * Scale, hasStood: true);
        Stand((width, height));
        if (DisplayAt(place.X + width / 2, place.Y) is { } room)
        {
            // The title stays in sight, even if the foot of a window as tall as the screen doesn't.
            int lowest = Math.Max((int)(TitleHeight * Scale), room.h - height);
            SDL_SetWindowPosition(window,
                Math.Clamp(place.X, room.x, Math.Max(room.x, room.x + room.w - width)),
                Math.Clamp(place.Y, room.y, room.y + lowest));
        }
        // Before it is maximised: turning it later would undo that. One that was left as narrow may stay so.
        if (width < (int)(place.Width * Scale)) KeepReadable(shortestSide);
        else LimitSize(Size);
        if (place.Maximised) SDL_MaximizeWindow(window);
        maximising = place.Maximised;
        asked = Stopwatch.GetTimestamp();
        this.place = place;
    }

    /// <summary>Only a window that is seen gets maximised, and the first frame may have taken long.</summary>
    private void Appear()
    {
        shown = SDL_ShowWindow(window);
        // Nothing may tell of it before the player maximises it.
        place ??= Measured(maximised: false);
        asked = Stopwatch.GetTimestamp();
    }

    private void Stand((int Width, int Height) size)
    {
        if (size == Size) return;
        LimitSize(size);
        SDL_SetWindowSize(window, size.Width, size.Height);
        // Where it was, its longer side might stick out of the screen.
        SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
        SDL_SyncWindow(window);
        Measure();
    }

    private void LimitSize((int Width, int Height) size)
    {
        int side = (int)(shortestSide * Scale);
        SDL_SetWindowMinimumSize(window, Math.Min(side, size.Width), Math.Min(side, size.Height));
    }

    private void NotePlace()
    {
        SDL_WindowFlags state = SDL_GetWindowFlags(window);
        if ((state & (SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED
            | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN)) != 0)
            return;
        bool maximised = (state & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0;
        // On its way there it passes places that nobody has chosen.
        if (maximising && !maximised && Stopwatch.GetElapsedTime(asked) < patience) return;
        maximising = false;
        DesktopPlace now = maximised && place is not null ? place with { Maximised = true } : Measured(maximised);
        if (now == place) return;
        place = now;
        Placed?.Invoke(now);
    }

    private DesktopPlace Measured(bool maximised)
    {
        int x, y;
        SDL_GetWindowPosition(window, &x, &y);
        (int width, int height) = Size;
        return new(x, y, (int)MathF.Round(width / Scale), (int)MathF.Round(height / Scale), maximised);
    }

    /// <summary>The size, or the largest of its shape that the display has room for.</summary>
    /// <param name="hasStood">The player has left it so: it may fill the display, and its title has found room.</param>
    private (int Width, int Height) Fitting(float width, float height, bool hasStood = false)
    {
        SDL_Rect room;
        float shrunk = 1;
        if (SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &room))
        {
            float title = hasStood && height <= room.h ? 0 : TitleHeight * Scale;
            shrunk = MathF.Min(1, MathF.Min(room.w / width, (room.h - title) / height));
        }
        return ((int)MathF.Round(width * shrunk), (int)MathF.Round(height * shrunk));
    }

    private static SDL_Rect? DisplayAt(int x, int y)
    {
        SDL_Rect room;
        var point = new SDL_Point { x = x, y = y };
        return SDL_GetDisplayUsableBounds(SDL_GetDisplayForPoint(&point), &room)
            && x >= room.x && x < room.x + room.w && y >= room.y && y < room.y + room.h ? room : null;
    }
}
