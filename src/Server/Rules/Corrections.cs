namespace Brix.Host;

/// <summary>Finds what has to be merged into a device's document to make it the server's.</summary>
internal static class Corrections
{
    /// <summary>The server's value for every key that differs, null where it has none.</summary>
    public static DictionaryObject Between(DictionaryObject device, DictionaryObject server)
    {
        var result = new DictionaryObject();
        foreach ((string key, object? value) in server)
        {
            device.TryGetValue(key, out object? other);
            if (!AreSame(other, value)) result.Add(key, Between(other, value));
        }
        foreach (string key in device.Keys)
            if (!server.ContainsKey(key)) result.Add(key, null);
        return result;
    }

    /// <summary>The server's value for every key that stands in a tree of changes, null where it has none.</summary>
    public static DictionaryObject Now(DictionaryObject changed, DictionaryObject server)
    {
        var result = new DictionaryObject();
        foreach ((string key, object? change) in changed)
        {
            server.TryGetValue(key, out object? value);
            result.Add(key, (change, value) switch
            {
                (DictionaryObject a, DictionaryObject b) => Now(a, b),
                _ => Between(null, value),
            });
        }
        return result;
    }

    /// <summary>Joins two corrections of one document; unlike a merge it keeps the nulls.</summary>
    public static void Add(DictionaryObject more, DictionaryObject to)
    {
        foreach ((string key, object? value) in more)
        {
            if (value is DictionaryObject source && to.Dictionary(key, false) is { } target) Add(source, target);
            else to[key] = Between(null, value);
        }
    }

    /// <summary>
    /// A list is merged element by element and so is sent whole.
    /// The merge first makes the device's list as short as this one, from the front.
    /// </summary>
    private static ListObject Between(ListObject device, ListObject server)
    {
        int surplus = Math.Max(0, device.Count - server.Count);
        return new(server.Select((value, i) =>
            Between(i + surplus < device.Count ? device[i + surplus] : null, value)));
    }

    private static object? Between(object? device, object? server) => (device, server) switch
    {
        (DictionaryObject a, DictionaryObject b) => Between(a, b),
        (ListObject a, ListObject b) => Between(a, b),
        (_, DictionaryObject b) => b.CloneInChildren(),
        (_, ListObject b) => b.CloneInChildren(),
        _ => server,
    };

    private static bool AreSame(object? device, object? server) => (device, server) switch
    {
        (DictionaryObject a, DictionaryObject b) => a.Compare(b),
        (ListObject a, ListObject b) => a.Compare(b),
        _ => device?.GetType() == server?.GetType() && Equals(device, server),
    };
}
