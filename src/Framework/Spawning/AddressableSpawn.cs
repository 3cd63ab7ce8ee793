using Engine;

namespace Brix;

/// <summary>
/// Makes instances of loadable templates without pooling them, and ends them with itself. Scenes switch the first five
/// by flags.
/// </summary>
public class AddressableSpawn : Component, IBrixSpawn
{
    private readonly List<SceneObject> spawned = [];
    private BrixObject?[] spawnObjects = [];
    private Action? releaseAll;

    /// <summary>Runs once, when everything is released.</summary>
    public virtual event Action? onReleaseAll
    {
        add => releaseAll += value;
        remove => releaseAll -= value;
    }

    public List<ObjectSpawn> objects { get; set; } = [];

    public bool SpawnObject0 { get => Holds(0); set => Switch(0, value); }
    public bool SpawnObject1 { get => Holds(1); set => Switch(1, value); }
    public bool SpawnObject2 { get => Holds(2); set => Switch(2, value); }
    public bool SpawnObject3 { get => Holds(3); set => Switch(3, value); }
    public bool SpawnObject4 { get => Holds(4); set => Switch(4, value); }

    public void Spawn(int index) => SpawnObject(index);

    public SceneObject SpawnObject(int index)
    {
        ObjectSpawn spawn = objects[index];
        SceneObject instance = spawn.asset.Instantiate(spawn.parent);
        spawn.Place(instance);
        BrixObject? target = instance.Get<BrixObject>();
        if (!spawn.Has(ObjectSpawn.Option.수동제거)) spawned.Add(instance);
        target?.onRelease.Add(() =>
        {
            spawned.Remove(instance);
            instance.Destroy();
        });
        target?.Initialize();
        spawn.Announce(instance, target);
        return instance;
    }

    public void ReleaseAll()
    {
        // What is destroyed lasts until the frame's end, but its switch is off at once.
        for (int i = 0; i < spawnObjects.Length; i++)
            if (spawnObjects[i] is { } held && spawned.Contains(held.Object)) spawnObjects[i] = null;
        for (int i = spawned.Count - 1; i >= 0; i--) spawned[i].Destroy();
        spawned.Clear();
        OnceList.Run(ref releaseAll);
    }

    protected override void OnDestroyed()
    {
        if (!BehaviourManager.ApplicationQuit) ReleaseAll();
    }

    private bool Holds(int index) => index < spawnObjects.Length && spawnObjects[index].Alive();

    private void Switch(int index, bool on)
    {
        if (on == Holds(index)) return;
        if (!on)
        {
            BrixObject held = spawnObjects[index]!;
            spawnObjects[index] = null;
            held.Release();
            return;
        }
        if (spawnObjects.Length < objects.Count) Array.Resize(ref spawnObjects, objects.Count);
        BrixObject target = SpawnObject(index).Get<BrixObject>()
            ?? throw new InvalidOperationException(
                $"\"{objects[index].asset}\" can't be switched by {this}: its template carries no BrixObject. "
                + "Add one to the template's root.");
        spawnObjects[index] = target;
        target.onReleased += _ =>
        {
            if (spawnObjects[index] == target) spawnObjects[index] = null;
        };
    }
}
