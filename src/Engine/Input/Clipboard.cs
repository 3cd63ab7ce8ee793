namespace Engine;

/// <summary>The system's clipboard. Without a window it keeps what it is given.</summary>
public static class Clipboard
{
    private static string _own = "";

    /// <summary>Set by the window: how to read and write the system's clipboard.</summary>
    public static Func<string>? Reader { get; set; }
    public static Action<string>? Writer { get; set; }

    public static string Text
    {
        get => Reader?.Invoke() ?? _own;
        set
        {
            _own = value;
            Writer?.Invoke(value);
        }
    }

    public static void Reset() => (_own, Reader, Writer) = ("", null, null);
}
