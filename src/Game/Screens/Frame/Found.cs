namespace Brix;

/// <summary>Finds the game's classes of a kind, so that no list has to name them.</summary>
internal static class Found<T>
{
    private static readonly Type[] types =
    [
        .. typeof(Found<>).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(T)))
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    /// <summary>A new one of each, by the names of their classes.</summary>
    public static IEnumerable<T> Make() => types.Select(type => (T)Activator.CreateInstance(type)!);
}
