/*
 * Turns the object's collider into the matching physics overlap query, scaled by the Transform,
 * and reports the creatures it finds. Hit for a group borrows an array from Collision.Temps, has
 * HitRange fill it and leaves the rest to Collision.Report. Hit for one target asks
 * Physics.Penetrates instead.
 */
using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>Hits within a sphere, a box or a capsule.</summary>
public sealed class HitboxCollider : Hitbox
{
    /// <summary>The one on the same object, unless another is given.</summary>
    public HitCollider? collider { get => field ??= Object.Get<HitCollider>(); set; }

    public override Bounds bounds => collider?.Bounds ?? new(Transform.Position, Vector3.Zero);

    /// <summary>Fills in the colliders that the volume touches, and answers their number.</summary>
    public int HitRange(int opponentLayerMask, Span<Collider> results)
    {
        Vector3 center = bounds.Center, scale = Transform.LossyScale;
        switch (collider)
        {
            case SphereCollider sphere:
                return Physics.OverlapSphere(center, sphere.Radius * scale.X, opponentLayerMask, results);
            case BoxCollider box:
                // Half of the scaled size is passed: a Size of 2 at scale 3 makes 3 on that axis.
                return Physics.OverlapBox(center, box.Size * scale / 2, Transform.Rotation, opponentLayerMask, results);
            case CapsuleCollider capsule:
                // Direction 0 sweeps forward here, as a thrust does.
                Vector3 axis = capsule.Direction switch
                {
                    0 => Transform.Forward,
                    1 => Transform.Up,
                    _ => Transform.Right,
                };
                // A Height of 4 at scale 1 puts the ends 2 from the center on either side.
                Vector3 half = axis * (capsule.Height * scale.Y / 2);
                return Physics.OverlapCapsule(
                    center + half, center - half, capsule.Radius * scale.X, opponentLayerMask, results);
            // No collider, or one of another shape, hits nobody.
            default:
                return 0;
        }
    }

    public override int Hit(int opponentLayerMask, Action<CreatureBehaviour> onHit)
    {
        Collider[] found = Collision.Temps.Lock();
        try
        {
            // HitRange fills the array before the span is cut to its count, so leftovers behind
            // the count are not read.
            return Collision.Report(found.AsSpan(0, HitRange(opponentLayerMask, found)), null, onHit);
        }
        finally
        {
            Collision.Temps.Unlock(found);
        }
    }

    public override bool Hit(CreatureBehaviour? target) =>
        target.Alive() && collider is { } volume
        && Physics.Penetrates(volume, Transform.Position, Transform.Rotation, target.Collider);
}
