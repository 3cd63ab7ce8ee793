/*
 * Gathers a developer's outputs behind static calls. Messages become text and go to the engine's
 * log, lines go to DebugLines, and watched values are written through Table below one branch of
 * the data tree. Assert and LogException end the caller's work by throwing.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// The log, lines in the world, and values that a developer wants to watch in the data tree, below "Debug".
/// </summary>
public static class Debug
{
    private const string Branch = "Debug";

    public static void Log(object? message, SceneObject? context = null) => Engine.Log.Info(Text(message), context);
    /// <summary>
    /// Numbers follow the current culture, so 1.5 may read "1,5"; a placeholder without an argument
    /// throws a FormatException.
    /// </summary>
    public static void LogFormat(
        [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format, params object?[] arguments) =>
        Engine.Log.Info(string.Format(CultureInfo.CurrentCulture, format, arguments));
    public static void LogWarning(object? message, SceneObject? context = null) =>
        Engine.Log.Warn(Text(message), context);
    public static void LogError(object? message, SceneObject? context = null) =>
        Engine.Log.Error(Text(message), context);

    /// <summary>Logs the message and ends the operation under way with it.</summary>
    [DoesNotReturn]
    public static void LogException(object? message)
    {
        // Logged before the throw, so the text is kept even when a caller catches the exception.
        Log(message);
        throw new InvalidOperationException(message as string ?? "");
    }

    /// <param name="duration">Seconds; 0 is one frame.</param>
    public static void DrawLine(
        Vector3 start, Vector3 end, Color? color = null, float duration = 0, bool depthTest = true) =>
        DebugLines.Add(start, end, color ?? Color.White, duration, depthTest);

    /// <summary>
    /// The direction's length counts: from (1, 0, 0) along (0, 2, 0) the line ends at (1, 2, 0).
    /// </summary>
    public static void DrawRay(
        Vector3 start, Vector3 direction, Color? color = null, float duration = 0, bool depthTest = true) =>
        DrawLine(start, start + direction, color, duration, depthTest);

    public static void Assert([DoesNotReturnIf(false)] bool condition, string message = "")
    {
        // Checked in every build, as no Conditional attribute drops the call.
        if (!condition) throw new InvalidOperationException(message);
    }

    public static void DataLog(object? value, params string[] keys)
    {
        // Without keys there is no place below the branch to write to, so the call does nothing.
        if (keys.Length > 0) Table.DataSet(Root, value, 0, keys);
    }

    /// <summary>
    /// Values pile up under the same keys until DataListClear is called with them.
    /// </summary>
    public static void DataListAdd(object? value, params string[] keys)
    {
        if (keys.Length > 0) Table.List(Root, 0, keys.Length, keys).Add(value);
    }

    public static void DataListClear(params string[] keys)
    {
        if (keys.Length > 0) Table.List(Root, 0, keys.Length, keys).Clear();
    }

    /// <summary>
    /// Looked up at each use, so a replaced Data.Root is followed.
    /// </summary>
    private static DictionaryObject Root => Data.Root.Dictionary(Branch, true);

    private static string Text(object? message) => message?.ToString() ?? "";
}
