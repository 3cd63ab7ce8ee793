namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>One line of the log: what happened, and the path of the object it happened to.</summary>
public sealed record LogEntry(LogLevel Level, string Text, Exception? Exception = null, string At = "")
{
    public override string ToString()
    {
        string text = At.Length == 0 ? Text : $"{At}: {Text}";
        return Exception is null ? text : $"{text}\n{Exception.StackTrace}";
    }
}

/// <summary>The engine's log. May be written from any thread; listeners run on the writer's thread.</summary>
public static class Log
{
    /// <summary>Takes the entries over: without anybody here, warnings and errors go to the console.</summary>
    public static event Action<LogEntry>? Written;

    /// <summary>Only looks on: the entries go their way all the same.</summary>
    public static event Action<LogEntry>? Watched;

    public static void Info(string text, SceneObject? at = null) => Write(new(LogLevel.Info, text, At: at?.Path ?? ""));
    public static void Warn(string text, SceneObject? at = null) =>
        Write(new(LogLevel.Warning, text, At: at?.Path ?? ""));
    public static void Error(string text, SceneObject? at = null) =>
        Write(new(LogLevel.Error, text, At: at?.Path ?? ""));

    public static void Error(Exception exception, SceneObject? at = null) =>
        Write(new(LogLevel.Error, $"{exception.GetType().Name}: {exception.Message}", exception, at?.Path ?? ""));

    internal static void Reset() => Written = Watched = null;

    private static void Write(LogEntry entry)
    {
        if (Written is { } listeners) listeners(entry);
        else if (entry.Level != LogLevel.Info) Console.Error.WriteLine(entry);
        Watched?.Invoke(entry);
    }
}
