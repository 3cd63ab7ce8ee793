using Engine;

namespace Brix.IdleGame;

/// <summary>The volume with which a skill or a projectile hits, placed by its object.</summary>
public abstract class Hitbox : Component
{
    public abstract Bounds bounds { get; }

    /// <summary>Tells of every creature of the layers inside, and counts them.</summary>
    public abstract int Hit(int opponentLayerMask, Action<CreatureBehaviour> onHit);

    public abstract bool Hit(CreatureBehaviour? target);
}
