/*
 * Types a Korean syllable with real key presses on a virtual screen and checks what reaches Input.
 * Pump runs one turn of the window and adds what was composed, committed or entered to `heard`.
 * Press sends a key and pumps until the expected entry is the last, so each key has taken effect
 * before the next.
 */
using System.Diagnostics;
using Engine.Backend;

namespace Engine.Tests.Devices;

/// <summary>Typing Korean in the real window, through the input method that Debian's desktops use.</summary>
public class KoreanTypingTests : SceneTest
{
    [FactWith(Need.Screen | Need.Korean)]
    public void ASyllableGrowsWhileItIsTypedAndOneEnterFollowsIt()
    {
        using var screen = new VirtualScreen();
        using var inputMethod = new InputMethod();
        Snapshot.Close();
        using var window = new Window("lantern", 400, 300);
        // Text is only typed where there is a text area.
        Input.TextArea = new(0, 0, 100, 40);
        List<string> heard = [];
        void Pump()
        {
            window.Pump();
            Frame();
            window.Present();
            heard.AddRange(Input.Events.Where(e => e.Kind is InputKind.Composition or InputKind.Text).Select(e =>
                $"{e.Kind} {e.Text}"));
            if (Input.Events.Any(e => e is { Kind: InputKind.KeyDown, Key: Key.Enter })) heard.Add("Enter");
        }
        void Press(string key, string answer)
        {
            VirtualScreen.Do("key " + key);
            Wait(() => { Pump(); return heard.LastOrDefault() == answer; },
                $"\"{answer}\" after {key}; heard {string.Join(", ", heard)}");
        }

        Pump();
        VirtualScreen.Do("search --sync --onlyvisible --name lantern windowfocus --sync %1");
        Wait(() => { Pump(); return Screen.Focused; }, "the focus");
        // It begins with Latin letters, and may still be waking up.
        for (int tries = 0; heard.LastOrDefault() != "Composition ㄱ"; tries++)
        {
            // The Hangul key switches back and forth, so a try that ends in Latin letters is
            // mended by the next.
            Assert.True(tries < 8, "No Hangul comes from the input method; heard " + string.Join(", ", heard));
            VirtualScreen.Do("key Hangul");
            VirtualScreen.Do("key r");
            var patience = Stopwatch.StartNew();
            // Pumps until anything is heard, or for two seconds if the key is lost.
            for (int before = heard.Count; heard.Count == before && patience.Elapsed.TotalSeconds < 2;) Pump();
        }
        // On the Korean keyboard r, m and f are ㄱ, ㅡ and ㄹ, which grow into 글.
        Press("m", "Composition 그");
        Press("f", "Composition 글");
        Press("Return", "Enter");
        // The composition is emptied before the syllable is committed, so it isn't shown twice.
        Assert.Equal(["Composition 글", "Composition ", "Text 글", "Enter"], heard[^4..]);
    }

    private static void Wait(Func<bool> done, string what)
    {
        var patience = Stopwatch.StartNew();
        while (!done()) Assert.True(patience.Elapsed.TotalSeconds < 60, "Waited in vain for " + what);
    }
}
