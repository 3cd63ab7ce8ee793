namespace Brix.IdleGame;

public sealed class ShieldThrowData : SkillData
{
    public override Type BehaviourType => typeof(ShieldThrowBehaviour);
}

/// <summary>Throws the shield that its owner carries.</summary>
public sealed class ShieldThrowBehaviour : SkillRangeInterval
{
    private CreatureController controller = null!;

    public override bool IsImmediate => true;

    public override IProjectile? SpawnProjectile()
    {
        var shield = (ProjectileShield)base.SpawnProjectile()!;
        if (controller.model?.Picture(BlackboardQ5.Equipment.방패) is var (picture, color)) shield.UpdateShieldRenderer(picture, color);
        return shield;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        controller = Object.Get<CreatureController>()!;
    }
}
