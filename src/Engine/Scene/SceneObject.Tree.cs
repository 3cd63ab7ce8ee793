namespace Engine;

public sealed partial class SceneObject
{
    private readonly List<SceneObject> children = [];
    private Scene? scene;

    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;

    /// <summary>PERF: the same, for passes that walk the whole tree in every frame.</summary>
    internal List<SceneObject> ChildList => children;

    public SceneObject Root => Parent?.Root ?? this;

    /// <summary>The name of the scene that holds the object; empty for a template that is in none.</summary>
    public string ScenePath => Root.scene?.Name ?? "";

    /// <summary>The place among the siblings; the last one is drawn on top.</summary>
    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            ThrowIfDestroyed("moved");
            if (Siblings is not { } siblings) return;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            if (Parent is not null) Parent.changes++;
        }
    }

    private List<SceneObject>? Siblings => Parent?.children ?? scene?.Objects;

    public void ToFront() => SiblingIndex = int.MaxValue;
    public void ToBack() => SiblingIndex = 0;

    /// <summary>
    /// Moves the object under another one, or to the roots of its scene, keeping its world or its local placement.
    /// </summary>
    public void SetParent(SceneObject? parent, bool keepWorld)
    {
        ThrowIfDestroyed("moved");
        if (parent == Parent && (parent is not null || this.scene is not null)) return;
        if (parent?.IsWithin(this) == true)
            throw new InvalidOperationException(
                $"{Path} cannot move under {parent.Path}, which is part of it. Move that part out first.");

        Placement world = keepWorld ? Transform.World : default;
        Scene? scene = Root.scene;
        Detach();
        Attach(parent, scene);
        if (keepWorld) Transform.World = world;
        Settle();
    }

    /// <summary>Finds an object below this one by names joined with slashes.</summary>
    public SceneObject? Find(string path) => Find(path.AsSpan());

    internal SceneObject? Find(ReadOnlySpan<char> path)
    {
        int slash = path.IndexOf('/');
        ReadOnlySpan<char> name = slash < 0 ? path : path[..slash];
        foreach (SceneObject child in children)
        {
            if (!name.SequenceEqual(child.Name)) continue;
            if (slash < 0) return child;
            if (child.Find(path[(slash + 1)..]) is { } found) return found;
        }
        return null;
    }

    internal void MoveTo(Scene scene)
    {
        Detach();
        Attach(null, scene);
        Settle();
    }

    private void Attach(SceneObject? parent)
    {
        Attach(parent, null);
        Settle();
    }

    private void Attach(SceneObject? parent, Scene? scene)
    {
        parent?.ThrowIfDestroyed("given a child");
        Parent = parent;
        if (parent is null) this.scene = scene ?? Scenes.Active;
        else parent.changes++;
        Siblings!.Add(this);
        Transform.Invalidate();
    }

    private void Detach()
    {
        Siblings?.Remove(this);
        if (Parent is not null) Parent.changes++;
        Parent = null;
        scene = null;
    }
}
