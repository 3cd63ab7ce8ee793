namespace Brix.IdleGame;

/// <summary>
/// Writes a creature's stats and announces every change, so that formulas, life bars and screens follow.
/// It keeps the sums of all layers, which outlast a rebuilding of the stats.
/// </summary>
public sealed class PropertyController(DictionaryObject data) : IDataDetect, IDisposable
{
    private readonly Dictionary<string, List<Action<object?>>> updateActions = [];
    private readonly DictionaryObject keepProperties = [];

    /// <summary>Raised when the stats are rebuilt or given up: what was added beside the layers is gone then.</summary>
    public event Action? Disposed;

    public DictionaryObject Data => data;

    /// <summary>Where its own stats are announced, as "Field.Player.". Set it before anybody listens.</summary>
    public string FieldKey { get; set => field = value.EndsWith('.') ? value : value + "."; } = "";

    /// <summary>Adds to a stat as a part of a layer.</summary>
    public void AddKeepProperty(string key, IComparable? number)
    {
        if (IsZero(number)) return;
        data[key] = INumerics.Add(data.Numeric(key), number);
        keepProperties[key] = INumerics.Add(keepProperties.Numeric(key), number);
        UpdatedEvent(key);
    }

    public void AddKeepProperties(DictionaryObject dictionary, bool add)
    {
        foreach ((string key, object? value) in dictionary)
            if (value is IComparable number) AddKeepProperty(key, add ? number : INumerics.Negate(number));
    }

    /// <summary>Adds to a stat until the stats are next rebuilt.</summary>
    public void AddProperty(string key, IComparable? number)
    {
        if (IsZero(number)) return;
        data[key] = INumerics.Add(data.Numeric(key), number);
        UpdatedEvent(key);
    }

    /// <summary>Merges values into the stats; those that compare equal as numbers are left alone.</summary>
    public void PutProperties(DictionaryObject dictionary) => PutProperties(data, dictionary, "");

    public void PutProperties(DictionaryObject target, DictionaryObject values, string path)
    {
        foreach ((string key, object? value) in values)
        {
            string parameter = path.Length == 0 ? key : $"{path}.{key}";
            if (value is DictionaryObject nested)
            {
                PutProperties(target.Dictionary(key, true), nested, parameter);
                continue;
            }
            if (target.TryGetValue(key, out object? old)
                && INumerics.CompareTo(old as IComparable, value as IComparable) == 0)
                continue;
            target[key] = value;
            UpdatedEvent(parameter);
        }
    }

    /// <summary>
    /// The path below the data root at which a parameter is announced; none for the columns of the table row.
    /// </summary>
    public string[]? ToKeyArray(string? parameter)
    {
        if (string.IsNullOrEmpty(parameter) || parameter.StartsWith("Table.", StringComparison.Ordinal)) return null;
        bool absolute = parameter[0] == '.' || parameter.StartsWith("User.", StringComparison.Ordinal);
        return (absolute ? parameter : FieldKey + parameter).ToCachedKeys('.');
    }

    public void UpdatedEvent(string parameter)
    {
        if (ToKeyArray(parameter) is { } keys) DataUpdateEvent.Notify(keys);
    }

    public void AddUpdateEvent(string parameter, Action<object?> onUpdate)
    {
        if (ToKeyArray(parameter) is not { } keys) return;
        if (!updateActions.TryGetValue(parameter, out List<Action<object?>>? known))
            updateActions[parameter] = known = [];
        if (known.Contains(onUpdate)) return;
        known.Add(onUpdate);
        DataUpdateEvent.Add(onUpdate, keys);
    }

    public void RemoveUpdateEvent(string parameter, Action<object?> onUpdate)
    {
        if (ToKeyArray(parameter) is { } keys
            && updateActions.GetValueOrDefault(parameter)?.RemoveUnorderedAt(onUpdate) == true)
            DataUpdateEvent.Remove(onUpdate, keys);
    }

    /// <summary>
    /// Drops all listeners and writes the sums of the layers over the stats. It can be used on afterwards.
    /// </summary>
    public void Dispose()
    {
        foreach ((string parameter, List<Action<object?>> listeners) in updateActions)
            foreach (Action<object?> listener in listeners) DataUpdateEvent.Remove(listener, ToKeyArray(parameter)!);
        updateActions.Clear();
        keepProperties.UpdateInChildren(data);
        Disposed?.Invoke();
    }

    private static bool IsZero(IComparable? number) => INumerics.CompareTo(number, 0L) == 0;
}
