namespace Brix;

/// <summary>
/// Tells the rest of the program that data changed: listeners wait on key paths of the data tree, whoever changed data
/// announces it.
/// </summary>
/// <remarks>
/// One thread only. A listener may write, announce, add and remove listeners; one that fails ends the notification and
/// its caller gets the failure.
/// </remarks>
public static partial class DataUpdateEvent
{
    private static readonly Node root = new(null, "");

    /// <summary>All listeners, on whichever path. It walks the whole tree.</summary>
    public static int ListenerCount => root.ListenerCount;

    /// <summary>Waits for changes at the path; added twice, it is called twice.</summary>
    public static void Add(Action<object?> action, params string[] keys)
    {
        Node node = root;
        foreach (string key in keys) node = node.ChildOrNew(key);
        node.Add(action);
    }

    /// <summary>Ends one registration.</summary>
    public static void Remove(Action<object?> action, params string[] keys)
    {
        Node? node = root;
        foreach (string key in keys)
        {
            node = node.Child(key);
            if (node is null) return;
        }
        node.Remove(action);
    }

    /// <summary>
    /// Announces the changes of a change set under one key of the data root: every listener inside them receives its
    /// part.
    /// </summary>
    public static void Notify(string name, DictionaryObject update) => root.Child(name)?.Deliver(update);

    /// <summary>
    /// Announces one value written straight into the data root: every listener along the path receives the value at its
    /// own place.
    /// </summary>
    public static void Notify(params string[] keys)
    {
        Node? node = root;
        for (int depth = 0; node is not null; depth++)
        {
            if (node.HasListeners) node.CallNewestFirst(Table.DataFind(Data.Root, 0, depth, keys));
            node = depth < keys.Length ? node.Child(keys[depth]) : null;
        }
    }
}
