using System.Buffers.Binary;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tests;

/// <summary>An X server without a monitor, with a player's hands on it and a look at what it shows.</summary>
public sealed class VirtualScreen : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("screen").FullName;
    private readonly Process server;

    public VirtualScreen()
    {
        // It would begin anew whenever its last window has closed, and refuse the next one meanwhile.
        server = Start("Xvfb", "-displayfd 1 -noreset -screen 0 1280x1024x24 -nolisten tcp -fbdir " + folder);
        string display = ":" + server.StandardOutput.ReadLine();
        // The window library reads the process's own environment, which the runtime only copies.
        foreach (var (name, value) in new[] { ("DISPLAY", display), ("XMODIFIERS", "@im=ibus"), ("LANG", "C.UTF-8") })
        {
            _ = SetEnvironment(name, value, 1);
            Environment.SetEnvironmentVariable(name, value);
        }
    }

    /// <summary>Moves, clicks and types as a player would; see xdotool.</summary>
    public static void Do(string command) => Ask(command);

    /// <summary>The same, for what it answers.</summary>
    public static string Ask(string command)
    {
        using Process hands = Start("xdotool", command);
        string answer = hands.StandardOutput.ReadToEnd(), fault = hands.StandardError.ReadToEnd();
        hands.WaitForExit();
        Assert.True(hands.ExitCode == 0, $"xdotool {command}: {fault}");
        return answer;
    }

    /// <summary>Whether a window with that in its title is to be seen.</summary>
    public static bool Sees(string title)
    {
        using Process eyes = Start("xdotool", $"search --onlyvisible --name {title}");
        eyes.WaitForExit();
        return eyes.ExitCode == 0;
    }

    /// <summary>The colour shown at a point from the upper left corner, as "#RRGGBB".</summary>
    public string At(int x, int y) => Area(x, y, 1, 1);

    /// <summary>All colours of an area, row by row.</summary>
    public string Area(int x, int y, int width, int height)
    {
        byte[] dump = File.ReadAllBytes(Path.Combine(folder, "Xvfb_screen0"));
        int Field(int i) => BinaryPrimitives.ReadInt32BigEndian(dump.AsSpan(i * 4));
        int first = Field(0) + Field(19) * 12, row = Field(12);
        return string.Concat(
            from v in Enumerable.Range(y, height)
            from u in Enumerable.Range(x, width)
            let at = first + v * row + u * 4
            select $"#{dump[at + 2]:X2}{dump[at + 1]:X2}{dump[at]:X2}");
    }

    public void Dispose()
    {
        server.Kill();
        server.WaitForExit();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    public static Process Start(string program, string arguments)
    {
        try
        {
            return Process.Start(new ProcessStartInfo(program, arguments)
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            throw new InvalidOperationException($"{program} is missing: install the packages that .ci/run lists.");
        }
    }

    [DllImport("libc", EntryPoint = "setenv")]
    private static extern int SetEnvironment(
        [MarshalAs(UnmanagedType.LPUTF8Str)] string name,
        [MarshalAs(UnmanagedType.LPUTF8Str)] string value, int overwrite);
}
