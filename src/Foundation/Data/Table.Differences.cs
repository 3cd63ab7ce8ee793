namespace Brix;

// What differs between two trees: as numbers to add elsewhere, or as the first path at which they part.
public static partial class Table
{
    /// <summary>
    /// Adds the differences <paramref name="to"/> − <paramref name="from"/> of all numbers into
    /// <paramref name="result"/>, made when needed.
    /// </summary>
    public static void ChangeInChildren(DictionaryObject to, DictionaryObject? from, ref DictionaryObject? result)
    {
        foreach ((string key, object? value) in to)
        {
            switch (value)
            {
                case IComparable number:
                    IComparable change = from is null ? number : INumerics.Subtract(number, from.Numeric(key, 0L));
                    result ??= [];
                    result[key] = result.Numeric(key, null) is { } sum ? INumerics.Add(change, sum) : change;
                    break;
                case DictionaryObject child:
                    DictionaryObject? dictionary = result?.Dictionary(key, false);
                    ChangeInChildren(child, from?.Dictionary(key, false), ref dictionary);
                    if (dictionary is not null) (result ??= [])[key] = dictionary;
                    break;
                case ListObject child:
                    ListObject? list = result?.List(key, false);
                    ChangeInChildren(child, from?.List(key, false), ref list);
                    if (list is not null) (result ??= [])[key] = list;
                    break;
            }
        }
    }

    public static void ChangeInChildren(ListObject to, ListObject? from, ref ListObject? result)
    {
        for (int i = 0; i < to.Count; i++)
        {
            switch (to[i])
            {
                case IComparable number:
                    IComparable change = INumerics.Subtract(number, from?.Value(i, null) as IComparable);
                    SetListData(ref result, i, INumerics.Add(result?.Value(i, null) as IComparable, change));
                    break;
                case DictionaryObject child:
                    DictionaryObject? dictionary = result?.Dictionary(i, false);
                    ChangeInChildren(child, from?.Dictionary(i, false), ref dictionary);
                    if (dictionary is not null) SetListData(ref result, i, dictionary);
                    break;
                case ListObject child:
                    ListObject? list = result?.List(i, false);
                    ChangeInChildren(child, from?.List(i, false), ref list);
                    if (list is not null) SetListData(ref result, i, list);
                    break;
            }
        }
    }

    /// <summary>Stores at a position; a missing list is made and a short one filled up with nulls.</summary>
    public static void SetListData(
        [System.Diagnostics.CodeAnalysis.NotNull] ref ListObject? list, int index, object? value)
    {
        list ??= [];
        while (list.Count <= index) list.Add(null);
        list[index] = value;
    }

    /// <summary>
    /// The first path at which two trees differ, or none. Keys that only one side holds are no difference.
    /// </summary>
    public static string? FindNoEqualValue(DictionaryObject source, DictionaryObject? other, string path)
    {
        if (other is null) return path;
        foreach ((string key, object? value) in other)
        {
            if (source.TryGetValue(key, out object? own) && NoEqualValue(own, value, $"{path}/{key}") is { } difference)
                return difference;
        }
        return null;
    }

    /// <summary>
    /// The first path at which two lists differ, or none. Lists of different length differ as a whole.
    /// </summary>
    public static string? FindNoEqualValue(ListObject source, ListObject? other, string path)
    {
        if (other is null || other.Count != source.Count) return path;
        for (int i = 0; i < source.Count; i++)
            if (NoEqualValue(source[i], other[i], $"{path}/{i}") is { } difference) return difference;
        return null;
    }

    /// <summary>
    /// The path, or one below it, at which two values differ; none when they are equal. Numbers of different kinds can
    /// be equal.
    /// </summary>
    public static string? NoEqualValue(object? a, object? b, string path)
    {
        bool equal;
        switch (a, b)
        {
            case (DictionaryObject own, DictionaryObject other): return FindNoEqualValue(own, other, path);
            case (ListObject own, ListObject other): return FindNoEqualValue(own, other, path);
            case (not null, not null) when a.GetType() == b.GetType(): equal = a.Equals(b); break;
            default: equal = DataEqual(a as IComparable, b as IComparable); break;
        }
        return equal ? null : path;
    }

    /// <summary>
    /// Whether two ordered values are equal, whatever their number kinds; none counts as zero and as false.
    /// </summary>
    public static bool DataEqual(IComparable? a, IComparable? b)
    {
        if (a is null && b is null) return true;
        if (INumerics.KindOf(a) != NumberKind.None || INumerics.KindOf(b) != NumberKind.None)
            return INumerics.CompareTo(a, b) == 0;
        if (a is bool || b is bool) return a is true == b is true;
        if (a is uint || b is uint) return (a as uint? ?? 0) == (b as uint? ?? 0);
        return a is not null && a.Equals(b);
    }
}
