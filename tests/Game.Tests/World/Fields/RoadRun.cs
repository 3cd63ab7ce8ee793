using Brix;
using Brix.Server;

namespace Game.Tests.World;

/// <summary>A strong player fights his way from the first stage on, and never presses a button.</summary>
internal sealed class RoadRun : ILongRun
{
    public string Name => "stages";
    public string Amount => "COUNT";
    public string Purpose => "a strong player clears so many stages in a row; there are 160";

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report)
    {
        using var trip = new Expedition(seed: seed, prepare: user =>
            user["스테이지"] = new DictionaryObject { ["현재"] = Stages.First, ["오픈"] = Stages.First });
        Expedition.Strengthen(1000);
        List<string> faults = [];
        for (int cleared = 1; cleared <= amount && faults.Count == 0; cleared++)
        {
            string stage = Expedition.Field.FieldID, next = trip.Next();
            if (next != Stages.After(stage) || string.CompareOrdinal(Stages.Open, stage) <= 0)
                faults.Add($"{stage} was not won.");
            if (trip.Play.Differences() is { Length: > 0 } differences)
                faults.Add($"After {stage} the server has: {differences}");
            faults.AddRange(trip.Play.Troubles);
            if (BlackboardNet.FieldIndex(next) == 0 || cleared == amount)
                report.WriteLine(
                    $"{cleared} stages in {Engine.Clock.Time / 60:F1} minutes of the game; {Stages.Open} is open");
        }
        return faults;
    }
}
