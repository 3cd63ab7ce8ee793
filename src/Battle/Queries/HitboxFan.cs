/*
 * Leaves the work to a FanCollider placed at this object's Transform, by default with radius 2 and
 * edges 30 degrees to either side.
 */
using Engine;

namespace Brix.IdleGame;

/// <summary>Hits within a fan that opens forward.</summary>
public sealed class HitboxFan : Hitbox
{
    public FanCollider collider { get; set; } = new(2, new(-30, 30));

    public override Bounds bounds => new(Transform.Position, new(collider.radius));

    public override int Hit(int opponentLayerMask, Action<CreatureBehaviour> onHit) =>
        collider.Hit(Transform, opponentLayerMask, onHit);

    public override bool Hit(CreatureBehaviour? target) => collider.Hit(Transform, target);

    /// <summary>
    /// Heeds the edges but not the radius, so Hit may miss the creature found here.
    /// </summary>
    public CreatureBehaviour? FindNearCreature(int opponentLayerMask) =>
        collider.FindNearCreature(Transform, opponentLayerMask);
}
