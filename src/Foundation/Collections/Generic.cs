using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Brix;

/// <summary>Small operations on lists, arrays and dictionaries that the platform lacks.</summary>
public static class Generic
{
    public static void Swap(this IList list, int a, int b) => (list[a], list[b]) = (list[b], list[a]);

    public static void SwapArray<T>(this T[] array, int a, int b) => (array[a], array[b]) = (array[b], array[a]);

    /// <summary>Removes the element at index and returns it.</summary>
    public static T Pop<T>(this IList<T> list, int index)
    {
        T item = list[index];
        list.RemoveAt(index);
        return item;
    }

    /// <summary>Removes an item by moving the last one into its place.</summary>
    public static bool RemoveUnorderedAt<T>(this IList<T> list, T item)
    {
        int index = list.IndexOf(item);
        if (index < 0) return false;
        list[index] = list[^1];
        list.RemoveAt(list.Count - 1);
        return true;
    }

    /// <summary>
    /// Copies the list to the front of an array, which is replaced only when it is too short; gives the count.
    /// </summary>
    public static int ToRecycleArray<T>(this ICollection<T> list, [NotNull] ref T[]? array)
    {
        if (array == null || array.Length < list.Count) array = new T[list.Count];
        list.CopyTo(array, 0);
        return list.Count;
    }

    public static TResult[] ConvertArray<T, TResult>(this IReadOnlyList<T> list, Func<T, TResult> converter)
    {
        TResult[] array = new TResult[list.Count];
        for (int i = 0; i < array.Length; i++) array[i] = converter(list[i]);
        return array;
    }

    public static T[] ToArray<T>(this HashSet<T> set) => [.. set];

    public static TKey[] ToArray<TKey, TValue>(this Dictionary<TKey, TValue>.KeyCollection keys)
        where TKey : notnull => [.. keys];

    public static bool ArrayEquals<T>(this T[] a, T[] b) => a.AsSpan().SequenceEqual(b);

    public static TValue? GetOrDefault<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key) =>
        dictionary.AsValue(key);

    public static TValue? AsValue<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key) =>
        dictionary.TryGetValue(key, out TValue? value) ? value : default;

    public static TValue AsValue<TKey, TValue>(
        this IDictionary<TKey, TValue> dictionary, TKey key, TValue defaultValue) =>
        dictionary.TryGetValue(key, out TValue? value) ? value : defaultValue;

    /// <summary>Adds every entry to the target, which must hold none of the keys yet, and returns the target.</summary>
    public static IDictionary<TKey, TValue> Clone<TKey, TValue>(
        this IDictionary<TKey, TValue> dictionary, IDictionary<TKey, TValue> target)
    {
        target.Add(dictionary);
        return target;
    }

    /// <summary>Adds every entry of the source; a key already present is an error.</summary>
    public static void Add<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, IDictionary<TKey, TValue> source)
    {
        foreach ((TKey key, TValue value) in source) dictionary.Add(key, value);
    }

    /// <summary>Sets every entry of the source, over existing values too.</summary>
    public static void Put<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, IDictionary<TKey, TValue> source)
    {
        foreach ((TKey key, TValue value) in source) dictionary[key] = value;
    }

    /// <summary>The first entry that fits, or an empty one.</summary>
    public static KeyValuePair<TKey, TValue> Find<TKey, TValue>(
        this IDictionary<TKey, TValue> dictionary, Func<KeyValuePair<TKey, TValue>, bool> predicate) =>
        dictionary.FirstOrDefault(predicate);

    public static LinkedFixedNode<T> FixedNode<T>(this LinkedList<T> list) => new(list.First);

    /// <summary>The values from front to back; the one just handed out may be removed meanwhile.</summary>
    public static IEnumerable<T> GetSafeEnumerator<T>(this LinkedList<T> list)
    {
        for (LinkedFixedNode<T> node = list.FixedNode(); node.Current != null; node = node.Next)
            yield return node.Current.Value;
    }
}
