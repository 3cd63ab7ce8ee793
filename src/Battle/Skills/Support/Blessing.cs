/*
 * Buffs the owner's team for a set time and renews the buffs at intervals. OnEnabled blesses once
 * and starts Renew, which runs on each fixed step, swaps the buffs when a new round begins and
 * disables the skill at the end. The interacts list holds the buffs in force, and OnDisabled
 * disposes of them.
 */
using Engine;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class BlessingData : SkillData
{
    public override Type BehaviourType => typeof(BlessingBehaviour);
}

/// <summary>Strengthens the whole team but its monsters for a while, anew after each hit interval.</summary>
public sealed class BlessingBehaviour : SkillInterval
{
    private readonly SkillSteps updator = new();
    private readonly List<BuffInteract> interacts = new(3);

    public override bool IsImmediate => true;

    public override bool Immediate(CreatureBehaviour target, float attackRange)
    {
        if (target.IsDead) return false;
        Target = target;
        Enabled = true;
        return true;
    }

    public void BuffsCancel()
    {
        foreach (BuffInteract buff in interacts) buff.Dispose();
        interacts.Clear();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        float maxTime = Properties.Float(지속시간), step = Properties.Float(히트간격), time = 0;
        int index = 0;
        updator.Start(Object, Renew, () => Enabled = false);
        Bless(announced: maxTime);

        void Renew()
        {
            time += Clock.FixedStep;
            if (time >= maxTime)
            {
                Enabled = false;
                return;
            }
            // With a step of 2, a time of 1.9 is round 0 and 2.1 is round 1, which renews. A step
            // of 0 can't be divided by: its constant round renews once, on the first step, and
            // then no more.
            int round = step == 0 ? int.MinValue : (int)(time / step);
            if (round == index) return;
            index = round;
            BuffsCancel();
            // Looks the team up again, so who joined since the last round is buffed too. Null
            // keeps renewals from being announced.
            Bless(announced: null);
        }
    }

    protected override void OnDisabled()
    {
        if (BehaviourManager.ApplicationQuit) return;
        base.OnDisabled();
        BuffsCancel();
        updator.Stop();
    }

    private void Bless(float? announced)
    {
        foreach (CreatureBehaviour creature in Blackboard.Field.GetCreatures(Owner.Team.layerMask))
        {
            if (BlackboardQ5.IsHelper(creature.Data.name)) continue;
            interacts.Add(new(this, creature.Controller));
            if (announced is { } seconds) Blackboard.Field.OnBuff(Owner, Data, creature, seconds);
        }
    }
}
