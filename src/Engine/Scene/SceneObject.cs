namespace Engine;

/// <summary>
/// A node of a scene's tree that carries components. Its name is a key to data and may hold any text.
/// </summary>
public sealed partial class SceneObject
{
    private readonly List<Component> components = [];
    private bool active = true;

    /// <summary>Makes an object under a parent, or as a root of the active scene.</summary>
    /// <param name="rect">Whether its transform is a <see cref="RectTransform"/>.</param>
    public SceneObject(string name, SceneObject? parent = null, bool rect = false) : this(name, rect) => Attach(parent);

    private SceneObject(string name, bool rect)
    {
        Name = name;
        Transform = rect ? new RectTransform(this) : new Transform(this);
    }

    public string Name { get; set; }
    public int Layer { get; set; }
    public Transform Transform { get; }
    public RectTransform? Rect => Transform as RectTransform;
    public bool Alive { get; private set; } = true;

    /// <summary>What the object carries, in the order in which it was added.</summary>
    public IReadOnlyList<Component> Components => components;

    /// <summary>Those of them that the interface needs in every frame.</summary>
    internal InterfaceParts? Parts { get; private set; }

    /// <summary>What fades it with all that is in it, or takes it from the pointer.</summary>
    internal CanvasGroup? Group => Parts is { Groups: [var first, ..] } ? first : null;

    public string Tag
    {
        get;
        set
        {
            if (ActiveInHierarchy) Scenes.Retag(this, field, value);
            field = value;
        }
    } = "";

    /// <summary>The object's own switch. Setting it runs the hooks of its tree inside the call.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            ThrowIfDestroyed(value ? "switched on" : "switched off");
            active = value;
            Settle();
        }
    }

    /// <summary>Switched on together with all objects above it, in a scene that has been loaded.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Where the object stands, from the root down: "/a/b".</summary>
    public string Path => Parent is null ? "/" + Name : $"{Parent.Path}/{Name}";

    /// <summary>Adds a component. The action sets its fields before any of its hooks runs.</summary>
    public T Add<T>(Action<T>? set = null) where T : Component, new() => Add(new T(), set);

    /// <summary>As the other one, for a class that is only known at run time.</summary>
    public T Add<T>(Type type, Action<T>? set = null)
        where T : Component => Add((T)Activator.CreateInstance(type)!, set);

    /// <summary>Adds a component that was made with its pieces. The action can set what needs its object.</summary>
    public T Add<T>(T component, Action<T>? set = null) where T : Component
    {
        ThrowIfDestroyed("given a component");
        component.Attach(this);
        set?.Invoke(component);
        components.Add(component);
        if (InterfaceParts.Takes(component)) (Parts ??= new()).Add(component);
        changes++;
        component.Join();
        return component;
    }

    /// <summary>Destroys the object and all below it once this frame's hooks have run.</summary>
    public void Destroy() => Graveyard.Add(this);

    public void DestroyNow()
    {
        if (!Alive || dying) return;
        dying = true;
        Settle();
        Release();
        Detach();
    }

    public override string ToString() => Path;

    internal void Forget(Component component)
    {
        components.Remove(component);
        Parts?.Remove(component);
        changes++;
    }

    internal void Announce(Component.Hook hook, bool paused = false)
    {
        foreach (Component component in components.ToArray())
            if (component.EnabledInHierarchy) component.Guard(hook, paused: paused);
        foreach (SceneObject child in children.ToArray()) child.Announce(hook, paused);
    }

    private void ThrowIfDestroyed(string verb)
    {
        if (!Alive)
            throw new InvalidOperationException($"{Path} is destroyed and cannot be {verb}. Test Alive() first.");
    }
}
