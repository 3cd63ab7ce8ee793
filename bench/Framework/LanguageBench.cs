using BenchmarkDotNet.Attributes;
using Brix;

namespace Bench.Framework;

/// <summary>
/// A change of language: all tables of the game are read anew.
/// Budget: 0.3 s, the eight frames it is spread over included.
/// </summary>
[ShortRunJob]
public class LanguageBench
{
    private readonly Setup setup = new() { Languages = [new("ko", "한국어"), new("en", "English")] };

    [GlobalSetup]
    public void Start()
    {
        Assets assets = new() { local = ["Data", "Data/String.bytes", "Data/LocalString.bytes"] };
        assets.data.AddRange(assets.AddressableArray.Where(key =>
            !key.EndsWith("_en.bytes", StringComparison.Ordinal)));
        Initialization.instance = new() { InitializeAssets = [setup, assets] };
        Initialization.Initialize();
    }

    [Benchmark]
    public void Change() => setup.CurrentISO = setup.CurrentISO == "ko" ? "en" : "ko";
}
