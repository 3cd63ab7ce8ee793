namespace Engine;

public sealed partial class SceneObject
{
    private Action<SceneObject>? build;
    private Func<SceneObject>? make;

    /// <summary>Whether it is the root of a blueprint.</summary>
    public bool CanClone => build is not null || make is not null;

    /// <summary>
    /// Builds a tree that can be cloned. The method is run again for every clone, on a root that no scene holds yet;
    /// hooks run once the tree is complete and attached.
    /// </summary>
    public static SceneObject Blueprint(
        string name, Action<SceneObject> build, SceneObject? parent = null, bool rect = false, bool active = true)
    {
        SceneObject made = Template(name, build, rect);
        if (!active) made.Active = false;
        made.Attach(parent);
        return made;
    }

    /// <summary>Builds a blueprint that stays outside every scene: it never runs, only its clones do.</summary>
    public static SceneObject Template(string name, Action<SceneObject> build, bool rect = false)
    {
        SceneObject made = new(name, rect) { build = build };
        build(made);
        return made;
    }

    /// <summary>As the other one, for a method that makes the whole tree, its root too.</summary>
    public static SceneObject Template(Func<SceneObject> make)
    {
        SceneObject made = make();
        if (made.Parent is not null || made.scene is not null)
            throw new InvalidOperationException(
                $"{made.Path} already stands in a scene. A template's method makes a loose tree: "
                + "see SceneObject.Loose.");
        made.make = make;
        return made;
    }

    /// <summary>An object that no scene holds yet: nothing on it runs until it is given a parent.</summary>
    public static SceneObject Loose(string name, bool rect = false) => new(name, rect);

    /// <summary>
    /// Builds the blueprint once more, under a parent or as a root of the active scene, with this object's name, tag,
    /// layer, switch and local placement. Other changes made to this object are not copied.
    /// </summary>
    public SceneObject Clone(SceneObject? parent = null)
    {
        ThrowIfDestroyed("cloned");
        if (!CanClone)
            throw new InvalidOperationException(
                $"{Path} is no blueprint and cannot be cloned. Make it with SceneObject.Blueprint.");
        SceneObject made = make is not null ? Template(make) : Template(Name, build!, Rect is not null);
        made.Name = Name;
        made.Tag = Tag;
        made.Layer = Layer;
        made.Active = Active;
        made.Transform.CopyFrom(Transform);
        made.Attach(parent);
        return made;
    }
}
