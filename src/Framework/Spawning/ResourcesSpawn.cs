using Engine;

namespace Brix;

/// <summary>Makes instances of templates that ship with the program, loading each when it is first wanted.</summary>
public sealed partial class ResourcesSpawn : Component
{
    public List<Item> items { get; set; } = [];

    /// <summary>Raised for every instance of every item.</summary>
    public SceneEvent<SceneObject> onAniSpawned { get; } = new();

    public void Spawn(int index) => items[index].Spawn();

    protected override void OnCreated()
    {
        foreach (Item item in items) item.onSpawned.Add(onAniSpawned.Raise);
    }

    protected override void OnDestroyed()
    {
        foreach (Item item in items) item.Release();
    }
}
