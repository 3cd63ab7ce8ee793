using BenchmarkDotNet.Attributes;
using Brix;

namespace Bench.Foundation;

/// <summary>
/// Reads and announced writes along a path of the player's document, beside the same steps in plain dictionaries.
/// Wanted: a read at most 1.5 times, a write with one listener at most 3 times the plain read; no allocation but the written value.
/// </summary>
[MemoryDiagnoser]
public class DataPaths
{
    private static readonly string[] keys = "User/스킬/베기12/LV".ToCachedKeys();

    private readonly Dictionary<string, object> plain = [];
    private readonly object value = 7L;
    private long heard;

    [GlobalSetup]
    public void Fill()
    {
        Dictionary<string, object> plainNode = plain;
        DictionaryObject node = Data.Root;
        foreach (string key in keys[..^1])
        {
            for (int i = 0; i < 20; i++) plainNode[$"{key}{i}"] = node[$"{key}{i}"] = i;
            plainNode[key] = plainNode = [];
            node = node.Dictionary(key, true);
        }
        plainNode[keys[^1]] = node[keys[^1]] = value;
        DataUpdateEvent.Add(_ => heard++, keys);
    }

    [Benchmark(Baseline = true)]
    public long PlainRead()
    {
        object found = plain;
        foreach (string key in keys) found = ((Dictionary<string, object>)found)[key];
        return (long)found;
    }

    [Benchmark]
    public long Read() => Table.DataGet(Data.Root, 0L, 0, keys);

    [Benchmark]
    public void PlainWrite()
    {
        Dictionary<string, object> node = plain;
        for (int i = 0; i < keys.Length - 1; i++) node = (Dictionary<string, object>)node[keys[i]];
        node[keys[^1]] = value;
    }

    [Benchmark]
    public void WriteAndAnnounce()
    {
        Table.DataSet(Data.Root, value, 0, keys);
        DataUpdateEvent.Notify(keys);
    }
}
