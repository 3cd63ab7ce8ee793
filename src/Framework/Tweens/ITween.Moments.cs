using Engine;

namespace Brix;

public abstract partial class ITween
{
    [Flags]
    public enum Flag
    {
        Loop = 1,
        PingPong = 2,
    }

    /// <summary>When an event of a tween runs.</summary>
    public enum When
    {
        /// <summary>At either end.</summary>
        FirstLastPosition = 0,
        LastPosition = 1,
        FirstPosition = 2,
        Enabled = 3,
        Disabled = 4,
    }

    public readonly record struct Event(When when, SceneEvent onEvent);
}
