using Brix;
using Brix.Host;
using Brix.IdleGame;
using Brix.Q5;
using Brix.Server;
using Engine;

namespace Game.Tests.Fights.Staging;

/// <summary>How well real fights can be read: what stands before whom on the picture.</summary>
internal sealed class StagingRun : ILongRun
{
    private const int TimeLimit = 90, LooksASecond = 10;
    private const double MostOfHero = .03, MostOfPartners = .08;

    public string Name => "staging";
    public string Amount => "COUNT";
    public string Purpose =>
        "how much of everybody is hidden behind others in COUNT fights of each kind: a little at most";

    /// <summary>The stages on which is fought, counted from 0: first ones, bosses, and the crowded ones.</summary>
    public int[] Stages { get; init; } = [3, 9, 14, 19, 29, 33, 69, 71, 104];

    /// <summary>How far the duellists have come.</summary>
    public int[] Duels { get; init; } = [29, 69];

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report)
    {
        Growth growth;
        using (TestServer server = new()) growth = server.World.Neighbours.Growth;
        using Ring ring = new();
        Sights all = new();
        report.WriteLine($"{"",-10}{Sights.Head}");
        foreach ((string title, Func<int, Bout> begin) in Kinds(growth))
        {
            Sights own = new();
            for (int i = 0; i < amount; i++)
            {
                SharedRandom.Seed(seed + i);
                Play(begin(i), own, all);
            }
            report.WriteLine($"{title,-10}{own}");
        }
        report.WriteLine($"{"all",-10}{all}");
        List<string> faults = [.. ring.TakeLog()];
        if (all.Hero > MostOfHero) faults.Add($"{all.Hero:0.0%} of the hero is hidden.");
        if (all.Partners > MostOfPartners) faults.Add($"{all.Partners:0.0%} of the partners is hidden.");
        return faults;
    }

    private static void Play(Bout bout, params ReadOnlySpan<Sights> sights)
    {
        using (bout)
        {
            double began = Clock.Time;
            while (!bout.Won && !bout.Lost && Clock.Time - began < TimeLimit)
            {
                Ring.Advance(LooksASecond);
                foreach (Sights each in sights) each.Look(1.0 / LooksASecond);
            }
            foreach (Sights each in sights) each.End(bout.Won, Clock.Time - began);
        }
        Ring.Advance(LooksASecond);
    }

    private IEnumerable<(string Title, Func<int, Bout> Begin)> Kinds(Growth growth)
    {
        foreach (int stage in Stages) yield return (NameOf(stage), taste => OnStage(growth, stage, taste));
        yield return ("quests", taste => OnQuest(growth, taste));
        foreach (int stage in Duels)
            yield return ("duel " + NameOf(stage), taste => new(
                growth.Document(stage, Hero(taste), taste),
                growth.Document(stage, Hero(taste / 2), taste + taste / 4)));
    }

    private static string Hero(int taste) => taste % 2 == 0 ? "A" : "B";

    private static string NameOf(int stage)
    {
        int id = StageNumbers.ToID(stage);
        return $"{BlackboardNet.ChapterIndex(id) + 1}-{BlackboardNet.FieldIndex(id) + 1}";
    }

    private static Bout OnStage(Growth growth, int stage, int taste)
    {
        DictionaryObject user = growth.Document(stage, Hero(taste), taste);
        if (user.List("동료선택", true).String(0, "") == "")
        {
            // The hero who wasn't chosen joins on the first stages.
            string other = Hero(taste + 1);
            user["동료정보"] = new DictionaryObject { [other] = new ListObject { 1L, 1L } };
            user["동료선택"] = new ListObject { other, "" };
        }
        return On(FieldTable.GetField(BlackboardNet.IDToHex(StageNumbers.ToID(stage))), user);
    }

    /// <summary>The party is as strong as the quest's monsters.</summary>
    private static Bout OnQuest(Growth growth, int taste)
    {
        DictionaryObject quests = FieldTable.LoadFieldTable("QuestField")!;
        DictionaryObject row = quests.Dictionary(quests.Keys.ElementAt(taste % quests.Count), true);
        long level = Bout.WavesOf(row).SelectMany(wave => wave).Max(monster => monster.Level);
        int stage = Enumerable.Range(0, StageNumbers.Last).First(stage => growth.Level(stage) >= level);
        return On(row, growth.Document(stage, Hero(taste), taste));
    }

    private static Bout On(DictionaryObject row, DictionaryObject user) =>
        new(user, Bout.WavesOf(row), (Formation)row.Dictionary("설정", true).Int("진형"));
}
