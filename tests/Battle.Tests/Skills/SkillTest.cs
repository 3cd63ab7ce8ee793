/*
 * Sets up a small battle for each test and offers the means to fill it, move it on and read it.
 * The constructor resets the static state, loads the assets and tables and starts the Manager;
 * from then on each blow goes into Hits with its time. Tests place creatures with Put, Foe or
 * Caster and advance the clock with Run or Until, as time passes in no other way here. Dispose
 * resets again and fails the test if warnings or errors are left in the log.
 */
using System.Numerics;
using Brix;
using Brix.IdleGame;
using Brix.Q5;
using Engine;

namespace Battle.Tests.Skills;

/// <summary>
/// Base of the tests of skills: the real tables and creatures on an empty field, with round stats. Every blow of
/// strength 1 takes 100 of life.
/// </summary>
public abstract class SkillTest : IDisposable
{
    protected const long Life = 100_000;
    protected const string Dummy = "수정덩이";

    private static readonly string[] tables = ["Player", "Skills", "Stats", "Characters", "Monsters", "Summons"];
    private readonly List<LogEntry> log = [];

    /// <summary>
    /// The order counts: the reset clears what an earlier test left, the log is listened to before
    /// anything can complain, and the tables are in Data.Root before the Manager is initialized.
    /// </summary>
    protected SkillTest()
    {
        Reset();
        Log.Written += log.Add;
        SharedRandom.Seed(1);
        Initialization.instance = new() { InitializeAssets = [new Assets()] };
        Initialization.Initialize();
        foreach (string table in tables)
            Data.Root[table] = Assets.Instance!.LoadData($"Assets/Data/Table/{table}.json");
        new SceneObject("Pump").Add<BehaviourManager>();
        new SceneObject("Pools").Add<BrixPoolManager>(pools => pools.spawnMax = 128);
        new Manager().Initialize();
        SkillInteraction.Applied += (skill, target) => Hits.Add((skill.Name, target, Clock.Time));
    }

    protected List<(string Skill, CreatureBehaviour Target, double Time)> Hits { get; } = [];

    /// <summary>
    /// Resets first, so that trouble during the clearing up is reported too. A test that expects
    /// errors has to remove them with TakeLog beforehand.
    /// </summary>
    public void Dispose()
    {
        Reset();
        Assert.True(TakeLog() is var lines && lines.Length == 0, string.Join('\n', lines));
        GC.SuppressFinalize(this);
    }

    /// <summary>A creature on the field that does nothing by itself, looking to the right.</summary>
    protected static CreatureBehaviour Put(string name, Team team, float x, float z = 0)
    {
        CreatureBehaviour creature = Manager.Instance.Spawn(name, team, null, new(x, 0, z), Rotations.Euler(0, 90, 0))!;
        // Replaces the stats from the tables. No defence and no chance of a critical hit make the
        // damage repeatable, and a speed of 0 keeps the dummy where it was put.
        creature.Properties = (DictionaryObject)Json.ToJsonObject($$"""
            {"공격력": 100, "회복력": 100, "생명력": {{Life}}, "생명력_최대": {{Life}}, "방어력": 0, "치명타확률": 0.0, "치명타피해": 1.5,
             "공격속도": 1.0, "이동속도": {{(name == Dummy ? "0.0" : "2.0")}}}
            """)!;
        // Done before the start event, so that no skill begins by itself. Caster selects its one
        // skill afterwards.
        foreach (CreatureSkill skill in creature.Skills) skill.behaviour!.Select = false;
        creature.FSM!.Transition(BlackboardQ5.Event.시작);
        return creature;
    }

    protected static CreatureBehaviour Foe(float x, float z = 0) => Put(Dummy, Team.Outside, x, z);

    /// <summary>The first creature that has the skill, with that skill alone at hand.</summary>
    protected static T Caster<T>(string skill, float x = 0) where T : SkillBehaviour
    {
        // Takes the first owner in the order of the Manager, and throws if nobody has the skill.
        CreatureData owner = Manager.Instance.Creatures.Select(known => known.data)
            .First(data => data.skills.Exists(s => s.Name == skill));
        SkillBehaviour behaviour = Put(owner.name, Team.A, x).GetSkill(skill).behaviour!;
        behaviour.Select = true;
        return (T)behaviour;
    }

    /// <summary>Uses an immediate skill, whatever the range.</summary>
    protected static T Use<T>(string skill, CreatureBehaviour target, params (string Key, object Value)[] values)
        where T : SkillBehaviour
    {
        T caster = Caster<T>(skill);
        // Set after Put has filled in the stats but before the play starts, so the play runs with
        // these values.
        foreach ((string key, object value) in values) caster.Properties[key] = value;
        Assert.True(caster.Immediate(target, float.PositiveInfinity));
        return caster;
    }

    /// <summary>A stick with which the player steers him, at rest.</summary>
    protected static Joystick StickFor(CreatureBehaviour hero)
    {
        SceneObject surface = new("Surface", rect: true);
        RectTransform Part(string name) => new SceneObject(name, surface, rect: true).Rect!;
        return surface.Add(new Joystick
        {
            joytick = Part("Stick"),
            arraw = Part("Arrow"),
            handle = Part("Knob"),
            Target = hero.Controller,
        });
    }

    protected static void Run(double seconds)
    {
        // Counts 60 steps a second. Rounding keeps a product such as 5.9 * 60 from gaining a step
        // through a tiny excess; .02 s becomes one step.
        for (int i = 0; i < Math.Round(seconds * 60); i++) SceneLoop.Current.Advance(Clock.DefaultStep);
    }

    protected static void Until(Func<bool> reached, double seconds = 15)
    {
        // Asks before each step, so a condition that already holds costs no time. It is asked
        // again for the assertion and must bear being called repeatedly.
        for (int i = 0; i < seconds * 60 && !reached(); i++) SceneLoop.Current.Advance(Clock.DefaultStep);
        Assert.True(reached(), $"Not reached within {seconds} s.");
    }

    /// <summary>
    /// Writes the life directly and then has the controller act on it, so the death does not depend
    /// on a blow.
    /// </summary>
    protected static void Kill(CreatureBehaviour creature, long life = 0)
    {
        creature.Properties!["생명력"] = life;
        creature.Controller.TryDead();
    }

    protected static long LifeOf(CreatureBehaviour creature) => creature.Properties!.Long("생명력");

    /// <summary>
    /// Reads the current list anew at each enumeration. Copy the result before doing something that
    /// adds or removes projectiles.
    /// </summary>
    protected static IEnumerable<T> Flying<T>()
        where T : class => IProjectile.Projectiles.Select(p => p.Object.Get<T>()).OfType<T>();

    protected static void AssertNear(Vector3 expected, Vector3 actual, float within = .02f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"Expected {expected}, but it is {actual}.");

    protected int HitsOn(CreatureBehaviour target) => Hits.Count(hit => hit.Target == target);

    /// <summary>
    /// Returns what is above mere information and empties the log, so that lines once taken no
    /// longer fail the test in Dispose.
    /// </summary>
    protected string[] TakeLog()
    {
        string[] lines = [.. log.Where(entry => entry.Level != LogLevel.Info).Select(entry => entry.ToString())];
        log.Clear();
        return lines;
    }

    private static void Reset()
    {
        FrameworkState.Reset();
        BattleState.Reset();
        Data.Root.Clear();
    }
}
