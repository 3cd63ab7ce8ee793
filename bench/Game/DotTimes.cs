using System.Diagnostics;
using Brix;
using Engine;
using Engine.Backend;
using Play;

namespace Bench.Screens;

/// <summary>What all red-dot rules together cost the tester: when something changes, and while nothing does.</summary>
internal static class DotTimes
{
    private const double GoldBudget = .2;
    private const int Rounds = 2000;

    /// <summary>False when a change of gold breaks its budget, or the rules make garbage at rest.</summary>
    public static bool Run()
    {
        using var play = new GamePlay();
        ((Recording)Graphics.Device).Recorded = false;
        Notifies rules = Scenes.FindAny<Notifies>()!;
        DictionaryObject user = Data.Root.Dictionary("User", false);
        // Without gold no stat is paid, so every one is looked at.
        user["골드"] = 0L;

        Console.WriteLine($"{"change of",-16}{"all ms",10}{"without ms",12}{"rules' B",10}");
        double gold = 0;
        foreach (string key in (string[])["골드", "경험치", "장비_강화석", "보석", "LV", "인벤토리"])
        {
            var change = new DictionaryObject { [key] = user[key] };
            (double with, long garbage) = Announce(change);
            rules.Enabled = false;
            (double without, long others) = Announce(change);
            rules.Enabled = true;
            Console.WriteLine($"{key,-16}{with,10:0.0000}{without,12:0.0000}{garbage - others,10}");
            if (key == "골드") gold = with - without;
        }

        long atRest = ScreenTimes.GarbageAtRest(play);
        Console.WriteLine($"At rest the whole game scene makes {atRest} B.");
        return gold <= GoldBudget && atRest == 0;
    }

    private static (double Milliseconds, long Garbage) Announce(DictionaryObject change)
    {
        for (int i = 0; i < Rounds; i++) DataUpdateEvent.Notify("User", change);
        long start = Stopwatch.GetTimestamp();
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Rounds; i++) DataUpdateEvent.Notify("User", change);
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        return (milliseconds / Rounds, (GC.GetAllocatedBytesForCurrentThread() - bytes) / Rounds);
    }
}
