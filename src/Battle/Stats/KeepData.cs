namespace Brix.IdleGame;

/// <summary>
/// One layer of a creature's stats: what its gear adds, or its promotion. Only differences reach the stats.
/// </summary>
public class KeepData : IDisposable
{
    private readonly PropertyController controller;

    /// <summary>The values take effect at once.</summary>
    public KeepData(PropertyController controller, DictionaryObject values)
    {
        this.controller = controller;
        Data = values;
        controller.AddKeepProperties(values, true);
    }

    /// <summary>What the layer adds now.</summary>
    public DictionaryObject Data { get; }

    public static KeepData Create(PropertyController controller) => new(controller, []);

    /// <summary>Stats that are not listed keep what they had: list one with 0 to take it out.</summary>
    public void Update(DictionaryObject values)
    {
        foreach ((string key, object? value) in values)
            if (value is IComparable number) Update(key, number);
    }

    public void Update(string key, IComparable number)
    {
        IComparable old = Data.Numeric(key);
        if (old.Equals(number)) return;
        Data[key] = number;
        controller.AddKeepProperty(key, INumerics.Subtract(number, old));
    }

    /// <summary>Takes all of the layer out. It can be filled again.</summary>
    public virtual void Dispose()
    {
        controller.AddKeepProperties(Data, false);
        Data.Clear();
        GC.SuppressFinalize(this);
    }
}
