namespace Brix;

/// <summary>
/// Ties an instance to whoever decides over its end, until one of the two is released.
/// PERF: it serves the instance in all its lives, for much of what a fight shows lasts less than a second.
/// </summary>
internal sealed class SpawnTie
{
    private readonly BrixObject instance;
    private readonly Action release, detach;
    private IBrixSpawn? owner;
    private BrixObject? ancestor;

    public SpawnTie(BrixObject instance)
    {
        this.instance = instance;
        release = Release;
        detach = Detach;
    }

    /// <summary>The instance is released together with all others of its owner.</summary>
    public static void ToOwner(BrixObject instance, IBrixSpawn owner)
    {
        instance.Tie.owner = owner;
        owner.onReleaseAll += instance.Tie.release;
    }

    /// <summary>
    /// The instance outlives the pooled object that it hangs on: it is taken off when that one is released.
    /// </summary>
    public static void ToAncestor(BrixObject instance)
    {
        if (instance.Object.Parent?.GetUp<BrixObject>(inactive: true) is not { } ancestor) return;
        instance.Tie.ancestor = ancestor;
        ancestor.onRelease.Add(instance.Tie.detach);
    }

    /// <summary>
    /// Ends with the instance's life: an owner that lives for long and spawns without end must not keep it.
    /// </summary>
    public void Forget()
    {
        if (owner is not null) owner.onReleaseAll -= release;
        ancestor?.onRelease.Remove(detach);
        owner = null;
        ancestor = null;
    }

    private void Release()
    {
        if (owner is null) return;
        owner = null;
        instance.Release();
    }

    private void Detach()
    {
        if (ancestor is null) return;
        ancestor = null;
        instance.SetParent(null, true);
    }
}
