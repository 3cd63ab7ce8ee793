namespace Brix;

/// <summary>
/// Keeps the keys read last, since a document repeats few keys many times. Threads may race for a place: the loser's
/// text is simply made again.
/// </summary>
internal static class KeyCache
{
    private const int Places = 1024, LongestKey = 32;

    private static readonly string?[] keys = new string?[Places];

    public static string Get(ReadOnlySpan<char> key)
    {
        if (key.IsEmpty) return "";
        if (key.Length > LongestKey) return key.ToString();
        int place = (key[0] * 31 + key[key.Length / 2] * 7 + key[^1] + key.Length * 127) & Places - 1;
        string? known = keys[place];
        return known is not null && key.SequenceEqual(known) ? known : keys[place] = key.ToString();
    }
}
