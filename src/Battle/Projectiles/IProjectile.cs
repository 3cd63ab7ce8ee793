using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>What a skill arms and fires: one projectile, or a group of them.</summary>
public interface IProjectile
{
    /// <summary>All that are out of their pools.</summary>
    static List<BrixObject> Projectiles { get; } = new(100);

    /// <summary>The layers that it hits.</summary>
    int LayerMask { get; set; }

    BrixObject BrixObject { get; }
    CreatureBehaviour? TargetCreature { set; }
    CreatureBehaviour? OwnerCreature { set; }
    SceneEvent<CreatureBehaviour> OnHit { get; }

    /// <summary>Takes all projectiles away, as at the end of a field.</summary>
    static void AllRelease()
    {
        while (Projectiles is [var first, ..])
        {
            first.Release();
            Projectiles.Remove(first); // one that refuses must not hold up the others
        }
    }

    void SetInteraction(SkillInteraction interaction);

    void Fire(Vector3 goal);
}
