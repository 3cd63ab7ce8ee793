using System.Diagnostics;
using Brix;
using Engine;
using Engine.Backend;
using Play;

namespace Bench.World;

/// <summary>
/// What a change of field costs, from the clearing of the old one to the first frame of the new one, beside
/// a frame of the fight before it. Frames are drawn, but by no device; the server's share is counted too,
/// for it runs on this thread.
/// </summary>
internal static class FieldChangeTimes
{
    private const double Whole = 100, OneFrame = 50;
    private const int Rounds = 5;
    private const string Home = "00000002";

    private static readonly (string Name, string Id)[] fields =
    [
        ("the same diorama", "00000003"),
        ("another diorama", "00000402"),
        ("quest", "01000101"),
        ("dungeon", "02030000"),
        ("promotion", "03000500"),
    ];

    /// <summary>False when a budget is broken.</summary>
    public static bool Run()
    {
        using var play = new GamePlay(fights: true);
        Screen.Resize(540, 960);
        ((Recording)Graphics.Device).Recorded = false;
        Brix.UI.VS.Instance!.Enemy = "Assets/Data/Table/Enemy/PromotionE.json";

        Console.WriteLine(
            $"Allowed: {Whole} ms, {OneFrame} in one frame. \"first\" includes compiling and reading files.\n");
        Console.WriteLine($"{"to",-20}{"fight ms",10}{"first ms",10}{"its frame",10}{"later ms",10}{"its frame",10}");
        bool holds = true;
        foreach ((string name, string id) in fields)
        {
            List<(double Fight, double Sum, double Longest)> rounds = [];
            for (int round = 0; round <= Rounds; round++)
            {
                Change(Home);
                rounds.Add(Change(id));
            }
            var (first, later) = (rounds[0], rounds.Skip(1).OrderBy(round => round.Sum).ElementAt(Rounds / 2));
            bool fits = Math.Max(first.Sum, later.Sum) <= Whole && Math.Max(first.Longest, later.Longest) <= OneFrame;
            Console.WriteLine(
                $"{name,-20}{later.Fight,10:0.00}{first.Sum,10:0.0}{first.Longest,10:0.0}"
                + $"{later.Sum,10:0.0}{later.Longest,10:0.0}"
                + (fits ? "" : "  over"));
            holds &= fits;
        }
        return holds;
    }

    private static (double Fight, double Sum, double Longest) Change(string id)
    {
        StageFlow flow = WorldScene.Flow!;
        SteppedGame.Until(() => flow.Now == StageFlow.Phase.Fight, "the fight");
        double fight = Enumerable.Range(0, 9).Select(_ => Frame()).Order().ElementAt(4);

        bool dark = false;
        flow.onChange.AddOnce(() => dark = true);
        Brix.Game.Instance!.EntryField(id);
        List<double> frames = [];
        while (!dark || flow.Now == StageFlow.Phase.Change)
        {
            double time = Frame();
            if (dark) frames.Add(time);
        }
        frames.Add(Frame());
        return (fight, frames.Sum(), frames.Max());
    }

    private static double Frame()
    {
        long start = Stopwatch.GetTimestamp();
        SteppedGame.Pass(1);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
