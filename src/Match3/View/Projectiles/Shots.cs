using Engine;

namespace Match3Projectile;

/// <summary>How the view of a projectile finds it.</summary>
internal static class Shots
{
    /// <summary>The projectile that the view is being handed out for.</summary>
    public static T Fired<T>(this Component view) where T : Brix.Match3.Projectile => BoardBlackboard.eventValue as T
        ?? throw new InvalidOperationException(
            $"{view} shows a {typeof(T).Name}, but its tile has fired none. Give the tile the effect of its own kind.");
}
