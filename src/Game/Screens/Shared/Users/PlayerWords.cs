using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>
/// Keeps what players write, and what they call themselves, from being anything but words in their place.
/// </summary>
public static class PlayerWords
{
    /// <summary>Line breaks and other control signs become blanks.</summary>
    public static string OneLine(string text) => string.Create(text.Length, text, static (line, text) =>
    {
        for (int i = 0; i < text.Length; i++) line[i] = char.IsControl(text[i]) ? ' ' : text[i];
    });

    /// <summary>For a name inside a text that reads tags, as those of toasts and dialogs do.</summary>
    public static string Untagged(string name) => OneLine(name).Replace('<', '〈').Replace('>', '〉');

    /// <summary>A label for a name: it reads no tags, and is cut where its line has no more room.</summary>
    public static SceneObject AsName(this SceneObject label)
    {
        SceneObject window = Parts.Layers(label.Plain().Unbroken()).AtLeast(0);
        window.Add<ClipArea>();
        window.Add<MayBeCut>();
        return window;
    }
}
