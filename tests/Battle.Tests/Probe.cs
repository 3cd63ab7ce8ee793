/*
 * Supplies skills whose timing lies in the hands of a test. CreatureTest.Make turns each ProbeData
 * into a Probe, or into a WaitingProbe if Waits is set, and the skill code then reads its choices
 * back from the data. The cast there demands that data is a ProbeData.
 */
using Brix.IdleGame;

namespace Battle.Tests;

public sealed class ProbeData : SkillData
{
    public bool Immediate { get; set; }
    public bool ForFriends { get; set; }

    /// <summary>Whether it has a cooldown, which lasts until it is reset.</summary>
    public bool Waits { get; set; }

    public override Type BehaviourType => typeof(Probe);
}

/// <summary>A skill that hits its target at its impact. No clip drives it: the test does.</summary>
public class Probe : SkillBehaviour
{
    public Action? OnAttack { get; set; }

    public override bool IsImmediate => ((ProbeData)data).Immediate;
    public override int TargetLayerMask => ((ProbeData)data).ForFriends ? Owner.Team.layerMask : base.TargetLayerMask;

    public override void Attack()
    {
        base.Attack();
        OnAttack?.Invoke();
    }

    public override void Impact()
    {
        base.Impact();
        // Without a target the impact passes without a hit.
        if (Target is { } target) Interact(target);
    }
}

public sealed class WaitingProbe : Probe, IInterval
{
    /// <summary>
    /// The event keeps no subscribers, so nobody is told when the cooldown changes.
    /// </summary>
    public event Action? onUpdatedSkillTime { add { } remove { } }

    /// <summary>
    /// No amount of scene time ends the endless interval; only ResetSkillTime makes the skill
    /// ready, and enabling it starts the wait anew.
    /// </summary>
    public float Interval => float.PositiveInfinity;
    public float IntervalLerp => IsReadyInterval ? 0 : 1;
    public bool IsReadyInterval { get; private set; }
    public override bool IsReady => base.IsReady && IsReadyInterval;

    public void UpdateSkillTime() => IsReadyInterval = false;

    public void ResetSkillTime() => IsReadyInterval = true;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        UpdateSkillTime();
    }
}
