using System.Globalization;

namespace Brix;

/// <summary>
/// Reads and writes the data tree along key paths. A key below a list is the element's decimal position.
/// </summary>
/// <remarks>
/// Nothing here fails on data: a broken path gives none, the default, false or 0.
/// Without a length, a path goes on to the end of its keys.
/// </remarks>
public static partial class Table
{
    /// <summary>The value at the path, or none. Never creates anything.</summary>
    public static object? DataFind(object? root, int start, params string[] keys) =>
        DataFind(root, start, keys.Length - start, keys);

    public static object? DataFind(object? root, int start, int length, params string[] keys)
    {
        for (; length > 0 && root is not null; start++, length--)
        {
            if (root is DictionaryObject dictionary) dictionary.TryGetValue(keys[start], out root);
            else root = root is ListObject list && TryPosition(list, keys[start], out int position)
                ? list[position]
                : null;
        }
        return root;
    }

    /// <summary>
    /// The value at the path when it is a <typeparamref name="T"/> as stored (numbers are not converted), else the
    /// default. Missing dictionaries on the way are created and the default is stored at a missing end.
    /// </summary>
    public static T DataGet<T>(object? root, T def, int start, params string[] keys) =>
        DataGet(root, def, start, keys.Length - start, keys);

    public static T DataGet<T>(DictionaryObject? root, T def, int start, params string[] keys) =>
        keys.Length == 0 ? def : DataGet(root, def, start, keys.Length - start, keys);

    public static T DataGet<T>(ListObject? root, T def, int start, params string[] keys) =>
        keys.Length == 0 ? def : DataGet(root, def, start, keys.Length - start, keys);

    public static T DataGet<T>(object? root, T def, int start, int length, params string[] keys)
    {
        for (; length > 0; start++, length--)
        {
            string key = keys[start];
            if (root is DictionaryObject dictionary)
            {
                if (!dictionary.TryGetValue(key, out root))
                    dictionary.Add(key, root = length == 1 ? def : new DictionaryObject());
            }
            else if (root is ListObject list && TryPosition(list, key, out int position))
            {
                root = list[position];
            }
            else
            {
                return def;
            }
        }
        return root is T value ? value : def;
    }

    /// <summary>
    /// Stores the value at the path and creates missing dictionaries on the way; false when something else stands
    /// there.
    /// </summary>
    public static bool DataSet<T>(object? root, T value, int start, params string[] keys) =>
        DataSet(root, value, start, keys.Length - start, keys);

    public static bool DataSet<T>(object? root, T value, int start, int length, params string[] keys)
    {
        for (; length > 0; start++, length--)
        {
            string key = keys[start];
            if (root is DictionaryObject dictionary)
            {
                if (length == 1)
                {
                    dictionary[key] = value;
                    return true;
                }
                if (!dictionary.TryGetValue(key, out root)) dictionary.Add(key, root = new DictionaryObject());
            }
            else if (root is ListObject list && TryPosition(list, key, out int position))
            {
                if (length == 1)
                {
                    list[position] = value;
                    return true;
                }
                root = list[position];
            }
            else
            {
                return false;
            }
        }
        return false;
    }

    /// <summary>The dictionary at the path, created there when the path ends in nothing.</summary>
    public static DictionaryObject Dictionary(DictionaryObject root, int start, int length, params string[] keys) =>
        Node<DictionaryObject>(root, start, length, keys);

    /// <summary>The list at the path, created there when the path ends in nothing.</summary>
    public static ListObject List(DictionaryObject root, int start, int length, params string[] keys) =>
        Node<ListObject>(root, start, length, keys);

    private static T Node<T>(DictionaryObject root, int start, int length, string[] keys) where T : class, new() =>
        DataFind(root, start, length, keys) as T ?? DataGet(root, new T(), start, length, keys);

    private static bool TryPosition(ListObject list, string key, out int position) =>
        TryPosition(key, out position) && (uint)position < (uint)list.Count;

    internal static bool TryPosition(string key, out int position) =>
        int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out position);
}
