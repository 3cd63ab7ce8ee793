/*
 * Hands its object's position and radius to Collision, which measures a single target to the
 * nearest point of its body, so its centre may lie outside.
 */
using Engine;

namespace Brix.IdleGame;

/// <summary>Hits within a circle.</summary>
public sealed class HitboxCycle : Hitbox
{
    public float radius { get; set; } = 1;

    public override Bounds bounds => new(Transform.Position, new(radius));

    public override int Hit(int opponentLayerMask, Action<CreatureBehaviour> onHit) =>
        Collision.Range(Transform.Position, radius, opponentLayerMask, onHit);

    public override bool Hit(CreatureBehaviour? target) => Collision.Range(Transform.Position, radius, target);
}
