namespace Brix.IdleGame;

/// <summary>Reading the records of skills.</summary>
internal static class RecordExtensions
{
    /// <summary>The dictionaries of a list, each read by the same means; none when the list is missing.</summary>
    public static T[] Each<T>(this DictionaryObject record, string key, Func<DictionaryObject, T> read) =>
        [.. record.ConvertValue<ListObject>(key, null)?.OfType<DictionaryObject>().Select(read) ?? []];

    public static T? One<T>(this DictionaryObject record, string key, Func<DictionaryObject, T> read) where T : class =>
        record.ConvertValue<DictionaryObject>(key, null) is { } found ? read(found) : null;

    public static T Choice<T>(this DictionaryObject record, string key, T otherwise = default) where T : struct, Enum =>
        record.String(key, null) is { } name ? Enum.Parse<T>(name, ignoreCase: true) : otherwise;
}
