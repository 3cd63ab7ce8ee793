using Brix.IdleGame;

namespace Brix;

/// <summary>What hero and partners both do with their stats.</summary>
internal static class StatsExtensions
{
    public const string Buff = "버프_";

    /// <summary>Adds to a stat; a missing one counts as 0.</summary>
    public static void Raise(this DictionaryObject stats, string key, IComparable? value) =>
        stats[key] = INumerics.Add(stats.Numeric(key), value);

    /// <summary>Makes these the layer's values: what it had beside them goes to 0.</summary>
    public static void Refill(this KeepData layer, DictionaryObject values)
    {
        foreach (string key in layer.Data.Keys.Except(values.Keys).ToArray()) layer.Update(key, 0);
        layer.Update(values);
    }

    /// <summary>Shows the stats under "Field", unless the name is empty.</summary>
    public static void Publish(this DictionaryObject stats, string? fieldName)
    {
        if (!string.IsNullOrEmpty(fieldName)) Data.Root.Dictionary("Field", true)[fieldName] = stats;
    }

    /// <summary>Takes the stats out of "Field", unless others stand under the name by now.</summary>
    public static void Withdraw(this DictionaryObject stats, string? fieldName)
    {
        if (fieldName is not null && Data.Root.Dictionary("Field", false) is { } field
            && field.Dictionary(fieldName, false) == stats)
            field.Remove(fieldName);
    }
}
