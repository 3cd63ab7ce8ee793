namespace Brix;

/// <summary>Several key paths of the data tree that a listener hears and lets go together.</summary>
public sealed class DataPaths(params string[][] paths)
{
    /// <summary>Some entries of one document.</summary>
    public static DataPaths Below(string document, params string[] keys) =>
        new(Array.ConvertAll(keys, key => new[] { document, key }));

    public void Listen(Action<object?> listener)
    {
        foreach (string[] path in paths) DataUpdateEvent.Add(listener, path);
    }

    public void StopListening(Action<object?> listener)
    {
        foreach (string[] path in paths) DataUpdateEvent.Remove(listener, path);
    }
}
