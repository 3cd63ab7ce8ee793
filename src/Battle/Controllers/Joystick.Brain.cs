using System.Numerics;
using Engine;

namespace Brix.IdleGame;

// While the stick is held the creature walks and neither aims nor attacks; all else is left to its own brain.
public sealed partial class Joystick : IController
{
    private const float Ahead = 10;

    public bool Moveable => Has(Flag.AutoMove | Flag.Moving) && target!.Moveable;

    public float MoveAnimationSpeed
    {
        get => target!.MoveAnimationSpeed;
        set => target!.MoveAnimationSpeed = value;
    }

    public float AttackAnimationSpeed
    {
        get => target!.AttackAnimationSpeed;
        set => target!.AttackAnimationSpeed = value;
    }

    public Func<CreatureSkill> SelectSkill
    {
        get => target!.SelectSkill;
        set => target!.SelectSkill = value;
    }

    public void Stop() => target!.Stop();

    public bool Move(ref CreatureBehaviour? target)
    {
        CreatureController own = this.target!;
        if (!Has(Flag.Moving)) return own.Move(ref target);
        Vector3 destination = own.Creature.Position + Forward * Ahead;
        own.Destination = destination;
        own.Look(destination);
        return true;
    }

    public void Look(Vector3 point) => target!.Look(point);

    public bool CheckAttackRange(SkillBehaviour skill, CreatureBehaviour? target) =>
        !Has(Flag.Moving) && this.target!.CheckAttackRange(skill, target);

    public CreatureBehaviour? FindTarget(SkillBehaviour skill, CreatureBehaviour? ignore = null) =>
        Has(Flag.Moving) ? null : target!.FindTarget(skill, ignore);

    public CreatureBehaviour? GetNearTarget(SkillBehaviour skill) =>
        Has(Flag.Moving) ? null : target!.GetNearTarget(skill);

    public Transform? FindLookTarget() => null;

    public void ImmediateSkill(CreatureBehaviour target)
    {
        if (BattleHost.AutoSkill?.Invoke() ?? true) this.target!.ImmediateSkill(target);
    }
}
