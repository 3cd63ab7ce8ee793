/*
 * Measures whether duels between grown parties are decided in time and whether trials can be won
 * once they may be entered. Run takes the growth from a short-lived server, seeds the shared
 * random numbers, and for each stage and trial hands Fight a function that makes the two parties
 * of bout i. Fight plays the bouts one after the other and sums them up in an Outcome, which Run
 * reports and judges. Lines logged in the Ring count as faults too, so only an empty result is a
 * pass.
 */
using Brix;
using Brix.UI;
using Engine;

namespace Game.Tests.Fights;

/// <summary>Usual players of every strength fight their equals in the arena, and their promotion trials.</summary>
internal sealed class DuelsRun : ILongRun
{
    /// <summary>
    /// In seconds of game time; a bout still undecided by then counts as called off.
    /// </summary>
    private const int TimeLimit = 90;

    private readonly List<string> faults = [];

    public string Name => "duels";
    public string Amount => "COUNT";
    public string Purpose =>
        "at every level, duels between equals must end in time and the trials be won; COUNT of each";

    /// <summary>How far the duellists have come.</summary>
    public int[] Stages { get; init; } = [4, 13, 20, 29, 43, 55, 70, 85, 103, 130, 150];

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report)
    {
        Brix.Host.Growth growth;
        using (TestServer server = new()) growth = server.World.Neighbours.Growth;
        using Ring ring = new();
        SharedRandom.Seed(seed);

        foreach (int stage in Stages)
        {
            // Stage 4 also meets stages 1 and 7. The duels against the stronger are only reported,
            // not judged.
            Outcome equal = Arena(stage, stage), weaker = Arena(stage, stage - 3), stronger = Arena(stage, stage + 3);
            report.WriteLine(
                $"level {growth.Level(stage),3}: equal {equal}; three stages behind {weaker}; ahead {stronger}");
            // The division is whole: of 10 duels two may be called off, of fewer than five none.
            if (equal.CalledOff > amount / 5) faults.Add($"Duels at level {growth.Level(stage)} don't end: {equal}");
            if (weaker.Won <= amount / 2)
                faults.Add($"The weaker is not beaten at level {growth.Level(stage)}: {weaker}");
        }
        foreach ((string helmet, int stage) in Trials(growth))
        {
            long level = growth.Level(stage);
            Outcome due = Trial(stage, "Promotion"),
                early = Trial(stage - 10, "Promotion"), hard = Trial(stage + 8, "Hard");
            report.WriteLine(
                $"trial {helmet}, level {level,3}: {due}; ten stages early {early}; hard, eight later {hard}");
            if (due.Won <= amount / 2) faults.Add($"The trial {helmet} is not won at its level: {due}");
            if (hard.Won <= amount / 2) faults.Add($"The hard trial {helmet} is not won eight stages later: {hard}");

            Outcome Trial(int at, string kind) =>
                Fight(amount, i => (growth.Document(at, "A", i), Bout.Party(kind + helmet)));
        }
        return [.. faults, .. ring.TakeLog()];

        Outcome Arena(int own, int other)
        {
            // The arena's buff is hooked on for these bouts only, so that the trials are fought
            // without it.
            PlayerCharacter.onCustomBuff += Rankers.OnArenaBuff;
            // The other side's number gains one on i every four bouts: 0 to 3 meet their own
            // number, 4 meets 5, 8 meets 10.
            Outcome outcome =
                Fight(amount, i => (growth.Document(own, "A", i), growth.Document(other, "B", i + i / 4)));
            PlayerCharacter.onCustomBuff -= Rankers.OnArenaBuff;
            return outcome;
        }
    }

    /// <summary>The helmet of each trial, and the first stage at which a usual player may enter it.</summary>
    private static IEnumerable<(string Helmet, int Stage)> Trials(Brix.Host.Growth growth) =>
        from row in Data.Root.Dictionary("Promotion", true).Values.OfType<DictionaryObject>()
        select (row.String("보상", ""), Enumerable.Range(0, Brix.Host.StageNumbers.Last).First(stage =>
        {
            // Conditions is given only the row, so the user of the stage has to be in the shared
            // data before it is asked. First stops at the lowest stage that fulfils them, and
            // throws if none does.
            Data.Root["User"] = growth.Document(stage, "A", 0);
            return Brix.Server.BlackboardNet.Conditions(row.List("조건", true));
        }));

    private static Outcome Fight(int count, Func<int, (DictionaryObject Own, DictionaryObject Other)> parties)
    {
        int won = 0;
        int lost = 0;
        List<double> seconds = [];
        for (int i = 0; i < count; i++)
        {
            (DictionaryObject own, DictionaryObject other) = parties(i);
            using (Bout bout = new(own, other))
            {
                // As long as others than healers stand, fought moves along with the clock. IsLost
                // thus turns true only after an unbroken standoff of more than Standoff.Seconds.
                double began = Clock.Time, fought = began;
                bool IsLost() => bout.Lost || Clock.Time - fought > Standoff.Seconds;
                while (!bout.Won && !IsLost() && Clock.Time - began < TimeLimit)
                {
                    Ring.Advance(10);
                    if (!Standoff.OnlyHealersStand) fought = Clock.Time;
                }
                seconds.Add(Clock.Time - began);
                if (bout.Won) won++;
                else if (IsLost()) lost++;
            }
            Ring.Advance(10);
        }
        // What is neither won nor lost was called off. The median is the upper one, the third of
        // four times, and count must be at least 1, or there is no element to take.
        return new(won, lost, count - won - lost, seconds.Order().ElementAt(count / 2));
    }

    private readonly record struct Outcome(int Won, int Lost, int CalledOff, double Median)
    {
        public override string ToString() => $"{Won} won, {Lost} lost, {CalledOff} called off, {Median:0} s";
    }
}
