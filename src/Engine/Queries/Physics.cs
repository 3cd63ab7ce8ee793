using System.Numerics;

namespace Engine;

/// <summary>
/// Finds the creatures that a volume touches. Only enabled bodies on the layers of the mask are reported,
/// in the order in which they were enabled, as many as the results can hold; the answer is their number.
/// </summary>
public static class Physics
{
    internal static List<CylinderCollider> Bodies { get; } = [];

    public static int OverlapSphere(Vector3 center, float radius, int layerMask, Span<Collider> results) =>
        Overlap(HitShape.Sphere(center, radius), layerMask, results);

    public static int OverlapCapsule(Vector3 from, Vector3 to, float radius, int layerMask, Span<Collider> results) =>
        Overlap(HitShape.Capsule(from, to, radius), layerMask, results);

    public static int OverlapBox(
        Vector3 center, Vector3 halfSize, Quaternion rotation, int layerMask, Span<Collider> results) =>
        Overlap(HitShape.Box(center, halfSize, rotation), layerMask, results);

    /// <summary>Whether a hit volume, with its object at that place, touches a creature.</summary>
    public static bool Penetrates(
        HitCollider volume, Vector3 position, Quaternion rotation, CylinderCollider creature) =>
        volume.Shape(position, rotation).Touches(CylinderCollider.Body.Of(creature));

    private static int Overlap(in HitShape shape, int layerMask, Span<Collider> results)
    {
        int count = 0;
        foreach (CylinderCollider collider in Bodies)
        {
            if (count == results.Length) break;
            if ((layerMask & 1 << collider.Object.Layer) != 0 && shape.Touches(CylinderCollider.Body.Of(collider)))
                results[count++] = collider;
        }
        return count;
    }
}
