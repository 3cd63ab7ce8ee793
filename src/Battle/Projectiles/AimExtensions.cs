using System.Numerics;

namespace Brix.IdleGame;

/// <summary>Directions and points that skills and projectiles aim by.</summary>
internal static class AimExtensions
{
    private const float Shortest = 1e-5f;

    /// <summary>Of length 1, or zero for a vector too short to have a direction.</summary>
    public static Vector3 Direction(this Vector3 way) =>
        way.Length() is > Shortest and var length ? way / length : Vector3.Zero;

    /// <summary>The direction on the ground.</summary>
    public static Vector3 Heading(this Vector3 from, Vector3 to) => (to - from).SetY(0).Direction();

    public static Vector3 Centre(this CreatureBehaviour creature) => creature.Collider.Bounds.Center;
}
