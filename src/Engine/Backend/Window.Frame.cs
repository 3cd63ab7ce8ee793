using System.Text;
using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

// What the desktop shows around the picture.
public sealed unsafe partial class Window
{
    public string Title { set => SDL_SetWindowTitle(window, value); }

    /// <summary>Tells of a fault in a box of the system's own, where it has one; no window is needed.</summary>
    public static void Tell(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, Broken(text), null);

    /// <summary>Not every system breaks the lines by itself, and they would leave the screen.</summary>
    private static string Broken(string text)
    {
        const int longest = 80;
        var lines = new StringBuilder();
        int length = 0;
        foreach (string word in text.Split(' '))
        {
            bool fits = length + word.Length < longest;
            if (lines.Length > 0) lines.Append(fits ? ' ' : '\n');
            lines.Append(word);
            int end = word.LastIndexOf('\n');
            length = end >= 0 ? word.Length - end : fits ? length + 1 + word.Length : word.Length;
        }
        return lines.ToString();
    }

    public void SetIcon(Picture icon) =>
        PictureFile.AsSurface(icon, surface => SDL_SetWindowIcon(window, (SDL_Surface*)surface));
}
