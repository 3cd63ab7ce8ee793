namespace Engine;

/// <summary>The system's clipboard. Without a window it keeps what it is given.</summary>
public static class Clipboard
{
    private static string own = "";

    /// <summary>Set by the window: how to read and write the system's clipboard.</summary>
    internal static Func<string?>? Reader { get; set; }
    internal static Action<string>? Writer { get; set; }

    public static string Text
    {
        get => Reader?.Invoke() ?? own;
        set
        {
            own = value;
            Writer?.Invoke(value);
        }
    }

    internal static void Reset() => own = "";
}
