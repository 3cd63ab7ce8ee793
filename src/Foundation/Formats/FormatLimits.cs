namespace Brix;

/// <summary>What every reader of a data format holds its input to, so that hostile data costs no more than its own size.</summary>
public static class FormatLimits
{
    /// <summary>Deepest nesting of lists and dictionaries. The game's own data stays below 16.</summary>
    public const int Depth = 128;

    /// <summary>Most elements for which room is reserved on the word of a count alone; what really comes may be more.</summary>
    public const int Reserve = 1024;

    /// <summary>Most columns of a table.</summary>
    public const int Columns = 4096;
}
