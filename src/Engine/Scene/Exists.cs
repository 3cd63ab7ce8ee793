using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>The one test for "is it there": a destroyed object or component counts as absent.</summary>
public static class Exists
{
    public static bool Alive([NotNullWhen(true)] this SceneObject? target) => target is { Alive: true };
    public static bool Alive([NotNullWhen(true)] this Component? target) => target is { Alive: true };

    /// <summary>The object itself, or null once it is destroyed.</summary>
    public static SceneObject? OrNull(this SceneObject? target) => target.Alive() ? target : null;

    /// <summary>The component itself, or null once it is destroyed.</summary>
    public static T? OrNull<T>(this T? target) where T : Component => target.Alive() ? target : null;
}
