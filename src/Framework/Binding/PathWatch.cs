namespace Brix;

/// <summary>One listener on many data paths, which are let go together.</summary>
public sealed class PathWatch(Action<object?> listener)
{
    private readonly Dictionary<string, string[]> paths = [];

    public PathWatch(Action changed) : this(_ => changed()) { }

    /// <summary>A path that is watched already is still heard once.</summary>
    public void Add(params IEnumerable<string> more)
    {
        foreach (string path in more)
            if (paths.TryAdd(path, path.ToCachedKeys())) DataUpdateEvent.Add(listener, paths[path]);
    }

    /// <summary>Watches some entries of one document.</summary>
    public void AddBelow(string document, params IEnumerable<string> keys) =>
        Add(keys.Select(key => $"{document}/{key}"));

    public void Clear()
    {
        foreach (string[] keys in paths.Values) DataUpdateEvent.Remove(listener, keys);
        paths.Clear();
    }
}
