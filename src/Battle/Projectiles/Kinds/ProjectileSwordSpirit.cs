using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// A sword that fights by itself: it waits at its muzzle, loops through the air, strikes the farthest enemy that none
/// of its neighbours has taken, and loops again. When its time is up it leaves upwards.
/// </summary>
public sealed partial class ProjectileSwordSpirit : Projectile
{
    private float time;
    private SceneObject? muzzle;
    private Transform? goalTM;
    private CreatureBehaviour? watched;
    private Func<CreatureBehaviour, bool>? isFree;
    private Action? loseGoal;

    public float speed { get; set; }
    public required SwordSpiritData data { get; init; }

    /// <summary>The spirits of the same cast; some are still missing while it is being spawned.</summary>
    public ProjectileSwordSpirit?[]? neighbors { get; set; }
    public float duration { get; set; } = 10;

    public override float Duration => duration;

    private bool IsTimeUp => time >= duration;

    public override void Fire(Vector3 goal)
    {
        time = 0;
        muzzle = Object.Parent;
        IsMoving = true;
        onFired.Raise(0);
    }

    /// <summary>Whether no other spirit of the cast is after this creature.</summary>
    public bool CheckTarget(CreatureBehaviour creature)
    {
        foreach (ProjectileSwordSpirit? other in neighbors ?? [])
            if (other is not null && other != this && other.TargetCreature == creature) return false;
        return true;
    }

    public CreatureBehaviour? FindTarget() =>
        Collision.FindFar(Transform.Position, float.PositiveInfinity, LayerMask, isFree ??= CheckTarget)
        ?? Collision.FindFar(Transform.Position, float.PositiveInfinity, LayerMask, null);

    public void ClearState()
    {
        state = State.Stop;
        neighbors = null;
        Chase(null);
    }

    protected override void OnMove()
    {
        bool wasUp = IsTimeUp;
        if (!wasUp) time += Clock.FixedStep;
        if (wasUp || !IsTimeUp)
        {
            Update();
            return;
        }
        Chase(null);
        if (state is State.Stop or State.Fallow) Enter(State.Rotate);
    }

    protected override void Arrived()
    {
        base.Arrived();
        TargetCreature = null;
    }

    protected override void OnRelease()
    {
        base.OnRelease();
        ClearState();
    }

    /// <summary>Takes a creature as its target, and as its goal for as long as that one is not released.</summary>
    private void Chase(CreatureBehaviour? creature)
    {
        watched?.onRelease.Remove(loseGoal!);
        watched = creature;
        goalTM = creature?.Transform;
        if (creature is null) return;
        TargetCreature = creature;
        creature.onRelease.Add(loseGoal ??= LoseGoal);
    }

    private void LoseGoal()
    {
        watched = null;
        goalTM = null;
    }
}
