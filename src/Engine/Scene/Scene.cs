namespace Engine;

/// <summary>A set of root objects that is loaded and unloaded as one.</summary>
public sealed class Scene
{
    internal readonly List<SceneObject> Objects = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }
    public IReadOnlyList<SceneObject> Roots => Objects;

    /// <summary>False while the scene is being composed: no hook runs before it is complete.</summary>
    internal bool Live { get; private set; }

    internal void Begin()
    {
        Live = true;
        foreach (SceneObject root in Objects.ToArray()) root.Settle();
    }

    internal void End()
    {
        // Hooks may bring in more; an object that is being destroyed already goes by itself.
        while (Objects.FindLast(o => !o.IsDying) is { } root) root.DestroyNow();
    }
}
