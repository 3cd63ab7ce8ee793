/*
 * Builds the small battle world that the derived tests share and clears it away again. The test
 * framework makes a new instance for each test: the constructor resets the static state, listens
 * to the log and starts the pump, the timers and the blackboard. Skill writes its formulas into
 * Data.Root and returns references to them, and Dummy and Fighter both build their creature
 * through Make. Time moves when a test calls Step. Dispose resets again and fails the test if an
 * entry above Info is left in the log.
 */
using System.Numerics;
using Brix;
using Brix.IdleGame;
using Engine;
using BattleTimer = Brix.IdleGame.Timer;

namespace Battle.Tests;

/// <summary>
/// Base of the tests that need a few plain creatures: no figure, no tables, skills that do what they are told.
/// </summary>
public abstract class CreatureTest : IDisposable
{
    /// <summary>
    /// The # addresses the side that is hit, so one blow takes a creature from 100 life to 90.
    /// </summary>
    protected const string Blow = "#생명력 = #생명력 - 10";

    private readonly List<LogEntry> log = [];
    private readonly FSM graph = CreatureGraph.Make();
    private int made;

    /// <summary>
    /// Each read uses up a number of the counter that Skill shares, so no two generated names in
    /// one test are alike.
    /// </summary>
    private string NewKind => $"kind{made++}";

    protected CreatureTest()
    {
        Reset();
        Log.Written += log.Add;
        new SceneObject("Pump").Add<BehaviourManager>();
        BattleTimer.Initialize();
        Blackboard.Initialize();
    }

    public void Dispose()
    {
        // The entries are taken before the reset and judged after it, so a failing check still
        // leaves the static state reset for the next test. A test that provokes a warning on
        // purpose has to call TakeLog itself.
        string[] left = TakeLog();
        Reset();
        Assert.Empty(left);
        GC.SuppressFinalize(this);
    }

    protected static void Step(int count = 1)
    {
        for (int i = 0; i < count; i++) SceneLoop.Current.Advance(Clock.DefaultStep);
    }

    protected static DictionaryObject Parse(string json) => (DictionaryObject)Json.ToJsonObject(json)!;

    protected static long Life(CreatureBehaviour creature) => creature.Properties!.Long("생명력");

    protected static Probe SkillOf(CreatureBehaviour creature, int index = 0) =>
        (Probe)creature.Skills[index].behaviour!;

    protected string[] TakeLog()
    {
        // Info entries are lost here as well, because the whole log is cleared after the filter.
        string[] lines = [.. log.Where(entry => entry.Level != LogLevel.Info).Select(entry => entry.Text)];
        log.Clear();
        return lines;
    }

    protected ProbeData Skill(float range = 1, string hit = Blow, SkillData.Flag flag = 0)
    {
        string name = $"skill{made++}";
        // The invariant format keeps the decimal point in every culture: 9 is written as 9.0 and
        // 1.25 as 1.25, while a third decimal is rounded away.
        Data.Root[name] = new DictionaryObject
        {
            ["values"] = new ListObject { DataOperation.Parse(FormattableString.Invariant($"공격범위 = {range:0.0#}")) },
            ["hit"] = DataOperation.Parse(hit),
        };
        return new()
        {
            Name = name,
            flag = flag,
            properties = DataReference.Parse(name + "/values"),
            action = DataReference.Parse(name + "/hit"),
        };
    }

    /// <summary>A creature with 100 life that stands on the field and does nothing.</summary>
    /// <param name="rank">Who has a higher one makes less way.</param>
    protected CreatureBehaviour Dummy(Team team, float x, float z = 0, string? kind = null, float rank = 0)
    {
        CreatureBehaviour creature =
            Make<CreatureController>(team, new(x, 0, z), new(kind ?? NewKind) { priorty = rank });
        creature.OnField = true;
        return creature;
    }

    /// <summary>One that fights from the next step on.</summary>
    protected CreatureBehaviour Fighter(Team team, float x, params ProbeData[] skills) =>
        Fighter<CreatureController>(team, x, skills);

    protected CreatureBehaviour Fighter<TBrain>(Team team, float x, params ProbeData[] skills)
        where TBrain : CreatureController, new()
    {
        CreatureBehaviour creature = Make<TBrain>(team, new(x, 0, 0), new(NewKind) { skills = [.. skills] });
        creature.Controller.Transition("시작");
        return creature;
    }

    private CreatureBehaviour Make<TBrain>(Team team, Vector3 place, CreatureData data)
        where TBrain : CreatureController, new()
    {
        CreatureBehaviour creature = SceneObject.Blueprint(data.name, root =>
        {
            CreatureBehaviour body = root.Add(new CreatureBehaviour
            {
                Data = data,
                Collider = root.Add<CylinderCollider>(),
            });
            body.AddModel(new SceneObject("Facing", root).Transform);
            // This ties death to the stat: a drop of life, or life at zero, calls TryDead of the
            // brain that is added here.
            body.BindInteractEvent(
                "생명력", Interaction.Trigger.감소 | Interaction.Trigger.Zero, root.Add<TBrain>().TryDead);
            foreach (ProbeData skill in data.skills.Cast<ProbeData>())
            {
                // Skills keep the order of the arguments, which is what the index of SkillOf
                // counts on.
                Probe probe = skill.Waits ? root.Add<WaitingProbe>() : root.Add<Probe>();
                probe.data = skill;
                probe.Select = true;
                probe.Enabled = false;
                body.Skills.Add(new(probe));
            }
        }).Get<CreatureBehaviour>()!;
        // Release takes FSM and Properties away, so a test that calls Initialize on a released
        // creature has to set again whatever it needs of the values below.
        creature.Initialize();
        creature.Position = place;
        creature.FSM = graph;
        creature.Team = new(team);
        creature.Properties = new() { ["생명력"] = 100L, ["생명력_최대"] = 100L, ["이동속도"] = 2.0 };
        return creature;
    }

    private static void Reset()
    {
        FrameworkState.Reset();
        BattleState.Reset();
        Data.Root.Clear();
    }
}
