using System.Numerics;
using Engine;

namespace Brix;

/// <summary>One order to spawn an instance of a loadable template: which, where, and what becomes of it.</summary>
public struct ObjectSpawn(
    AssetReference asset, SceneObject? parent = null, string parentKey = "",
    Vector3 position = default, Vector3 rotation = default, ObjectSpawn.Option option = 0)
{
    [Flags]
    public enum Option
    {
        /// <summary>The position is one of the world.</summary>
        월드좌표 = 1,
        /// <summary>The rotation is one of the world.</summary>
        월드회전 = 2,
        /// <summary>The position is counted from the parent, but along the axes of the world.</summary>
        월드오프셋 = 4,
        /// <summary>The height is one of the world.</summary>
        월드Y좌표 = 32,
        /// <summary>The instance stays as it was made.</summary>
        위치보존 = 64,
        /// <summary>It leaves its parent once it is placed.</summary>
        독립 = 512,
        /// <summary>It is not released together with its owner.</summary>
        수동제거 = 4096,
    }

    public AssetReference asset = asset;
    public SceneObject? parent = parent;
    /// <summary>The name by which the owner finds the parent; empty for none.</summary>
    public string parentKey = parentKey;
    public Vector3 position = position;
    /// <summary>In degrees.</summary>
    public Vector3 rotation = rotation;
    public Option option = option;
    public SceneEvent<SceneObject>? onSpawned;
    public SceneEvent<SceneObject>? onRelease;

    public void SetParent(IReadOnlyDictionary<string, SceneObject> parents)
    {
        if (!string.IsNullOrEmpty(parentKey) && parents.TryGetValue(parentKey, out SceneObject? found)) parent = found;
    }

    /// <summary>Puts a new instance where the order wants it.</summary>
    internal readonly void Place(SceneObject instance)
    {
        Transform transform = instance.Transform;
        if (!Has(Option.위치보존))
        {
            if (Has(Option.월드좌표)) transform.Position = position;
            else if (Has(Option.월드오프셋) && parent.Alive()) transform.Position = parent.Transform.Position + position;
            else transform.LocalPosition = position;
            if (Has(Option.월드Y좌표)) transform.Position = transform.Position with { Y = position.Y };

            Quaternion turn = Rotations.Euler(rotation);
            if (Has(Option.월드회전)) transform.Rotation = turn;
            else transform.LocalRotation = turn;
        }
        if (Has(Option.독립)) instance.SetParent(null, keepWorld: true);
    }

    internal readonly bool Has(Option wanted) => (option & wanted) != 0;

    /// <summary>Binds the order's listeners to the new instance and tells them of it.</summary>
    internal readonly void Announce(SceneObject instance, BrixObject? target)
    {
        if (target.Alive() && onRelease is { HasBound: true } released)
            target.onRelease.Add(Telling(released, instance));
        if (onSpawned is { HasBound: true }) onSpawned.Raise(instance);
    }

    // PERF: a method of its own, or every order would pay for the closure.
    private static Action Telling(SceneEvent<SceneObject> told, SceneObject instance) => () => told.Raise(instance);
}
