namespace Brix;

/// <summary>One listener on many data paths, which are let go together.</summary>
public sealed class PathWatch(Action changed)
{
    private readonly Dictionary<string, string[]> paths = [];
    private readonly Action<object?> listener = _ => changed();

    /// <summary>A path that is watched already is still heard once.</summary>
    public void Add(params IEnumerable<string> more)
    {
        foreach (string path in more)
            if (paths.TryAdd(path, path.ToCachedKeys())) DataUpdateEvent.Add(listener, paths[path]);
    }

    public void Clear()
    {
        foreach (string[] keys in paths.Values) DataUpdateEvent.Remove(listener, keys);
        paths.Clear();
    }
}
