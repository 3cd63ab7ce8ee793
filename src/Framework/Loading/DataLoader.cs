using Engine;

namespace Brix;

/// <summary>
/// Keeps tables in the data root only while somebody needs them: loaders that are switched on share and count them.
/// </summary>
public sealed class DataLoader : Component
{
    /// <summary>A table by its key in the data root, and where it is read from.</summary>
    public readonly record struct Table(string name, string path)
    {
        internal void Load()
        {
            if (RefCounts.TryGetValue(name, out int count))
            {
                RefCounts[name] = count + 1;
                return;
            }
            if (Data.Root.ContainsKey(name))
                throw new InvalidOperationException(
                    $"The data root holds a \"{name}\" already that no loader brought. Give this table another name.");
            Assets assets = Assets.Instance
                ?? throw new InvalidOperationException("Tables can't be read yet: put Assets into the start-up list.");
            Data.Root[name] = assets.LoadData(path)
                ?? throw new FileNotFoundException($"There is no table \"{path}\" in the content.");
            RefCounts[name] = 1;
        }

        internal void Dispose()
        {
            if (!RefCounts.TryGetValue(name, out int count)) return;
            if (count > 1)
            {
                RefCounts[name] = count - 1;
                return;
            }
            Data.Root.Remove(name);
            RefCounts.Remove(name);
        }
    }

    // A table that can't be read ends the loading: those after it are held by others alone.
    private readonly List<Table> held = [];

    /// <summary>How many loaders hold each table.</summary>
    public static Dictionary<string, int> RefCounts { get; } = [];

    public List<Table> tables { get; set; } = [];

    protected override void OnEnabled()
    {
        foreach (Table table in tables)
        {
            table.Load();
            held.Add(table);
        }
    }

    protected override void OnDisabled()
    {
        foreach (Table table in held) table.Dispose();
        held.Clear();
    }

    internal static void Reset()
    {
        foreach (string name in RefCounts.Keys) Data.Root.Remove(name);
        RefCounts.Clear();
    }
}
