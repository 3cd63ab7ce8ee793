using Brix.Core;
using Engine;

namespace Brix;

/// <summary>The list of the stats that gold raises.</summary>
public sealed class Enhancements : Component
{
    private Enhancement[] rows = [];
    private int ratio = 1;

    /// <param name="propertiesOperation">Where the stat's formula stands.</param>
    public readonly record struct Item(string name, DataReference propertiesOperation);

    public static Enhancements? Instance { get; private set; }

    public required Item[] properties { get; init; }

    /// <summary>The first row, and the blueprint of the others.</summary>
    public required Enhancement enhancement { get; init; }

    /// <summary>How many levels a press asks for.</summary>
    public int Ratio
    {
        get => ratio;
        set
        {
            ratio = value;
            foreach (Enhancement row in rows) row.ShowBatch();
        }
    }

    internal static void Reset() => Instance = null;

    protected override void OnCreated()
    {
        Instance = this;
        rows = enhancement.InstantiateSceneObjects(properties.Length, [.. properties.Select(entry => entry.name)]);
        foreach ((Enhancement row, Item entry) in rows.Zip(properties))
            row.Initialize(entry.propertiesOperation.Get<DataOperation>(default));
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }
}
