using System.Diagnostics;
using Brix;
using Engine;
using Engine.Backend;
using Game.Tests;

namespace Bench.Screens;

/// <summary>
/// What each door costs the tester, against its budget: the frame in which its screen is made, the one in which a kept one
/// opens again, and the garbage of a second at rest. Frames are drawn, but by no device.
/// </summary>
internal static class ScreenTimes
{
    private const double Making = 50, Reopening = 16, Entering = 1000;
    private const int Rounds = 7, Letters = 1000;

    /// <summary>False when a budget is broken.</summary>
    public static bool Run()
    {
        using var play = new GamePlay();
        Screen.Resize(540, 960);
        ((Recording)Graphics.Device).Recorded = false;
        Scenes.FindAny<Arrivals>()!.Enabled = false;
        for (int i = 0; i < Letters; i++) play.AddLetter($"{i}", Letter());

        Console.WriteLine($"The game scene stands after {play.Entered.TotalMilliseconds:0} ms ({Entering} allowed).");
        long bare = GarbageAtRest(play);
        Console.WriteLine($"The main screen at rest: {bare} B. \"first\" includes compiling the screen's code.\n");
        Console.WriteLine($"{"door",-20}{"first ms",10}{"made ms",10}{"again ms",10}{"rest B",10}");

        bool holds = play.Entered.TotalMilliseconds <= Entering && bare == 0;
        foreach (Door door in Doors.All.Where(door => Doors.Refusal(door.Name) is null).OrderBy(door => door.Name).ToArray())
        {
            // Others hold on to a screen that follows the language itself: it is made only once.
            double first = Open(door, anew: false), made = door.FollowsLanguage ? first : Median(() => Open(door, anew: true));
            double again = door.Kept ? Median(() => Open(door, anew: false)) : 0;
            SteppedGame.Pass(180);
            long garbage = GarbageAtRest(play);
            bool fits = made <= Making && again <= Reopening && garbage == 0;
            Console.WriteLine($"{door.Name,-20}{first,10:0.0}{made,10:0.0}{again,10:0.0}{garbage,10}{(fits ? "" : "  over")}");
            Close(door);
            holds &= fits;
        }
        return holds;
    }

    /// <summary>The longest of the first frames: some screens fill themselves only when the server has answered.</summary>
    private static double Open(Door door, bool anew)
    {
        Close(door);
        if (anew) Doors.Forget(door.Name);
        long start = Stopwatch.GetTimestamp();
        door.OpenSample();
        double longest = 0;
        for (int frame = 0; frame < 5; frame++, start = Stopwatch.GetTimestamp())
        {
            SteppedGame.Pass(1);
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return longest;
    }

    private static void Close(Door door)
    {
        Doors.ClosePopups();
        Doors.Close(door.Name);
        SteppedGame.Pass(15);
    }

    /// <summary>The server's clock stands still meanwhile: a countdown that ticks is not at rest.</summary>
    private static long GarbageAtRest(GamePlay play)
    {
        DateTimeOffset now = play.Server.Clock.Now;
        // The quietest of a few seconds, for the world has its own moments.
        return Enumerable.Range(0, 3).Min(_ =>
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int frame = 0; frame < 60; frame++)
            {
                play.Server.Clock.Now = now;
                SteppedGame.Pass(1);
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });
    }

    private static double Median(Func<double> measure) =>
        Enumerable.Range(0, Rounds).Select(_ => measure()).Order().ElementAt(Rounds / 2);

    private static DictionaryObject Letter() =>
        new() { ["타이틀"] = "쿠폰", ["설명"] = "쿠폰", ["보상"] = new ListObject { "보석", 100L, "골드", 5000L } };
}
