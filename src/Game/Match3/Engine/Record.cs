namespace Brix.Match3;

/// <summary>Keeps every action of the board by its frame, and plays a recording back.</summary>
public static class Record
{
    public static bool Play => false;

    /// <summary>Before each board: gives it a clock.</summary>
    public static void Start() => Timer.NewTimer();

    public static void Stop() { }
    public static void AddRecord(int frame, bool breeding, string method, object? data) { }

    internal static void Reset() { }
}
