namespace Brix;

/// <summary>Knows when a named value changes and tells whoever waits for it.</summary>
public interface IDataDetect
{
    void AddUpdateEvent(string parameter, Action<object?> onUpdate);

    void RemoveUpdateEvent(string parameter, Action<object?> onUpdate);

    /// <summary>Announces that the value changed.</summary>
    void UpdatedEvent(string parameter);

    /// <summary>For detectors that keep one combined callback per name.</summary>
    static void AddUpdateEvent(Dictionary<string, Action<object?>?> map, string parameter, Action<object?> onUpdate) =>
        map[parameter] = map.GetValueOrDefault(parameter) + onUpdate;

    /// <summary>Takes one registration out again; the name stays in the map.</summary>
    static void RemoveUpdateEvent(Dictionary<string, Action<object?>?> map, string parameter, Action<object?> onUpdate)
    {
        if (map.TryGetValue(parameter, out Action<object?>? combined)) map[parameter] = combined - onUpdate;
    }
}
