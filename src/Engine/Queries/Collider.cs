using System.Numerics;

namespace Engine;

/// <summary>
/// A volume on a scene object.
/// Creatures are <see cref="CylinderCollider"/>s, which queries find; the other kinds are what hits them.
/// </summary>
public abstract class Collider : Component
{
    private static int lastId;

    /// <summary>The same for the collider's whole life, and no other's.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    /// <summary>The upright box around it, in the world.</summary>
    public abstract Bounds Bounds { get; }
}

/// <summary>A hit volume, placed by its object's transform.</summary>
public abstract class HitCollider : Collider
{
    public Vector3 Center { get; set; }

    public override Bounds Bounds => Shape(Transform.Position, Transform.Rotation).Bounds;

    /// <summary>The volume as it would be with its object at that place.</summary>
    internal abstract HitShape Shape(Vector3 position, Quaternion rotation);

    private protected Vector3 Middle(Vector3 position, Quaternion rotation) =>
        position + Vector3.Transform(Center * Transform.LossyScale, rotation);
}

public sealed class SphereCollider : HitCollider
{
    public float Radius { get; set; } = .5f;

    internal override HitShape Shape(Vector3 position, Quaternion rotation) =>
        HitShape.Sphere(Middle(position, rotation), Radius * Transform.LossyScale.X);
}

public sealed class BoxCollider : HitCollider
{
    public Vector3 Size { get; set; } = Vector3.One;

    internal override HitShape Shape(Vector3 position, Quaternion rotation) =>
        HitShape.Box(Middle(position, rotation), Size * Transform.LossyScale / 2, rotation);
}

public sealed class CapsuleCollider : HitCollider
{
    public float Radius { get; set; } = .5f;

    /// <summary>From end to end, caps included.</summary>
    public float Height { get; set; } = 2;

    /// <summary>The axis it lies along: 0 is x, 1 is y, 2 is z.</summary>
    public int Direction { get; set; } = 1;

    internal override HitShape Shape(Vector3 position, Quaternion rotation)
    {
        Vector3 scale = Transform.LossyScale, axis = default, middle = Middle(position, rotation);
        float radius = Radius * scale.X;
        axis[Direction] = MathF.Max(0, Height * scale[Direction] / 2 - radius);
        axis = Vector3.Transform(axis, rotation);
        return HitShape.Capsule(middle - axis, middle + axis, radius);
    }
}
