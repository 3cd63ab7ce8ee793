using BenchmarkDotNet.Attributes;

namespace Brix.Bench;

/// <summary>
/// The rules of an hour's play as a device runs them: stages all the time, growth and claims in between, the resource
/// board for ten minutes. Wanted: at most 50 µs for a rule in the median, which is printed at the end.
/// </summary>
[MemoryDiagnoser]
public class HourOfPlay
{
    private const int Hour = 3600;

    private Device device = null!;
    private ListObject reserve = [];

    [GlobalSetup]
    public void LoadTables() => GameContent.LoadTables();

    [Benchmark]
    public int Play()
    {
        device = new Device(now: 1_798_243_200);
        device.Call("CheckAutorecharge");
        device.Call("OfflineRewards");
        for (int second = 0; second < Hour; second++, device.Now++)
        {
            Fight(second);
            if (second % 60 == 30) Grow();
            if (second % 300 == 150) Claim();
            if (second is >= 1200 and < 1800 && second % 4 == 0) Match(second == 1200);
        }
        return device.Times.Count;
    }

    [GlobalCleanup]
    public void Report()
    {
        TimeSpan[] times = [.. device.Times.Select(call => call.Time).Order()];
        Console.WriteLine($"// {times.Length} rules: "
            + $"median {Micro(times[times.Length / 2])}, 99% under {Micro(times[times.Length * 99 / 100])}");
        foreach (var rule in device.Times.GroupBy(call => call.Method)
            .OrderByDescending(rule => rule.Max(call => call.Time)).Take(8))
        {
            var median = rule.Select(call => call.Time).Order().ElementAt(rule.Count() / 2);
            Console.WriteLine($"//   {rule.Key}: {Micro(median)} in the median of {rule.Count()}");
        }

        static string Micro(TimeSpan time) => $"{time.TotalMicroseconds:0.0} µs";
    }

    private void Fight(int second)
    {
        switch (second % 20)
        {
            case 0: device.Call("StartBattle", "00000609"); break;
            case 4 or 8 or 12: device.Call("Battle"); break;
            case 3 or 7 or 11 or 15: device.Call("TempRecord", new ListObject { "몬스터처치", (long)second }); break;
            case 19: device.Call("Gameclear"); break;
        }
    }

    private void Grow()
    {
        device.Call("LevelUp", 1L);
        device.Call("EnhancementLevelUp", new ListObject { "공격력", 1L });
        device.Call("EnhancementLevelUp", new ListObject { "생명력", 1L });
        device.Call("PartnerLevelUp", new ListObject { "C", 1L });
        device.Call("ItemLevelUp", new ListObject { "01000008", 1L });
    }

    private void Claim()
    {
        device.Call("SummonItem", new ListObject { "무기", 0L });
        device.Call("ItemBatchSynthesis", new ListObject { 0L, 99L });
        device.Call("ChestBoxOpen", false);
        device.Call("SetAllMissionsRepeat");
        device.Call("SetAllMissionsAchieve");
        device.Call("SetPassAllReward", new ListObject { "레벨", "pass_level" });
        device.Call("GamePause", true);
        device.Call("GamePause", false);
    }

    /// <summary>A swap destroys three tiles of the top row, and three new ones drop.</summary>
    private void Match(bool starts)
    {
        if (starts) reserve = (ListObject)device.Call("Match3Start")!;
        const long top = 42;
        var actions = new ListObject { 0L, new ListObject { top, top + 1 } };
        for (long cell = top; cell < top + 3; cell++)
        {
            actions.Add(1L);
            actions.Add(cell);
        }
        for (long i = 0; i < 3; i++)
        {
            actions.Add(2L);
            actions.Add(new ListObject { top + i, reserve.Long((int)i, 0) });
        }
        if (Data.Root.Dictionary("User", false)!.Dictionary("매치3", false)!.Long("이동횟수", 0) > 0)
            reserve = (ListObject)device.Call("Match3Action", actions)!;
    }
}
