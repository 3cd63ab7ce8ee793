namespace Brix;

/// <summary>The game's own server did not start, for a reason that the player can do something about.</summary>
/// <param name="place">The folder or file that it is about.</param>
public sealed class HostFault(HostFault.Reason cause, string place, string message) : IOException(message)
{
    public enum Reason { RunsAlready, CannotSave, NoRuntime, NoProgram }

    public Reason Cause => cause;

    public string Place => place;
}
