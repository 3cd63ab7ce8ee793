using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>The box on the ground within which the fight takes place. Its outline is a wall to all who walk.</summary>
public sealed class FieldArea : Component
{
    private CrowdWall? wall;

    public static FieldArea? Instance { get => field.OrNull(); private set; }

    public Vector2 center { get; set; }
    public Vector2 size { get; set; } = Vector2.One;
    public float height { get; set; } = 1;
    public Bounds bounds { get; private set; }

    /// <summary>A place seen from another one, drawn back to the box where it lies outside.</summary>
    public Vector3 Intersect(Vector3 from, Vector3 to)
    {
        bool fromInside = bounds.Contains(from), toInside = bounds.Contains(to);
        if (fromInside && toInside) return to;
        if (!fromInside && !toInside)
        {
            Vector3 first = bounds.ClosestPoint(from), second = bounds.ClosestPoint(to);
            return first.LengthSquared() < second.LengthSquared() ? first : second;
        }
        (from - to).ToMagnitude(out Vector3 direction);
        return to + direction * (bounds.Hit(to, direction) ?? 0);
    }

    /// <summary>The nearest place at which a creature of that radius stands clear of the walls.</summary>
    public Vector3 Inside(Vector3 place, float radius)
    {
        Vector2 room = Vector2.Max(Vector2.Abs(size) / 2 - new Vector2(radius), Vector2.Zero);
        return Vector2.Clamp(place.GetXZ(), center - room, center + room).GetXYZ(place.Y);
    }

    /// <summary>
    /// Shifts places until these creatures stand clear of the walls and, room allowing, of each other and of all who
    /// are on the field.
    /// </summary>
    public void Spread(Span<Vector3> places, ReadOnlySpan<CreatureData> creatures)
    {
        const int rounds = 24;
        for (int round = 0; round < rounds; round++)
        {
            for (int a = 0; a < places.Length; a++)
            {
                for (int b = 0; b < a; b++)
                {
                    Vector3 half = WayOut(places[a] - places[b], creatures[a].Room + creatures[b].Room, a) / 2;
                    places[a] += half;
                    places[b] -= half;
                }
                foreach (CreatureBehaviour other in Blackboard.Field.GetCreatures(TeamLayer.AllLayerMask))
                    places[a] += WayOut(places[a] - other.Position, creatures[a].Room + other.Data.Room, a);
            }
            for (int i = 0; i < places.Length; i++) places[i] = Inside(places[i], creatures[i].radius);
        }
    }

    internal static void Reset() => Instance = null;

    protected override void OnCreated()
    {
        Instance = this;
        bounds = new(center.GetXYZ(0), size.GetXYZ(1));
    }

    protected override void OnStarted()
    {
        size = Vector2.Abs(size);
        height = MathF.Abs(height);
        Vector2 low = center - size / 2, high = center + size / 2;
        wall = Crowd.Active.AddWall(
            [new(low.X, 0, low.Y), new(low.X, 0, high.Y), new(high.X, 0, high.Y), new(high.X, 0, low.Y)], height);
    }

    protected override void OnDestroyed()
    {
        if (wall is not null) Crowd.Active.Remove(wall);
        if (Instance == this) Instance = null;
    }

    /// <summary>
    /// What is missing from an offset to reach out of a room, which is longer in depth than to the side.
    /// Those on one spot part in a direction of their number.
    /// </summary>
    private static Vector3 WayOut(Vector3 offset, Vector2 room, int number)
    {
        if (room.Y == 0) return default;
        Vector2 round = new(1, room.X / room.Y);
        float distance = (offset.GetXZ() * round).ToMagnitude(out Vector2 direction);
        if (distance == 0) direction = Vector3.UnitZ.RotateYaw(number).GetXZ();
        return (direction * MathF.Max(0, room.X - distance) / round).GetXYZ(0);
    }
}
