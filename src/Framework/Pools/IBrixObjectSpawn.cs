using Engine;

namespace Brix;

/// <summary>
/// An owner with a list of what it can spawn. It knows the named parents of its instances, so that they move along
/// when the owner changes its shape.
/// </summary>
public interface IBrixObjectSpawn : IBrixSpawn
{
    List<ObjectSpawn> Objects { get; }

    /// <summary>The instances that hang on a named parent, with its name.</summary>
    Dictionary<BrixObject, string> ParentSpawnObjects { get; }

    /// <summary>Takes over new parents by name.</summary>
    void OnUpdateParentTrasnform(IReadOnlyDictionary<string, SceneObject> parents);

    void OnParentSpawned(string parentKey, BrixObject spawn)
    {
        ParentSpawnObjects.Add(spawn, parentKey);
        spawn.onReleased += OnReleasedParentObject;
    }

    /// <summary>Hangs the instances on the new parents of the same names, and releases those that have none.</summary>
    void OnRestoreParent(IReadOnlyDictionary<string, SceneObject> parents)
    {
        List<BrixObject> lost = [];
        foreach ((BrixObject spawn, string key) in ParentSpawnObjects.ToArray())
        {
            if (parents.TryGetValue(key, out SceneObject? parent)) spawn.SetParent(parent, false);
            else lost.Add(spawn);
        }
        for (int i = lost.Count - 1; i >= 0; i--) lost[i].Release();
    }

    sealed void OnReleasedParentObject(BrixObject spawn) => ParentSpawnObjects.Remove(spawn);
}
