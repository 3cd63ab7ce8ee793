/*
 * Runs openbox on the virtual screen, which must exist already; the constructor returns only once
 * a window manager answers, and Dispose stops it.
 */
using System.Diagnostics;

namespace Tests;

/// <summary>Gives the windows of a virtual screen their frames, and maximises them.</summary>
public sealed class WindowManager : IDisposable
{
    private readonly Process process = VirtualScreen.Start("openbox", "--sm-disable");

    public WindowManager()
    {
        for (var patience = Stopwatch.StartNew(); !IsThere();)
            Assert.True(patience.Elapsed.TotalSeconds < 20, "Waited in vain for the window manager.");
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }

    /// <summary>
    /// The exit code alone tells: xdotool can give the number of desktops only when a window
    /// manager has announced it.
    /// </summary>
    private static bool IsThere()
    {
        using Process asked = VirtualScreen.Start("xdotool", "get_num_desktops");
        asked.WaitForExit();
        return asked.ExitCode == 0;
    }
}
