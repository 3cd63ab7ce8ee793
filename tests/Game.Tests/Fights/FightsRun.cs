using System.Numerics;
using Brix;
using Brix.IdleGame;
using Engine;
using Gallery.Fights;

namespace Game.Tests.Fights;

/// <summary>Random parties with random skills against the waves of the real fields and against each other.</summary>
internal sealed class FightsRun : ILongRun
{
    /// <summary>As on the longest fields, a fight that is still going on after this many seconds is called off.</summary>
    private const int TimeLimit = 90;

    /// <summary>Somebody who could strike, and for this many seconds nobody has: the fight is stuck.</summary>
    private const int Standstill = 12;

    private readonly List<string> faults = [];
    private readonly HashSet<Type> kindsUsed = [];
    private readonly Dictionary<string, int> ends = [];
    private double lastHit;

    public string Name => "fights";
    public string Amount => "COUNT";
    public string Purpose => "random parties fight waves and duels; each must end, within the walls, and leave nothing behind";

    /// <summary>The kinds of skill that have neither hit nor helped, for which a short run has no time.</summary>
    public IReadOnlyList<string> KindsUnused { get; private set; } = [];

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report)
    {
        const int enoughForAllKinds = 300;
        using Ring ring = new();
        Watch();
        for (int i = 0; i < amount; i++)
        {
            RandomFight fight = new(seed + i);
            IEnumerable<string> troubles = [.. Play(fight), .. ring.LeftOver(), .. ring.TakeLog()];
            faults.AddRange(troubles.Distinct().Select(trouble => $"seed {seed + i}, {fight}: {trouble}"));
        }
        KindsUnused = [.. SkillCatalogue.All.Select(skill => skill.GetType()).Except(kindsUsed).Select(kind => kind.Name)];
        if (amount >= enoughForAllKinds) faults.AddRange(KindsUnused.Select(kind => $"{kind} has never hit or helped."));
        report.WriteLine($"{amount} fights in {Clock.Time / 3600:0.0} hours of game time: "
            + $"{string.Join(", ", ends.Select(end => $"{end.Value} {end.Key}"))}; {kindsUsed.Count} kinds of skill");
        return faults;
    }

    private void Watch()
    {
        SkillInteraction.Applied += (skill, _) =>
        {
            lastHit = Clock.Time;
            kindsUsed.Add(skill.GetType());
            // A summoning skill has helped when its summon has struck.
            if (Blackboard.Interaction.Last.Values.FirstOrDefault().owner is not CreatureBehaviour striker) return;
            if (striker.Data.name == "등불정령") kindsUsed.Add(typeof(SalamanderData));
            if (striker.Data.name == "꼬마장승") kindsUsed.Add(typeof(TotemData));
        };
    }

    private List<string> Play(RandomFight fight)
    {
        using Bout bout = fight.Begin();
        double began = lastHit = Clock.Time;
        List<string> troubles = [];
        while (!bout.Won && !bout.Lost && Clock.Time - began < TimeLimit && troubles.Count == 0)
        {
            Ring.Advance(fight.FramesASecond);
            troubles.AddRange(Creatures.List.Where(IsAstray).Select(lost => $"{lost.Object.Name} is at {lost.Position}."));
            troubles.AddRange(IProjectile.Projectiles
                .Where(flying => !float.IsFinite(flying.Transform.Position.LengthSquared()))
                .Select(flying => $"{flying.Object.Name} is nowhere."));
            if (Clock.Time - lastHit > Standstill && Blackboard.Field.GetCreatures(-1).Any(CanStrike))
                troubles.Add("stuck: " + string.Join(", ", Blackboard.Field.GetCreatures(-1).Select(Describe)));
        }
        string end = bout.Won ? "won" : bout.Lost ? "lost" : "called off";
        ends[end] = ends.GetValueOrDefault(end) + 1;
        return troubles;
    }

    private static bool IsAstray(CreatureBehaviour creature) =>
        !(Vector3.Distance(creature.Position, FieldArea.Instance!.Inside(creature.Position, 0)) < 1e-3f);

    private static bool CanStrike(CreatureBehaviour creature) => creature.Controller is { Moveable: true } and not HealerController;

    private static string Describe(CreatureBehaviour creature) =>
        $"{creature.Object.Name} {creature.State} {creature.FocusSkill.data?.Name} {creature.Position:0.0}";
}
