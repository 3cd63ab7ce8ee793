using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// A fan on the ground, half a circle at most. Its edges are degrees from forward, positive to the right.
/// </summary>
public readonly struct FanCollider(float radius, RangeFloat angle)
{
    /// <summary>A fan at its place, for one test after the other.</summary>
    public readonly record struct Contains(Vector3 pivot, Vector3 min, Vector3 max)
    {
        /// <summary>Whether the creature stands between the edges, however far away.</summary>
        public bool Check(CreatureBehaviour creature)
        {
            Vector3 way = creature.Position - pivot;
            return Vector3.Dot(way, min) >= 0 && Vector3.Dot(way, max) >= 0;
        }
    }

    public float radius { get; } = radius;
    public RangeFloat angle { get; } = angle;

    /// <summary>Points inwards from the left edge.</summary>
    public Vector3 Min { get; } = Edge(angle.Min).YawClockwise(1);

    /// <summary>Points inwards from the right edge.</summary>
    public Vector3 Max { get; } = Edge(angle.Max).YawClockwise(-1);

    public Contains GetContains(Transform tm) => GetContains(tm.Position, tm.Rotation);

    public Contains GetContains(Vector3 position, Quaternion rotation) =>
        new(position, Vector3.Transform(Min, rotation), Vector3.Transform(Max, rotation));

    public int Hit(Transform tm, int opponentLayerMask, Action<CreatureBehaviour>? onHit) =>
        Collision.Range(tm.Position, radius, opponentLayerMask, GetContains(tm), onHit);

    public bool Hit(Transform tm, CreatureBehaviour? creature) =>
        creature.Alive() && GetContains(tm).Check(creature) && Collision.Range(tm.Position, radius, creature);

    /// <summary>Between the edges, whatever the radius.</summary>
    public CreatureBehaviour? FindNearCreature(Transform tm, int opponentLayerMask, CreatureBehaviour? ignore = null) =>
        Search(tm, ignore).Nearest(float.PositiveInfinity, opponentLayerMask);

    /// <summary>Between the edges, whatever the radius; never one that stands on the fan's own point.</summary>
    public CreatureBehaviour? FindFarCreature(Transform tm, int opponentLayerMask, CreatureBehaviour? ignore = null) =>
        Search(tm, ignore).Farthest(float.PositiveInfinity, opponentLayerMask, beyond: 0);

    private CreatureSearch Search(Transform tm, CreatureBehaviour? ignore) =>
        new(tm.Position.SetY(0)) { Ignore = ignore, Fan = GetContains(tm) };

    private static Vector3 Edge(float degrees) => Vector3.UnitZ.RotateYaw(float.DegreesToRadians(degrees));
}
