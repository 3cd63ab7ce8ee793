/*
 * Walks a split path through nested dictionaries and lists and returns one long. Both node
 * overloads of LongQuery take keys from a start index on and hand children of unknown kind to
 * ObjectQuery, which picks the overload again, so the recursion shares one key array and only the
 * index grows. A branch that breaks off adds 0.
 */
using System.Collections;

namespace Brix;

// Sums over whole subtrees: "*" takes every child, a last key ending in ".count" the size of the node it names.
public static partial class Table
{
    private const string Every = "*";
    private const string CountSuffix = ".count";

    /// <summary>The whole number at a path such as "도감/*/LV" or "스킬.count", 0 when nothing is there.</summary>
    public static long LongQuery(DictionaryObject node, string path) => LongQuery(node, 0, path.ToCachedKeys('/'));

    public static long LongQuery(DictionaryObject node, int start, params string[] keys)
    {
        // Also keeps keys[^1] below from failing on an empty key array.
        if (start >= keys.Length) return 0;
        for (int i = start; i < keys.Length - 1; i++)
        {
            if (keys[i] == Every)
            {
                long sum = 0;
                foreach ((_, object? child) in node) sum += ObjectQuery(child, i + 1, keys);
                return sum;
            }
            node.TryGetValue(keys[i], out object? value);
            // In a list the next key is a position; a missing or plain value with keys still to
            // follow gives 0.
            if (value is not DictionaryObject next) return value is ListObject list ? LongQuery(list, i + 1, keys) : 0;
            node = next;
        }

        string last = keys[^1];
        if (last == Every)
        {
            long sum = 0;
            foreach ((_, object? value) in node) sum += INumerics.ToLong(value, 0);
            return sum;
        }
        // The suffix is tested on the last key alone; further up, "스킬.count" is an ordinary key.
        return IsCount(last) ? LongCount(node.ConvertValue<object?>(BeforePoint(last), null)) : node.Long(last);
    }

    public static long LongQuery(ListObject list, int start, params string[] keys)
    {
        if (start >= keys.Length) return 0;
        string key = keys[start];
        bool last = start == keys.Length - 1;
        if (key == Every)
        {
            long sum = 0;
            foreach (object? element in list)
                sum += last ? INumerics.ToLong(element, 0) : ObjectQuery(element, start + 1, keys);
            return sum;
        }
        bool count = last && IsCount(key);
        // This overload only parses the text and does not compare the position with the list's
        // count.
        if (!TryPosition(count ? BeforePoint(key) : key, out int position)) return 0;
        if (count) return LongCount(list.Value(position, null));
        return last ? list.Long(position) : ObjectQuery(list.Value(position, null), start + 1, keys);
    }

    public static long ObjectQuery(object? value, int start, params string[] keys) => value switch
    {
        DictionaryObject dictionary => LongQuery(dictionary, start, keys),
        ListObject list => LongQuery(list, start, keys),
        _ => 0,
    };

    /// <summary>The number of entries of a node or another stored list, 0 for anything else.</summary>
    public static long LongCount(object? value) => value is ICollection collection ? collection.Count : 0;

    private static bool IsCount(string key) => key.EndsWith(CountSuffix, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Callers check IsCount first: without a point, IndexOf gives -1 and the slice throws.
    /// </summary>
    private static string BeforePoint(string key) => key[..key.IndexOf('.')];
}
