namespace Engine.Backend;

/// <summary>Something the machine lacks, said in one line together with what to install or do.</summary>
public sealed class BackendFault(BackendFault.Reason cause, string message) : Exception(message)
{
    public enum Reason { NoDisplay, NoOpenGl, NoContent }

    public Reason Cause => cause;
}
