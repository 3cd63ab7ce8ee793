namespace Engine;

/// <summary>
/// The loaded scenes. Objects made before the first one, and those kept on purpose, survive every load.
/// </summary>
public static class Scenes
{
    private static readonly List<Scene> Loaded = [];
    private static readonly List<SceneObject> Tagged = [];
    private static Scene kept = MakeKept();

    /// <summary>Raised with the name once a scene is complete and its objects are running.</summary>
    public static event Action<string>? SceneLoaded;

    /// <summary>The scene that new root objects join.</summary>
    public static Scene Active { get; private set; } = kept;

    /// <summary>True from the moment the program announces its end: what would be put away need not be.</summary>
    public static bool Quitting { get; internal set; }

    public static IReadOnlyList<Scene> All => Loaded;

    /// <summary>The root objects of all scenes, kept ones first.</summary>
    public static IEnumerable<SceneObject> Roots => kept.Roots.Concat(Loaded.SelectMany(s => s.Roots));

    /// <summary>
    /// Composes a scene beside those that are loaded, and makes it the active one. Its hooks run when it is complete.
    /// </summary>
    public static Scene Load(string name, Action compose)
    {
        if (name.Length == 0)
            throw new ArgumentException(
                "A scene needs a name: objects in no scene are told by an empty one.", nameof(name));
        Scene scene = new(name), before = Active;
        Active = scene;
        Loaded.Add(scene);
        try
        {
            compose();
        }
        catch
        {
            Unload(scene);
            Active = before;
            throw;
        }
        scene.Begin();
        SceneLoaded?.Invoke(name);
        return scene;
    }

    /// <summary>Unloads all scenes, then composes the new one.</summary>
    public static Scene LoadAlone(string name, Action compose)
    {
        UnloadAll();
        return Load(name, compose);
    }

    public static void Unload(Scene scene)
    {
        if (!Loaded.Contains(scene)) return;
        scene.End();
        Loaded.Remove(scene);
        if (Active == scene) Active = Loaded.LastOrDefault() ?? kept;
    }

    public static Scene? Get(string name) => Loaded.FindLast(s => s.Name == name);

    /// <summary>Lets a root object survive the unloading of its scene.</summary>
    public static void KeepAcrossScenes(SceneObject root)
    {
        if (root.Parent is not null)
            throw new InvalidOperationException(
                $"{root.Path} is no root object and cannot be kept by itself. "
                + $"Keep {root.Root.Path}, or move it out first.");
        root.MoveTo(kept);
    }

    /// <summary>Finds an object by its names from the root down: "/a/b".</summary>
    public static SceneObject? Find(string path)
    {
        ReadOnlySpan<char> names = path.AsSpan().TrimStart('/');
        int slash = names.IndexOf('/');
        ReadOnlySpan<char> first = slash < 0 ? names : names[..slash];
        foreach (SceneObject root in Roots)
        {
            if (!first.SequenceEqual(root.Name)) continue;
            if (slash < 0) return root;
            if (root.Find(names[(slash + 1)..]) is { } found) return found;
        }
        return null;
    }

    /// <summary>The active object that has had the tag for the longest time.</summary>
    public static SceneObject? FindByTag(string tag) => Tagged.Find(o => o.Tag == tag);

    /// <summary>Any component of that class, base class or interface on an active object.</summary>
    public static T? FindAny<T>(bool inactive = false) where T : class
    {
        foreach (SceneObject root in Roots)
            if (root.GetBelow<T>(inactive) is { } found) return found;
        return null;
    }

    internal static void Retag(SceneObject target, string before, string now)
    {
        if (before.Length > 0) Tagged.Remove(target);
        if (now.Length > 0) Tagged.Add(target);
    }

    internal static void UnloadAll()
    {
        while (Loaded.Count > 0) Unload(Loaded[^1]);
    }

    internal static void Announce(Component.Hook hook, bool paused = false)
    {
        foreach (SceneObject root in Roots.ToArray()) root.Announce(hook, paused);
    }

    /// <summary>Destroys everything, kept objects last.</summary>
    internal static void Clear()
    {
        UnloadAll();
        kept.End();
    }

    internal static void Reset()
    {
        Clear();
        Tagged.Clear();
        Active = kept = MakeKept();
        Quitting = false;
        SceneLoaded = null;
    }

    private static Scene MakeKept()
    {
        Scene kept = new("Kept");
        kept.Begin();
        return kept;
    }
}
