/*
 * Turns to the target through its Controller after the base attack step; the shot itself is left
 * to SkillSingleShot.
 */
namespace Brix.IdleGame;

public sealed class FireballData : SkillData
{
    public override Type BehaviourType => typeof(FireballBehaviour);
}

/// <summary>One great projectile.</summary>
public sealed class FireballBehaviour : SkillSingleShot
{
    public override void Attack()
    {
        base.Attack();
        Controller.Face(Target);
    }
}
