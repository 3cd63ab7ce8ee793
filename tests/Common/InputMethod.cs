/*
 * Runs an ibus daemon for as long as the object lives: the field starts it, the constructor waits
 * until Hangul is chosen, and Dispose ends it.
 */
using System.Diagnostics;

namespace Tests;

/// <summary>Debian's way to type Korean, on a virtual screen. Windows that open before it stay without it.</summary>
public sealed class InputMethod : IDisposable
{
    private readonly Process process = VirtualScreen.Start("dbus-run-session",
        "-- ibus-daemon --xim --panel=disable --config=/usr/libexec/ibus-memconf");

    public InputMethod()
    {
        var patience = Stopwatch.StartNew();
        // The first call chooses the engine and must print nothing, the second confirms the
        // choice, and the third looks for ibus among the input servers that X programs can find.
        // If one fails, all are asked again.
        while (Answer("ibus", "engine hangul") != "" || Answer("ibus", "engine") != "hangul"
            || !Answer("xprop", "-root XIM_SERVERS").Contains("ibus"))
            Assert.True(patience.Elapsed.TotalSeconds < 20, "Waited in vain for the input method.");
    }

    public void Dispose()
    {
        // The daemon runs below dbus-run-session and could outlive it if that alone were killed.
        process.Kill(entireProcessTree: true);
        process.Dispose();
    }

    private static string Answer(string program, string arguments)
    {
        using Process asked = VirtualScreen.Start(program, arguments);
        string answer = asked.StandardOutput.ReadToEnd();
        asked.WaitForExit();
        return answer.Trim();
    }
}
