namespace Brix.Match3;

public enum ProjectileType { Straight, Choose, Rainbow, EndBonus, Target, TargetCycle }

/// <summary>One pool for each kind of projectile.</summary>
public static class ProjectilePool
{
    public static Dictionary<ProjectileType, BoardPool<Projectile>> Pool { get; } = [];
}
