namespace Brix;

/// <summary>
/// What one rule call did on the device. Copies share the trees of changes, which are made when first asked for.
/// </summary>
public readonly struct MethodResult(object? value, DictionaryTracer data, string method)
{
    private readonly Dictionary<string, DictionaryObject> result = [];

    /// <summary>What the rule gave back.</summary>
    public object? Return { get; } = value;

    /// <summary>The change set over "User" and "Letterbox".</summary>
    public DictionaryTracer Data { get; } = data;

    public string method { get; } = method;

    /// <summary>The values that changed, below "User" and "Letterbox".</summary>
    public DictionaryObject Update
    {
        get
        {
            if (!result.TryGetValue("Update", out DictionaryObject? tree)) result["Update"] = tree = Data.Update;
            return tree;
        }
    }

    /// <summary>What stood there before.</summary>
    public DictionaryObject Origin
    {
        get
        {
            if (!result.TryGetValue("Origin", out DictionaryObject? tree)) result["Origin"] = tree = Data.Origin;
            return tree;
        }
    }
}
