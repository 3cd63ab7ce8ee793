using Engine;

namespace Brix.Kit;

/// <summary>
/// The way from what a part showed to what it shall show, in real time.
/// What changes before the part was seen is there at once.
/// </summary>
internal struct Change
{
    private float time, left;
    private bool seen;

    /// <summary>From 0, the old, to 1, the new.</summary>
    public readonly float Share => 1 - left;

    /// <summary>The part comes into sight: nothing is on its way.</summary>
    public void Rest()
    {
        left = 0;
        seen = false;
    }

    public void Begin()
    {
        time = 0;
        left = seen ? 1 : 0;
    }

    /// <summary>Once a frame. False when there is nothing new to show.</summary>
    public bool Go(float milliseconds)
    {
        seen = true;
        if (left <= 0) return false;
        time += Clock.UnscaledDelta * 1000;
        left = 1 - Easing.Out.At(time / milliseconds);
        return true;
    }
}
