using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Backend;

namespace Tests;

/// <summary>What a test may need of the machine.</summary>
[Flags]
public enum Need { OpenGl = 1, Screen = 2, Korean = 4, Manager = 8 }

/// <summary>A fact that is skipped, with the reason, on a machine that lacks what it needs.</summary>
public sealed class FactWithAttribute : FactAttribute
{
    public FactWithAttribute(Need need, [CallerFilePath] string? file = null, [CallerLineNumber] int line = -1)
        : base(file, line) => Skip = Needs.Missing(need);
}

/// <summary>The same for a theory.</summary>
public sealed class TheoryWithAttribute : TheoryAttribute
{
    public TheoryWithAttribute(Need need, [CallerFilePath] string? file = null, [CallerLineNumber] int line = -1)
        : base(file, line) => Skip = Needs.Missing(need);
}

internal static class Needs
{
    /// <summary>With this variable of the environment nothing is skipped: what is missing fails.</summary>
    private const string Variable = "LANTERN_PARADE_ALL_TESTS";

    private static readonly (Need Need, string[] Libraries, string[] Programs)[] table =
    [
        (Need.OpenGl, ["libEGL.so.1"], []),
        (Need.Screen, ["libGL.so.1"], ["Xvfb", "xdotool"]),
        (Need.Manager, [], ["openbox"]),
        (Need.Korean, [], ["dbus-run-session", "ibus-daemon", "xprop", "/usr/libexec/ibus-engine-hangul"]),
    ];

    /// <summary>The library may be there without a driver behind it.</summary>
    private static readonly Lazy<bool> draws = new(() =>
    {
        try
        {
            using var window = new Window("", 64, 64, offscreen: true);
            return true;
        }
        catch (BackendFault)
        {
            return false;
        }
    });

    public static string? Missing(Need need)
    {
        if (System.Environment.GetEnvironmentVariable(Variable) is { Length: > 0 }) return null;
        string? missing = table.Where(row => need.HasFlag(row.Need))
            .SelectMany(row =>
                row.Libraries.Where(name => !NativeLibrary.TryLoad(name, out _)).Concat(row.Programs.Where(IsMissing)))
            .FirstOrDefault();
        if (missing is null && need.HasFlag(Need.OpenGl) && !draws.Value) missing = "A driver for OpenGL 3.3";
        return missing is null ? null : $"{missing} is missing: install the packages that .ci/run lists.";
    }

    private static bool IsMissing(string program) =>
        !(System.Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator)
            .Any(folder => File.Exists(Path.Combine(folder, program)));
}
