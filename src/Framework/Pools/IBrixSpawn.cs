namespace Brix;

/// <summary>An owner that releases all it spawned at once.</summary>
public interface IBrixSpawn
{
    event Action? onReleaseAll;
}
