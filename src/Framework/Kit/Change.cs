using Engine;

namespace Brix.Kit;

/// <summary>The way from what a part showed to what it shall show, in real time. What changes before the part was seen is there at once.</summary>
internal struct Change
{
    private float time;
    private bool seen;

    /// <summary>From 0, the old, to 1, the new.</summary>
    public float Share { get; private set; }

    /// <summary>The part comes into sight: nothing is on its way.</summary>
    public void Rest() => (Share, seen) = (1, false);

    public void Begin() => (time, Share) = (0, seen ? 0 : 1);

    /// <summary>Once a frame. False when there is nothing new to show.</summary>
    public bool Go(float milliseconds)
    {
        seen = true;
        if (Share >= 1) return false;
        time += Clock.UnscaledDelta * 1000;
        Share = Easing.Out.At(time / milliseconds);
        return true;
    }
}
