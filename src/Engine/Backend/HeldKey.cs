namespace Engine.Backend;

/// <summary>
/// Tells a key that is held from one that is pressed again. Through an input method a release can overtake its press or
/// get lost; the window library then takes the key for down, and calls its next press a repeat.
/// </summary>
internal sealed class HeldKey
{
    /// <summary>No desktop waits longer before it repeats a key.</summary>
    private static readonly TimeSpan longestDelay = TimeSpan.FromSeconds(1);

    private (Key Key, TimeSpan At)? last;

    /// <summary>Notes that a key went down; true when that can have come from holding it.</summary>
    public bool Press(Key key, TimeSpan now)
    {
        bool held = last is { } before && before.Key == key && now - before.At <= longestDelay;
        last = (key, now);
        return held;
    }

    /// <summary>A syllable is being typed, with keys that the window doesn't hear of.</summary>
    public void Interrupt() => last = null;
}
