/*
 * Keeps each range as its first id and the number of ids before it, so that Get finds an id by
 * position without spelling the ranges out.
 */
namespace Brix.Server;

/// <summary>A compact list of hexadecimal ids: single ones and ranges, as in "1, 5~7, A".</summary>
public readonly struct IDList
{
    private readonly (int First, int Before)[] parts;

    public IDList(string text)
    {
        string[] texts = text.Split(',');
        parts = new (int, int)[texts.Length];
        for (int i = 0; i < texts.Length; i++)
        {
            string[] ends = texts[i].Split('~');
            int first = BlackboardNet.ParseID(ends[0]);
            // "1, 5~7, A" becomes (1, 0), (5, 1), (A, 4) with Count 5; position 3 then gives 5 + 3
            // - 1 = 7.
            parts[i] = (first, Count);
            Count += ends.Length == 1 ? 1 : BlackboardNet.ParseID(ends[1]) - first + 1;
        }
    }

    public int Count { get; }

    public int Get(int position)
    {
        if (position < 0 || position >= Count) throw new ArgumentOutOfRangeException(nameof(position), "범위를 벗어났습니다!!!");
        int part = parts.Length - 1;
        while (parts[part].Before > position) part--;
        return parts[part].First + position - parts[part].Before;
    }
}
