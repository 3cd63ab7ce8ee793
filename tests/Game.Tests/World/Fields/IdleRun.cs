using Brix;
using Engine;

namespace Game.Tests.World;

/// <summary>
/// Looks at every screen once, and then leaves the game alone. It must go from field to field without a fault, and hold
/// no more at the end than after an hour.
/// </summary>
internal sealed class IdleRun : ILongRun
{
    private const double LongestStandstill = 120;

    /// <summary>Dioramas differ, and a first meeting fills a cache; a leak grows with every field.</summary>
    private const double Tolerance = 1.05;

    public string Name => "idle";
    public string Amount => "HOURS";
    public string Purpose => "the game by itself: no standstill, no error, no growth after the first hour";

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report) =>
        Play(amount * 60, settle: 60, seed, report);

    /// <param name="settle">The minutes after which nothing may grow any more, and between two countings.</param>
    public static List<string> Play(int minutes, int settle, int seed, TextWriter report)
    {
        using var trip = new Expedition(seed: seed);
        OpenEveryDoor();
        Options.돌파 = seed % 2 == 1;
        Options.스킬자동 = true;
        List<string> faults = [];
        Census? settled = null;
        int fields = 0, lost = 0, late = 0;
        double moved = Clock.Time;
        WorldScene.Flow!.onDecided.Add(won =>
        {
            fields++;
            moved = Clock.Time;
            if (!won) lost++;
            if (Expedition.Battle.timeout) late++;
        });
        for (int minute = 1; minute <= minutes && faults.Count == 0; minute++)
        {
            double began = Clock.Time;
            Screen.Minimised = minute % 2 == 0;
            Expedition.Pass(60);
            trip.Play.Transport.Sent.Clear();
            if (Clock.Time - moved > LongestStandstill || Clock.Time == began)
                faults.Add($"Minute {minute}: a standstill in the {Expedition.Now} of {Expedition.Field.FieldID}.");
            faults.AddRange(trip.Play.Troubles);
            if (minute % settle != 0 || faults.Count > 0) continue;

            // Always at the same moment of a field, when nobody fights.
            trip.Next();
            Census now = Census.Take();
            report.WriteLine(
                $"{minute} min, {fields} fields, {lost} lost ({late} by time), on {Stages.Current}: {now}");
            faults.AddRange(Growth(settled ??= now, now));
        }
        if (trip.Play.Differences() is { Length: > 0 } differences)
            faults.Add("Device and server differ: " + differences);
        return faults;
    }

    private static void OpenEveryDoor()
    {
        foreach (Door door in Doors.All.ToArray())
        {
            door.OpenSample();
            Expedition.Pass(.5);
            Doors.ClosePopups();
            Doors.Close(door.Name);
            Expedition.Pass(.3);
        }
    }

    private static IEnumerable<string> Growth(Census before, Census now) => new (string What, long Before, long Now)[]
        {
            ("memory", before.Kilobytes, now.Kilobytes),
            ("scene objects", before.SceneObjects, now.SceneObjects),
            ("listeners", before.Listeners, now.Listeners),
            ("data nodes", before.DataNodes, now.DataNodes),
        }
        .Where(count => count.Now > count.Before * Tolerance)
        .Select(count => $"Grown: {count.What}, from {count.Before} to {count.Now}. {now.PlacesGrownSince(before)}");
}
