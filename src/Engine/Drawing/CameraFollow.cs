using System.Numerics;

namespace Engine;

/// <summary>Whether an offset keeps to the world's axes or turns with the target.</summary>
public enum FollowBinding { World, Target }

/// <summary>Keeps its object, a camera as a rule, at an offset from a target, and lets it catch up gently.</summary>
public sealed class CameraFollow : Component
{
    public Transform? Target { get; set; }
    public Vector3 Offset { get; set; } = new(0, 0, -10);
    public FollowBinding Binding { get; set; }

    /// <summary>Seconds along each axis until hardly anything of a way is left; 0 follows at once.</summary>
    public Vector3 Damping { get; set; } = Vector3.One;

    protected override void OnLateFrame(float delta)
    {
        if (Target is not { Object.Alive: true } target) return;
        Quaternion turn = Binding == FollowBinding.Target ? target.Rotation : Quaternion.Identity;
        Vector3 way = target.Position + Vector3.Transform(Offset, turn) - Transform.Position;
        way = Vector3.Transform(way, Quaternion.Conjugate(turn)) * new Vector3(
            Share(Damping.X, delta), Share(Damping.Y, delta), Share(Damping.Z, delta));
        Transform.Position += Vector3.Transform(way, turn);
    }

    /// <summary>The same way is covered in the same time at any frame rate; within the damping 99% of it.</summary>
    private static float Share(float damping, float delta) => damping <= 0 ? 1 : 1 - MathF.Exp(-4.6f * delta / damping);
}
