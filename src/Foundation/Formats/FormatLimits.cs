namespace Brix;

/// <summary>
/// What every reader of a data format holds its input to, so that hostile data costs no more than its own size: claimed
/// lengths must lie within the data, and claimed counts reserve little until their elements have really come.
/// </summary>
public static class FormatLimits
{
    /// <summary>Deepest nesting of lists and dictionaries. The game's own data stays below 16.</summary>
    public const int Depth = 128;

    /// <summary>Most elements for which room is reserved on the word of a count alone.</summary>
    public const int Reserve = 128;
}
