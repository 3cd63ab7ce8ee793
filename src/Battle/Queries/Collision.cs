/*
 * Answers which creatures a circle on the ground touches. Group queries borrow an array from
 * Temps, let physics or the field's own list fill it, and pass the filled part to Report, which
 * turns collider ids into creatures, tests the fan and calls back. The single-target test needs no
 * array and measures straight to the body.
 */
using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>Circles on the ground, and the creatures whose bodies touch them.</summary>
public static class Collision
{
    /// <summary>Room for the answers of queries, which may run within each other.</summary>
    public static Temp<Collider> Temps { get; } = new(256);

    /// <summary>Tells of every creature of the layers within the radius, and counts them.</summary>
    public static int Range(Vector3 pivot, float radius, int layerMask, Action<CreatureBehaviour>? onHit) =>
        Range(pivot, radius, layerMask, null, onHit);

    /// <summary>
    /// Measures to the nearest point of the body with height left out, and the rim counts: at
    /// radius 5, a point 3 away in x and 4 in z gives 25 &lt;= 25, a hit.
    /// </summary>
    public static bool Range(Vector3 pivot, float radius, CreatureBehaviour? target)
    {
        if (!target.Alive()) return false;
        if (float.IsPositiveInfinity(radius)) return Blackboard.Field.IdToCreatures.ContainsKey(target.Collider.Id);
        return (pivot - target.Collider.ClosestPoint(pivot)).GetXZ().LengthSquared() <= radius * radius;
    }

    /// <summary>
    /// The radius is tested against the body but the ranking goes by Position, so a creature whose
    /// centre lies outside the circle can still win.
    /// </summary>
    public static CreatureBehaviour? FindNear(
        Vector3 pivot, float radius, int layerMask, Func<CreatureBehaviour, bool>? check) =>
        new CreatureSearch(pivot) { Check = check, Reach = radius }.Nearest(float.PositiveInfinity, layerMask);

    public static CreatureBehaviour? FindFar(
        Vector3 pivot, float radius, int layerMask, Func<CreatureBehaviour, bool>? check) =>
        new CreatureSearch(pivot) { Check = check, Reach = radius }.Farthest(float.PositiveInfinity, layerMask);

    internal static int Range(
        Vector3 pivot, float radius, int layerMask, FanCollider.Contains? fan, Action<CreatureBehaviour>? onHit)
    {
        Collider[] found = Temps.Lock();
        try
        {
            // At radius 3 the axis runs 6 up and 6 down from the pivot, so height matters little.
            // An infinite radius would give no finite ends, hence the walk over the field.
            int count = float.IsPositiveInfinity(radius)
                ? Everybody(layerMask, found)
                : Physics.OverlapCapsule(pivot.AddY(2 * radius), pivot.AddY(-2 * radius), radius, layerMask, found);
            return Report(found.AsSpan(0, count), fan, onHit);
        }
        finally
        {
            Temps.Unlock(found);
        }
    }

    /// <summary>Tells of the creatures that these colliders belong to, as far as they are still on the field.</summary>
    internal static int Report(
        ReadOnlySpan<Collider> colliders, FanCollider.Contains? fan, Action<CreatureBehaviour>? onHit)
    {
        int count = 0;
        foreach (Collider collider in colliders)
        {
            if (!Blackboard.Field.IdToCreatures.TryGetValue(collider.Id, out CreatureBehaviour? creature)) continue;
            // Without a fan the result is null, not false, and the creature passes.
            if (fan?.Check(creature) == false) continue;
            onHit?.Invoke(creature);
            count++;
        }
        return count;
    }

    private static int Everybody(int layerMask, Span<Collider> results)
    {
        int count = 0;
        foreach (CreatureBehaviour creature in Blackboard.Field.IdToCreatures.Values)
            if ((creature.Team.layerMask & layerMask) != 0 && count < results.Length)
                results[count++] = creature.Collider;
        return count;
    }
}
