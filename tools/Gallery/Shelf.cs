/*
 * Finds the gallery's entries by reflection and sorts them by name for the command line, so a new
 * entry needs only a public constructor without arguments.
 */
namespace Gallery;

/// <summary>All entries by name.</summary>
public static class Shelf
{
    public static SortedDictionary<string, IEntry> Read()
    {
        var shelf = new SortedDictionary<string, IEntry>(StringComparer.Ordinal);
        foreach (Type type in typeof(Shelf).Assembly.GetTypes())
        {
            // Leaves out interfaces and static classes, and also entries such as Turning's pages,
            // which need arguments and come through All.
            if (type.IsAbstract || type.GetConstructor([]) is null) continue;
            if (type.IsAssignableTo(typeof(IEntry))) Add((IEntry)Activator.CreateInstance(type)!);
            else if (type.IsAssignableTo(typeof(IEntries)))
                foreach (IEntry entry in ((IEntries)Activator.CreateInstance(type)!).All) Add(entry);
        }
        return shelf;

        void Add(IEntry entry)
        {
            if (!shelf.TryAdd(entry.Name, entry))
                throw new InvalidOperationException($"Two entries are called \"{entry.Name}\": "
                    + $"{shelf[entry.Name].GetType().Name} and {entry.GetType().Name}.");
        }
    }
}
