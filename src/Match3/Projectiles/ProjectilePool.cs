/*
 * Maps each projectile kind to a process-wide pool, whose factory builds the class that flies that
 * kind.
 */
namespace Brix.Match3;

/// <summary>
/// A value added here needs its own entry in Pool, since indexing the dictionary with a missing key
/// throws.
/// </summary>
public enum ProjectileType { Straight, Choose, Rainbow, EndBonus, Target, TargetCycle }

/// <summary>One pool for each kind of projectile.</summary>
public static class ProjectilePool
{
    public static Dictionary<ProjectileType, BoardPool<Projectile>> Pool { get; } = new()
    {
        [ProjectileType.Straight] = new(100, static () => new ProjectileStraight()),
        [ProjectileType.Choose] = new(100, static () => new ProjectileChoose()),
        [ProjectileType.Rainbow] = new(100, static () => new ProjectileRainbow()),
        [ProjectileType.EndBonus] = new(1, static () => new ProjectileEndBonus()),
        [ProjectileType.Target] = new(100, static () => new ProjectileTarget()),
        [ProjectileType.TargetCycle] = new(100, static () => new ProjectileTargetCycle()),
    };
}
