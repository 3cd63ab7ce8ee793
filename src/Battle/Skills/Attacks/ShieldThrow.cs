/*
 * Dresses each projectile it spawns in the picture and color of the shield its owner wears.
 */
namespace Brix.IdleGame;

public sealed class ShieldThrowData : SkillData
{
    public override Type BehaviourType => typeof(ShieldThrowBehaviour);
}

/// <summary>Throws the shield that its owner carries.</summary>
public sealed class ShieldThrowBehaviour : SkillRangeInterval
{
    public override bool IsImmediate => true;

    public override IProjectile? SpawnProjectile()
    {
        var shield = (ProjectileShield)base.SpawnProjectile()!;
        // Without a model, a renderer or something worn the pattern fails, and the projectile is
        // returned undressed.
        if (Owner.Controller.Model?.GetSkinRenderer(BlackboardQ5.Equipment.방패)?.Worn is var (picture, color))
            shield.UpdateShieldRenderer(picture, color);
        return shield;
    }
}
