/*
 * Builds the template graph that FSM.New clones for a creature; it starts in hold.
 */
using Engine;
using static Brix.BlackboardQ5.Event;

namespace Brix.IdleGame;

/// <summary>The state graph by which every creature of the game fights.</summary>
public static class CreatureGraph
{
    public static FSM Make(AssetReference stunEffect = default)
    {
        FSMState hold = new StateHold(), stop = new StateStop(), move = new StateMove(), skill = new StateSkill();
        FSMState stun = new StateAbnormal { stunEffect = stunEffect }, dead = new StateDead();

        hold.Transitions.Add(new(시작, stop));
        stop.Transitions.AddRange(new(공격, skill), new(이동, move), new(스턴, stun));
        move.Transitions.AddRange(new(정지, stop), new(공격, skill), new(스턴, stun));
        // Neither a running skill nor a stun answers 스턴, so a second stun doesn't lengthen the
        // first.
        skill.Transitions.Add(new(정지, stop));
        stun.Transitions.Add(new(정지, stop));
        // Dead has no transitions of its own, so only 홀드 leads out of it.
        return new(hold, new(홀드, hold), new(죽음, dead));
    }
}
