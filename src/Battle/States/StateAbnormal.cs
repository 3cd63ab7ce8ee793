/*
 * Keeps a creature idle and frozen until its time runs out. The event's float arrives in Argument
 * before entry, Begin halts the creature and spawns the effect, Update counts down, and End undoes
 * both the frozen animation and the effect. Release comes without End, because the base class has
 * cleared the exit actions by then.
 */
using Engine;

namespace Brix.IdleGame;

/// <summary>Stunned for some seconds, with an effect over the head.</summary>
public sealed class StateAbnormal() : FSMState(BlackboardQ5.State.스턴), IControllerOwner, FSMArgument<float>
{
    private CreatureController own = null!;
    private BrixObjectReference? spawnedEffect;

    public AssetReference stunEffect { get; init; }

    /// <summary>Seconds that are left.</summary>
    public float time { get; private set; }

    public float Argument { set => time = value; }

    /// <summary>Whoever steers, it is the creature's own brain that is stunned and comes round.</summary>
    public IController Controller { get; set; } = null!;

    public override void Initialize(CreatureBehaviour creature)
    {
        Controller = own = creature.Object.Get<CreatureController>()!;
        onEnter += Begin;
        onUpdate += Update;
        onExit += End;
    }

    public override void Release()
    {
        base.Release();
        own = null!;
        Controller = null!;
        spawnedEffect = null;
        time = 0;
    }

    private void Begin()
    {
        Controller.Stop();
        own.Animation(Clips.Idle);
        // Speed 0 freezes the clip until End sets it back to 1.
        own.PlayAnimation?.Speed(Clips.Idle, 0);
        if (!stunEffect.HasKey) return;
        CreatureBehaviour creature = own.Creature;
        spawnedEffect = (BrixObjectReference?)BrixPoolManager.Spawn(
            own, stunEffect, creature.Object, creature.Position.AddY(creature.Data.height), Rotations.Euler(-90, 0, 0));
    }

    private void Update()
    {
        time -= Clock.FixedStep;
        // A stun entered without an argument has a time of 0 and so ends at its first step.
        if (time <= 0) own.Transition(BlackboardQ5.Event.정지);
    }

    private void End()
    {
        own.PlayAnimation?.Speed(Clips.Idle, 1);
        spawnedEffect?.Object?.Release();
        spawnedEffect = null;
    }
}
