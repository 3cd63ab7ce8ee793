using Engine;

namespace Brix;

/// <summary>Base of all that spawns: it keeps a list of orders, and what it spawned ends with it.</summary>
public class BrixObjectPool : Component, IBrixObjectSpawn
{
    private readonly OnceActions releaseAll = new();

    /// <summary>Runs once, when the owner releases what it spawned.</summary>
    public event Action? onReleaseAll
    {
        add => releaseAll.Add(value);
        remove => releaseAll.Remove(value);
    }

    public List<ObjectSpawn> objects { get; set; } = [];

    public virtual List<ObjectSpawn> Objects => objects;
    public Dictionary<BrixObject, string> ParentSpawnObjects { get; } = [];

    /// <summary>The owner's own life; none when its object has none.</summary>
    public virtual BrixObject? BrixObject { get; private set; }

    public void Spawn(int index) => SpawnBrixObject(index);

    /// <summary>None when there is no order of that number.</summary>
    public BrixObject? SpawnBrixObject(int index) =>
        index < Objects.Count ? BrixPoolManager.Spawn(this, Objects[index]) : null;

    public virtual void Release() => releaseAll.Run();

    public virtual void OnUpdateParentTrasnform(IReadOnlyDictionary<string, SceneObject> parents)
    {
        for (int i = Objects.Count - 1; i >= 0; i--)
        {
            ObjectSpawn spawn = Objects[i];
            spawn.SetParent(parents);
            Objects[i] = spawn;
        }
        ((IBrixObjectSpawn)this).OnRestoreParent(parents);
    }

    protected override void OnCreated()
    {
        BrixObject = Object.Get<BrixObject>();
        BrixObject?.onInitialized.Add(OnInitializedObject);
    }

    // Each release drops the added listeners, so every life binds anew.
    protected virtual void OnInitializedObject() => BrixObject!.onRelease.Add(Release);
}
