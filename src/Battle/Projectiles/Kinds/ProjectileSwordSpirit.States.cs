/*
 * Moves the sword spirit through a state machine, one fixed step at a time. Update runs the method
 * of the current state, while Enter switches the state and runs its opening method once. A round
 * goes from Stop to Rotate to Fallow, and a strike leads back to Rotate, or to Out once time is
 * up. With no enemy to chase, the muzzle becomes the goal and the spirit comes to rest there. The
 * states share goalTM, which can become null between two steps when the creature is released.
 */
using System.Numerics;
using Engine;

namespace Brix.IdleGame;

public sealed partial class ProjectileSwordSpirit
{
    public enum State { Stop, Fallow, Rotate, Out }

    private const float Easing = .25f, TurnDegrees = 270, FarAway = 100, LeavingSeconds = 2;

    private State state;
    private Vector3 axis = -Vector3.UnitX, fallowForward = Vector3.UnitZ, fallowGoal;
    private Quaternion rotationBegin = Quaternion.Identity, outGoal = Quaternion.Identity;
    private float angle, outTime;

    public State Current => state;

    private Vector3 Stride => lookTm.Forward * (speed * Clock.FixedStep);

    private void Enter(State next)
    {
        if (state == next) return;
        // Set before the opening method runs, because BeginTurn and BeginChase may call Enter
        // themselves and the state they choose has to stand.
        state = next;
        switch (next)
        {
            case State.Stop: Rest(); break;
            case State.Fallow: BeginChase(); break;
            case State.Rotate: BeginTurn(); break;
            case State.Out: BeginLeaving(); break;
        }
    }

    private void Update()
    {
        switch (state)
        {
            case State.Stop: Search(); break;
            case State.Fallow: Approach(); break;
            case State.Rotate: Turn(); break;
            case State.Out: Leave(); break;
        }
    }

    private void Rest()
    {
        BrixObject.SetParent(muzzle, false);
        Transform.LocalPosition = Vector3.Zero;
        lookTm.LocalRotation = Quaternion.Identity;
    }

    private void Search()
    {
        if (FindTarget() is not { } found) return;
        Chase(found);
        Enter(State.Rotate);
    }

    private void BeginTurn()
    {
        // Otherwise Hit would refuse a creature that was already struck in the last round.
        ClearHitCratures();
        if (!muzzle.Alive())
        {
            // With neither home nor goal the turn is all there is.
            if (goalTM is not null) Enter(State.Fallow);
        }
        else if (Object.Parent == muzzle)
        {
            // Only a spirit still hanging on its muzzle loops about the muzzle's sideways axis, so
            // the parent is tested before it is dropped.
            axis = -muzzle.Transform.Right;
            BrixObject.SetParent(null, true);
        }
        else if (goalTM is not null)
        {
            bool toTheLeft = Vector3.Dot(lookTm.Forward.YawClockwise(1), goalTM.Position - Transform.Position) < 0;
            axis = toTheLeft ? Vector3.UnitY : -Vector3.UnitY;
        }
        angle = 0;
        rotationBegin = lookTm.Rotation;
    }

    private void Turn()
    {
        Transform.Position += Stride;
        angle += data.rotate * Clock.FixedStep;
        EaseTo(Quaternion.CreateFromAxisAngle(axis, angle * (MathF.PI / 180)) * rotationBegin);
        // With data.rotate at 400 and a step of .02, each step adds 8 degrees, and the 34th ends
        // the turn at 272.
        if (angle > TurnDegrees) Enter(IsTimeUp ? State.Out : State.Fallow);
    }

    private void BeginChase()
    {
        if (goalTM is not null)
        {
            fallowForward = Transform.Position.Heading(goalTM.Position);
            fallowGoal = goalTM.Position;
            return;
        }
        // If the muzzle is gone too, goalTM stays null and the spirit keeps turning until its time
        // is up.
        goalTM = muzzle.OrNull()?.Transform;
        Enter(State.Rotate);
    }

    private void Approach()
    {
        if (goalTM is not null) fallowGoal = goalTM.Position;
        Vector3 position = Transform.Position;
        position.Y += (data.height - position.Y) * Easing;
        EaseTo(Rotations.Look(fallowGoal.SetY(data.height) - position, Vector3.UnitY));
        Transform.Position = position += Stride;
        // fallowForward keeps the heading from the start of the chase, so the product falls to
        // zero or below once the goal is passed. A lost goal ends the approach at once.
        if (goalTM is not null && Vector3.Dot(fallowForward, (fallowGoal - position).SetY(0)) > 0) return;
        if (goalTM is not null && goalTM == muzzle?.Transform) Enter(State.Stop);
        else Strike();
    }

    private void Strike()
    {
        Hit(TargetCreature);
        if (Has(Option.CollisionOne))
        {
            Arrived();
            // Its arrival may have released it.
            if (BrixObject.Initialized) Enter(State.Out);
        }
        else if (IsTimeUp) Enter(State.Out);
        else
        {
            Chase(FindTarget());
            Enter(State.Rotate);
        }
    }

    private void BeginLeaving()
    {
        Vector3 way = lookTm.Forward;
        // Facing +Z gives a yaw of 0 and facing +X one of 90, so it tips upwards and keeps its
        // heading.
        outGoal = Rotations.Euler(-90, float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)), 0);
        outTime = 0;
    }

    // Straight up it never gets far in depth, and there may be no camera: time ends it too.
    private void Leave()
    {
        EaseTo(outGoal);
        Transform.Position += Stride;
        outTime += Clock.FixedStep;
        if (outTime >= LeavingSeconds || MathF.Abs(Transform.Position.Z) > FarAway || IsOutOfSight()) Arrived();
    }

    private bool IsOutOfSight() =>
        hitbox is not null && BattleHost.FrustumPlanes?.Invoke() is { } planes && !hitbox.bounds.IsInFrontOf(planes);

    /// <summary>
    /// Closes a quarter of the remaining angle on each step; after four steps about 32 percent of
    /// it is left.
    /// </summary>
    private void EaseTo(Quaternion rotation) =>
        lookTm.Rotation = Quaternion.Normalize(Quaternion.Slerp(lookTm.Rotation, rotation, Easing));
}
