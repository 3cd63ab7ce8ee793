namespace Engine;

/// <summary>An event of a scene object: bound listeners run first, then the added ones, each in their order.</summary>
public sealed class SceneEvent
{
    private Listeners<Action> _listeners;

    public bool HasBound => _listeners.HasBound;

    /// <summary>Binds a listener for ever: the scene's composition does this.</summary>
    public void Bind(Action listener) => _listeners.Bind(listener);
    public void Add(Action listener) => _listeners.Add(listener, once: false);
    /// <summary>Adds a listener that is taken out before its first call.</summary>
    public void AddOnce(Action listener) => _listeners.Add(listener, once: true);
    public void Remove(Action listener) => _listeners.Remove(listener);
    public void ClearAdded() => _listeners.ClearAdded();

    public void Raise()
    {
        ReadOnlySpan<Listeners<Action>.Entry> added = _listeners.Added;
        foreach (var entry in _listeners.Bound) entry.Call();
        foreach (var entry in added) if (_listeners.Take(entry)) entry.Call();
    }
}

/// <summary>An event of a scene object that hands on a value.</summary>
public sealed class SceneEvent<T>
{
    private Listeners<Action<T>> _listeners;

    public bool HasBound => _listeners.HasBound;

    public void Bind(Action<T> listener) => _listeners.Bind(listener);
    public void Add(Action<T> listener) => _listeners.Add(listener, once: false);
    public void AddOnce(Action<T> listener) => _listeners.Add(listener, once: true);
    public void Remove(Action<T> listener) => _listeners.Remove(listener);
    public void ClearAdded() => _listeners.ClearAdded();

    public void Raise(T value)
    {
        ReadOnlySpan<Listeners<Action<T>>.Entry> added = _listeners.Added;
        foreach (var entry in _listeners.Bound) entry.Call(value);
        foreach (var entry in added) if (_listeners.Take(entry)) entry.Call(value);
    }
}

/// <summary>An event of a scene object that hands on two values.</summary>
public sealed class SceneEvent<T1, T2>
{
    private Listeners<Action<T1, T2>> _listeners;

    public bool HasBound => _listeners.HasBound;

    public void Bind(Action<T1, T2> listener) => _listeners.Bind(listener);
    public void Add(Action<T1, T2> listener) => _listeners.Add(listener, once: false);
    public void AddOnce(Action<T1, T2> listener) => _listeners.Add(listener, once: true);
    public void Remove(Action<T1, T2> listener) => _listeners.Remove(listener);
    public void ClearAdded() => _listeners.ClearAdded();

    public void Raise(T1 first, T2 second)
    {
        ReadOnlySpan<Listeners<Action<T1, T2>>.Entry> added = _listeners.Added;
        foreach (var entry in _listeners.Bound) entry.Call(first, second);
        foreach (var entry in added) if (_listeners.Take(entry)) entry.Call(first, second);
    }
}
