using System.Collections.Concurrent;

namespace Brix;

public static partial class StringExtention
{
    // Far more than the game has paths; beyond it someone makes them up from outside.
    private const int MostCachedPaths = 65_536;

    private static readonly ConcurrentDictionary<Type, string[]> s_names = new();
    private static readonly ConcurrentDictionary<string, string[]> s_keys = new(StringComparer.Ordinal) { [""] = [] };

    /// <summary>The member's name, made only once.</summary>
    public static string ToStaringCached<T>(this T value) where T : Enum =>
        EnumNames<T>.Texts.GetOrAdd(value, static v => v.ToString());

    /// <summary>The names of an enumeration's members. Shared: don't change it.</summary>
    public static string[] ToNamesCache(this Type enumType) => s_names.GetOrAdd(enumType, Enum.GetNames);

    /// <summary>
    /// The keys of a path. Shared: don't change them. The first caller's separator holds for a text ever after,
    /// so a text must never be used with two separators.
    /// </summary>
    public static string[] ToCachedKeys(this string path, char separator = '/')
    {
        if (s_keys.TryGetValue(path, out string[]? keys)) return keys;
        keys = (path[0] == separator ? path[1..] : path).Split(separator);
        return s_keys.Count < MostCachedPaths ? s_keys.GetOrAdd(path, keys) : keys;
    }

    private static class EnumNames<T> where T : Enum
    {
        public static readonly ConcurrentDictionary<T, string> Texts = new();
    }
}
