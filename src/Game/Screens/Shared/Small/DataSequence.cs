namespace Brix;

/// <summary>
/// Hands out the values of a data list one after the other, in their order or by chance, once or over and over.
/// </summary>
public struct DataSequence
{
    private readonly object?[] list;
    private readonly Flag flag;
    private int index;

    [Flags]
    public enum Flag { Random = 1, Loop = 2 }

    public DataSequence(ListObject list, Flag flag)
    {
        this.list = [.. list];
        this.flag = flag;
        if (flag.HasFlag(Flag.Random)) Shuffle();
    }

    /// <summary>None past the end, unless it loops.</summary>
    public object? Next()
    {
        if (index >= list.Length)
        {
            if (!flag.HasFlag(Flag.Loop) || list.Length == 0) return null;
            index = 0;
            if (flag.HasFlag(Flag.Random)) Shuffle();
        }
        return list[index++];
    }

    private readonly void Shuffle()
    {
        for (int left = list.Length; left > 1; left--)
        {
            int drawn = SharedRandom.Index(left);
            (list[drawn], list[left - 1]) = (list[left - 1], list[drawn]);
        }
    }
}
