using BenchmarkDotNet.Attributes;

namespace Brix.Bench;

/// <summary>
/// The formula of a skill's hit beside the same sum written by hand; both ask the same resolver for their values.
/// Wanted: at most twice the time with the values at hand, and no allocation.
/// </summary>
[MemoryDiagnoser]
public class FormulaBench
{
    private readonly DataExpression formula =
        DataExpression.Compile("#생명력 - 공격력:현재스킬.피해:(100.0 / (100.0 + #방어력))", _ => null);

    private readonly DictionaryObject stats = new()
    {
        ["#생명력"] = 5_000_000L,
        ["공격력"] = 120_000L,
        ["현재스킬.피해"] = 1.5,
        ["#방어력"] = 40L,
    };

    private readonly object?[] values = [5_000_000L, 120_000L, 1.5, 40L];
    private Func<string, object?, object?> resolver = null!;

    /// <summary>At hand, or looked up by name in the creature's stats.</summary>
    [Params(true, false)]
    public bool AtHand { get; set; }

    [GlobalSetup]
    public void Setup()
    {
        // The names differ in length, which makes the shortest way from a name to its value.
        resolver = AtHand
            ? (name, _) => values[name.Length switch { 3 => 1, 7 => 2, _ => name[1] == '생' ? 0 : 3 }]
            : (name, def) => stats.TryGetValue(name, out object? value) ? value : def;
        for (int i = 0; i < 1000; i++) Formula();
        if (Formula() != ByHand())
            throw new InvalidOperationException($"The formula gives {Formula()}, the sum by hand {ByHand()}.");
    }

    [Benchmark(Baseline = true)]
    public double ByHand()
    {
        long life = (long)resolver("#생명력", null)!, attack = (long)resolver("공격력", null)!;
        double damage = (double)resolver("현재스킬.피해", null)!;
        long defence = (long)resolver("#방어력", null)!;
        return life - (long)((long)(attack * damage) * (100.0 / (100.0 + defence)));
    }

    [Benchmark]
    public double Formula() => formula.Double(resolver);

    [Benchmark]
    public object? FormulaBoxed() => formula.Evaluation(resolver);
}
