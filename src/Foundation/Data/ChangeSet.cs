namespace Brix;

/// <summary>
/// What was changed in one live node through its tracer: per touched place either what stood there before, or the
/// change set of the child that was written instead.
/// </summary>
internal abstract class ChangeSet(object? before)
{
    public abstract object Node { get; }
    public abstract bool IsUpdate { get; }

    /// <summary>The new values as a parent's result carries them.</summary>
    public abstract object Update { get; }

    public abstract object Origin { get; }

    /// <summary>
    /// What the parent held here before, for a parent that changes the place itself and gives this change set up.
    /// </summary>
    public object? Earlier => ReferenceEquals(before, Node) && IsUpdate ? Origin : before;
}
