using System.Numerics;
using Brix;
using Brix.IdleGame;
using Engine;

namespace Game.Tests.Fights;

/// <summary>Random parties with random skills against the waves of the real fields and against each other.</summary>
internal sealed class FightsRun : ILongRun
{
    /// <summary>
    /// As on the longest fields, a fight that is still going on after this many seconds is called off.
    /// </summary>
    private const int TimeLimit = 90;

    /// <summary>
    /// Somebody could strike, and for this many seconds nobody has been hurt, or not by the hero: the fight is stuck.
    /// </summary>
    private const int Standstill = 12;

    private readonly List<string> faults = [];
    private readonly HashSet<Type> kindsUsed = [];
    private readonly Dictionary<string, int> ends = [];
    private double lastHit, lastHeroHit, longestHeroWait;

    public string Name => "fights";
    public string Amount => "COUNT";
    public string Purpose =>
        "random parties fight waves and duels; each must end, within the walls, and leave nothing behind";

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
        KindsUnused =
        [
            .. SkillCatalogue.All.Select(skill => skill.GetType()).Except(kindsUsed).Select(kind => kind.Name),
        ];
        if (amount >= enoughForAllKinds)
            faults.AddRange(KindsUnused.Select(kind => $"{kind} has never hit or helped."));
        report.WriteLine($"{amount} fights in {Clock.Time / 3600:0.0} hours of game time: "
            + $"{string.Join(", ", ends.Select(end => $"{end.Value} {end.Key}"))}; {kindsUsed.Count} kinds of skill; "
            + $"the hero's longest wait for a blow {longestHeroWait:0.0} s");
        return faults;
    }

    private void Watch()
    {
        SkillInteraction.Applied += (skill, struck) =>
        {
            kindsUsed.Add(skill.GetType());
            if (!Blackboard.Interaction.Last.TryGetValue("생명력", out var change)) return;
            if (change.owner is not CreatureBehaviour striker || striker.Team.team == struck.Team.team) return;
            lastHit = Clock.Time;
            if (striker == Player.Creature) lastHeroHit = Clock.Time;
            // A summoning skill has helped when its summon has struck.
            if (striker.Data.name == "등불정령") kindsUsed.Add(typeof(SalamanderData));
            if (striker.Data.name == "꼬마장승") kindsUsed.Add(typeof(TotemData));
        };
    }

    private List<string> Play(RandomFight fight)
    {
        using Bout bout = fight.Begin();
        double began = lastHit = lastHeroHit = Clock.Time;
        List<string> troubles = [];
        while (!bout.Won && !bout.Lost && Clock.Time - began < TimeLimit && troubles.Count == 0)
        {
            Ring.Advance(fight.FramesASecond);
            troubles.AddRange(Creatures.List.Where(IsAstray).Select(lost =>
                $"{lost.Object.Name} is at {lost.Position}."));
            troubles.AddRange(IProjectile.Projectiles
                .Where(flying => !float.IsFinite(flying.Transform.Position.LengthSquared()))
                .Select(flying => $"{flying.Object.Name} is nowhere."));
            if (Player.Creature!.IsDead) lastHeroHit = Clock.Time;
            longestHeroWait = Math.Max(longestHeroWait, Clock.Time - lastHeroHit);
            if (Clock.Time - lastHeroHit > Standstill
                || (Clock.Time - lastHit > Standstill && Blackboard.Field.GetCreatures(-1).Any(CanStrike)))
                troubles.Add("stuck: " + string.Join(", ", Blackboard.Field.GetCreatures(-1).Select(Describe)));
        }
        string end = bout.Won ? "won" : bout.Lost ? "lost" : Undecided();
        ends[end] = ends.GetValueOrDefault(end) + 1;
        return troubles;
    }

    /// <summary>Why a fight in which blows still fall has found no end.</summary>
    private static string Undecided() =>
        Blackboard.Field.NameToCreature.Values.Any(creature => creature.Data.name == "졸음인형")
            ? "called off against the doll"
        : Player.Creature!.IsDead ? "called off with the hero down"
        : Creatures.Hero(Team.Outside) is null ? "called off against a wave"
        : "called off in a duel";

    private static bool IsAstray(CreatureBehaviour creature) =>
        !(Vector3.Distance(creature.Position, FieldArea.Instance!.Inside(creature.Position, 0)) < 1e-3f);

    private static bool CanStrike(CreatureBehaviour creature) =>
        creature.Controller is { Moveable: true } and not HealerController;

    private static string Describe(CreatureBehaviour creature) =>
        $"{creature.Object.Name} {creature.State} {creature.FocusSkill.data?.Name} {creature.Position:0.0}";
}
