namespace Brix;

/// <summary>Ties an instance to whoever decides over its end, until one of the two is released.</summary>
internal sealed class SpawnTie
{
    private readonly IBrixSpawn? owner;
    private readonly BrixObject? ancestor;
    private readonly Action end;
    private BrixObject? held;

    private SpawnTie(BrixObject instance, IBrixSpawn? owner, BrixObject? ancestor)
    {
        held = instance;
        this.owner = owner;
        this.ancestor = ancestor;
        end = owner is not null ? Release : Detach;
        instance.onReleased += Forget;
        if (owner is not null) owner.onReleaseAll += end;
        ancestor?.onRelease.Add(end);
    }

    /// <summary>The instance is released together with all others of its owner.</summary>
    public static void ToOwner(BrixObject instance, IBrixSpawn owner) => _ = new SpawnTie(instance, owner, null);

    /// <summary>
    /// The instance outlives the pooled object that it hangs on: it is taken off when that one is released.
    /// </summary>
    public static void ToAncestor(BrixObject instance)
    {
        if (instance.Object.Parent?.GetUp<BrixObject>(inactive: true) is { } ancestor)
            _ = new SpawnTie(instance, null, ancestor);
    }

    private void Release()
    {
        BrixObject? instance = held;
        held = null;
        instance?.Release();
    }

    private void Detach()
    {
        held?.SetParent(null, true);
        held = null;
    }

    // The tie must not be kept by an owner that lives for long and spawns without end.
    private void Forget(BrixObject _)
    {
        held = null;
        if (owner is not null) owner.onReleaseAll -= end;
        ancestor?.onRelease.Remove(end);
    }
}
