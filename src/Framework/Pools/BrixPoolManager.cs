using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// Pools instances of loadable templates, one pool for each asset. Free ones wait below the manager's own object.
/// Pools without an instance in use are dropped, those unused for the longest time first, when there are too many.
/// </summary>
public sealed partial class BrixPoolManager : Component
{
    private const int DefaultMax = 30;

    private static SceneObject? root;

    /// <summary>How many assets may have pools; at least 1.</summary>
    public int spawnMax { get; set; } = DefaultMax;

    public static SceneObject? Root => root.OrNull();
    public static int SpawnMax { get; private set; } = DefaultMax;

    /// <summary>The assets that have a pool, the one unused for the longest time first.</summary>
    public static LinkedList<string> SpawnPool { get; } = new();
    public static Dictionary<string, ManagerObjectPool> SpawnManagers { get; } = [];

    /// <summary>
    /// Places an instance, ties its end to the owner's or to that of the object it hangs on, and makes it live.
    /// </summary>
    public static BrixObject Spawn(IBrixObjectSpawn? owner, ObjectSpawn spawn)
    {
        BrixObject instance = NewObject(spawn.asset, spawn.parent);
        spawn.Place(instance.Object);
        if (owner is null || spawn.Has(ObjectSpawn.Option.수동제거)) SpawnTie.ToAncestor(instance);
        else SpawnTie.ToOwner(instance, owner);
        if (!string.IsNullOrEmpty(spawn.parentKey) && instance.Object.Parent is not null)
            owner?.OnParentSpawned(spawn.parentKey, instance);
        instance.Initialize();
        spawn.Announce(instance.Object, instance);
        return instance;
    }

    public static BrixObject Spawn(
        IBrixSpawn owner, AssetReference asset, SceneObject? parent, Vector3 worldPosition, Quaternion worldRotation)
    {
        BrixObject instance = NewObject(asset, parent);
        SpawnTie.ToOwner(instance, owner);
        instance.Transform.Position = worldPosition;
        instance.Transform.Rotation = worldRotation;
        instance.Initialize();
        return instance;
    }

    /// <summary>Hands out a free instance, or loads one. The caller makes it live and releases it.</summary>
    public static BrixObject NewObject(AssetReference asset, SceneObject? parent)
    {
        string id = asset.HasKey
            ? asset.Key!
            : throw new ArgumentException(
                "An order to spawn names no asset. Set its asset to an address.", nameof(asset));
        if (!SpawnManagers.TryGetValue(id, out ManagerObjectPool? pool)) SpawnManagers.Add(id, pool = new(asset));
        UpdateCached(id, pool);
        BrixObject instance = pool.New();
        instance.SetParent(parent, true);
        return instance;
    }

    protected override void OnCreated()
    {
        root = Object;
        SpawnMax = spawnMax;
    }

    internal static void Reset()
    {
        root = null;
        SpawnMax = DefaultMax;
        SpawnPool.Clear();
        SpawnManagers.Clear();
    }

    private static void UpdateCached(string id, ManagerObjectPool pool)
    {
        if (pool.linkedNode is { } listed)
        {
            SpawnPool.Remove(listed);
            SpawnPool.AddLast(listed);
            return;
        }
        pool.linkedNode = SpawnPool.AddLast(id);
        LinkedListNode<string>? node = SpawnPool.First;
        for (int surplus = SpawnPool.Count - SpawnMax; surplus > 0 && node is not null; surplus--)
        {
            LinkedListNode<string>? next = node.Next;
            ManagerObjectPool oldest = SpawnManagers[node.Value];
            if (oldest != pool && oldest.refCount == 0)
            {
                SpawnPool.Remove(node);
                SpawnManagers.Remove(node.Value);
                oldest.Dispose();
            }
            node = next;
        }
    }
}
