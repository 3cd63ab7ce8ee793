using BenchmarkDotNet.Attributes;

namespace Brix.Bench;

/// <summary>
/// Reads and announced writes along a path of a new player's document, beside the same steps in plain dictionaries.
/// Wanted: a read at most 1.5 times, a write with one listener at most 3 times the plain read, both without allocation.
/// </summary>
[MemoryDiagnoser]
public class DataPaths
{
    private static readonly string[] keys = "User/미션/일일/포인트".ToCachedKeys();

    private readonly object value = 7L;
    private Dictionary<string, object?> plain = [];
    private long heard;

    [GlobalSetup]
    public void Fill()
    {
        Data.Root["User"] = Json.ToJsonObject(GameContent.ReadText("start/User.json"));
        plain = Plain(Data.Root);
        DataUpdateEvent.Add(_ => heard++, keys);
    }

    [Benchmark(Baseline = true)]
    public long PlainRead()
    {
        object? found = plain;
        foreach (string key in keys) found = ((Dictionary<string, object?>)found!)[key];
        return (long)found!;
    }

    [Benchmark]
    public long Read() => Table.DataGet(Data.Root, 0L, 0, keys);

    [Benchmark]
    public void WriteAndAnnounce()
    {
        Table.DataSet(Data.Root, value, 0, keys);
        DataUpdateEvent.Notify(keys);
    }

    private static Dictionary<string, object?> Plain(DictionaryObject node) =>
        node.ToDictionary(pair => pair.Key, pair => pair.Value is DictionaryObject child ? Plain(child) : pair.Value);
}
