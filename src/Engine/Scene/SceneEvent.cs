namespace Engine;

/// <summary>An event of a scene object: bound listeners run first, then the added ones, each in their order.</summary>
public sealed class SceneEvent
{
    private Listeners<Action> listeners;

    public bool HasBound => listeners.HasBound;

    /// <summary>Binds a listener for ever: the scene's composition does this.</summary>
    public void Bind(Action listener) => listeners.Bind(listener);
    public void Add(Action listener) => listeners.Add(listener, once: false);
    /// <summary>Adds a listener that is taken out before its first call.</summary>
    public void AddOnce(Action listener) => listeners.Add(listener, once: true);
    public void Remove(Action listener) => listeners.Remove(listener);
    public void ClearAdded() => listeners.ClearAdded();

    public void Raise()
    {
        using var added = listeners.Added();
        foreach (var call in listeners.Bound) call();
        foreach (var entry in added) if (listeners.Take(entry)) entry.Call();
    }
}

/// <summary>An event of a scene object that hands on a value.</summary>
public sealed class SceneEvent<T>
{
    private Listeners<Action<T>> listeners;

    public bool HasBound => listeners.HasBound;

    public void Bind(Action<T> listener) => listeners.Bind(listener);
    public void Add(Action<T> listener) => listeners.Add(listener, once: false);
    public void AddOnce(Action<T> listener) => listeners.Add(listener, once: true);
    public void Remove(Action<T> listener) => listeners.Remove(listener);
    public void ClearAdded() => listeners.ClearAdded();

    public void Raise(T value)
    {
        using var added = listeners.Added();
        foreach (var call in listeners.Bound) call(value);
        foreach (var entry in added) if (listeners.Take(entry)) entry.Call(value);
    }
}

/// <summary>An event of a scene object that hands on two values.</summary>
public sealed class SceneEvent<T1, T2>
{
    private Listeners<Action<T1, T2>> listeners;

    public void Bind(Action<T1, T2> listener) => listeners.Bind(listener);
    public void Add(Action<T1, T2> listener) => listeners.Add(listener, once: false);
    public void Remove(Action<T1, T2> listener) => listeners.Remove(listener);

    public void Raise(T1 first, T2 second)
    {
        using var added = listeners.Added();
        foreach (var call in listeners.Bound) call(first, second);
        foreach (var entry in added) if (listeners.Take(entry)) entry.Call(first, second);
    }
}
