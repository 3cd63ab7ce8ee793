using System.Diagnostics.CodeAnalysis;

namespace Brix;

// Typed reads.
// They never fail: an index outside the list or an element of a kind the getter does not read gives the default.
public sealed partial class ListObject
{
    private object? At(int index) => (uint)index < (uint)list.Count ? list[index] : null;

    /// <summary>The element as it is, null included; the default outside the list.</summary>
    public object? Value(int index, object? def) => (uint)index < (uint)list.Count ? list[index] : def;

    [return: NotNullIfNotNull(nameof(def))]
    public string? String(int index, string? def) => ConvertValue(index, def);

    public bool Bool(int index, bool def = false) => ConvertValue(index, def);
    public uint UInt(int index, uint def = 0) => ConvertValue(index, def);

    public int Int(int index, int def = 0) => INumerics.ToInt(At(index), def);
    public long Long(int index, long def = 0) => INumerics.ToLong(At(index), def);
    public Int128 Int128(int index, Int128 def = default) => INumerics.ToInt128(At(index), def);
    public Int256 Int256(int index, Int256 def = default) => INumerics.ToInt256(At(index), def);
    public float Float(int index, float def = 0) => INumerics.ToFloat(At(index), def);
    public double Double(int index, double def = 0) => INumerics.ToDouble(At(index), def);
    public IntInfinity IntInfinity(int index, IntInfinity def = default) => INumerics.ToIntInfinity(At(index), def);

    /// <summary>
    /// The element when it is of kind <typeparamref name="T"/> as stored, without conversion of numbers.
    /// </summary>
    [return: NotNullIfNotNull(nameof(def))]
    public T? ConvertValue<T>(int index, T? def) => At(index) is T value ? value : def;

    /// <summary>The number at the index; the default for a text or truth value, 0 for everything else.</summary>
    [return: NotNullIfNotNull(nameof(def))]
    public IComparable? Numeric(int index, IComparable? def) => At(index) switch
    {
        bool or string => def,
        IComparable value => value,
        _ => 0,
    };

    /// <summary>
    /// All elements from <paramref name="start"/> on, which must all be of kind <typeparamref name="T"/>.
    /// </summary>
    public T[] ConvertArray<T>(int start = 0)
    {
        if (start < 0 || start > list.Count) throw new ArgumentOutOfRangeException(nameof(start));
        var array = new T[list.Count - start];
        for (int i = 0; i < array.Length; i++)
        {
            object? value = list[start + i];
            if (value is T element) array[i] = element;
            else if (value is not null || default(T) is not null)
                throw new InvalidCastException(
                    "ListObject.ConvertArray: "
                    + $"element {start + i} is {value?.GetType().Name ?? "null"}, not {typeof(T).Name}.");
        }
        return array;
    }

    public T[] ConvertArray<T>(Converter<object?, T> converter)
    {
        var array = new T[list.Count];
        for (int i = 0; i < array.Length; i++) array[i] = converter(list[i]);
        return array;
    }

    public List<T> ConvertAll<T>(Converter<object?, T> converter) => list.ConvertAll(converter);

#nullable disable annotations // null only without "always", which the compiler can't tell
    /// <summary>
    /// The child dictionary, or none. With <paramref name="always"/>, another element is replaced by a new one,
    /// and past the end a new one that does not belong to the list is returned.
    /// </summary>
    public DictionaryObject Dictionary(int index, bool always) => Child<DictionaryObject>(index, always);

    /// <summary>The child list, by the same rules as <see cref="Dictionary"/>.</summary>
    public ListObject List(int index, bool always) => Child<ListObject>(index, always);

    private T Child<T>(int index, bool always) where T : class, new()
    {
        if (At(index) is T child) return child;
        if (!always) return null;
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        child = new T();
        if (index < list.Count) this[index] = child;
        return child;
    }
#nullable restore annotations
}
