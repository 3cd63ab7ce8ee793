namespace Brix;

public sealed partial class BehaviourManager
{
    /// <summary>The moment at which a callback is pumped, and which seconds it is handed.</summary>
    public enum Mode
    {
        /// <summary>Never pumped.</summary>
        Menual,
        /// <summary>Every frame; scaled.</summary>
        Frame,
        /// <summary>Every frame after the frame hooks; scaled.</summary>
        LateFrame,
        /// <summary>Every fixed step.</summary>
        PhysicsStep,
        /// <summary>Right after <see cref="LateFrame"/>; real time.</summary>
        UnscaledTime,
        /// <summary>When the picture is complete; scaled.</summary>
        EndOfFrame,
        /// <summary>Before the first camera of the frame draws; scaled. Not in frames without one.</summary>
        BeginRender,
        /// <summary>Right after <see cref="UnscaledTime"/>; real time, but 0 while the time scale is 0.</summary>
        UnscaledOrPause,
    }
}
