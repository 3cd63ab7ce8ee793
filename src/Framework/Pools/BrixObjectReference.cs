using Engine;

namespace Brix;

/// <summary>
/// Holds on to an object for its present life only, so that nobody acts on one that went back to its pool.
/// </summary>
public sealed class BrixObjectReference : IDisposable
{
    private BrixObject? held;

    private BrixObjectReference(BrixObject held)
    {
        this.held = held;
        held.onRelease.Add(Forget);
    }

    /// <summary>None once the object was released.</summary>
    public BrixObject? Object => held.OrNull();

    public static explicit operator BrixObjectReference?(BrixObject? target) => target.Alive() ? new(target) : null;
    public static explicit operator BrixObject?(BrixObjectReference? reference) => reference?.Object;

    public void Dispose()
    {
        if (held.Alive()) held.onRelease.Remove(Forget);
        Forget();
    }

    private void Forget() => held = null;
}
