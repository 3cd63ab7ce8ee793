/*
 * Measures how fast a simulated player gets on and writes it to a report. SitDown opens each
 * sitting and must come before the first Look, since the state line reads the player. PlayRun
 * hands Look to the player's Fingers; it refreshes Seconds, Stage and Mission, and the lists and
 * waits are built from these. EndDay adds a line for the day, and SumUp closes the report from
 * what the looks have gathered.
 */
using Brix;
using Brix.Server;
using Engine;
using Game.Tests.Notify;

namespace Game.Tests.Play;

/// <summary>Looks over the player's shoulder, and writes down how far he is after how much play.</summary>
internal sealed class Pace(TextWriter report)
{
    private const int FirstHour = 3600, SlowMission = 300;

    private static readonly int[] earlyMinutes = [1, 5, 10, 13, 20, 30, 45, 60, 105];

    /// <summary>The stages of the balance table.</summary>
    private static readonly string[] milestones = ["1-4", "1-14", "1-20", "2-1", "2-10", "3-4", "4-11", "6-4"];

    /// <summary>Where the neighbours' growth is fitted to what he has.</summary>
    private static readonly string[] growthMarks = ["1-5", "1-14", "2-1", "2-10", "3-4", "4-11", "6-4", "7-11", "8-20"];

    /// <summary>The rules that make the hero stronger on the spot.</summary>
    private static readonly string[] upgrades =
        [
            "LevelUp", "GrowthLevelUp", "EnhancementLevelUp", "ItemLevelUp",
            "ItemEquipment", "SkillAcquired", "SkillLevelUp",
        ];

    private readonly Dictionary<string, double> reached = [];
    /// <summary>
    /// The index is the mission's number, the value is Seconds when a look first saw it. Missions
    /// passed between two looks get the same second.
    /// </summary>
    private readonly List<double> missionBegins = [];
    /// <summary>
    /// The first is the play of earlier sittings, the second the clock when this one began. The
    /// last two are in Seconds, so time away doesn't lengthen a wait.
    /// </summary>
    private double before, satDown, lastField, lastUpgrade;
    private double? guideDone;
    private int minute, day;
    private Newcomer player = null!;

    public TextWriter Diary => ILongRun.WantsDiary ? new Dated(this, report) : TextWriter.Null;

    /// <summary>Of play, without the time away.</summary>
    public double Seconds { get; private set; }

    public double SinceLastField => Seconds - lastField;

    /// <summary>The most seconds between two upgrades in the first hour.</summary>
    public double LongestWait { get; private set; }

    public int Mission { get; private set; }
    public string Stage { get; private set; } = "";

    private static DictionaryReader User => Player.User;

    private string State =>
        $"stage {Stage,-4}  level {User.Long("LV"),3}  attack {player.Attack,11:N0}  mission {Mission,3}  "
        + $"enhanced {User.Dictionary("강화레벨").Long("공격력"),3}  skills {User.Dictionary("스킬").Count,2}  "
        + $"partners {User.Dictionary("동료정보").Count}  promotion {User.Long("승급진행")}  jewels {User.Long("보석")}  "
        + $"dots on {string.Join(", ", Hand.Dotted)}";

    public bool HasReached(string stage) => reached.ContainsKey(stage);

    public void SitDown(Newcomer watched, int today)
    {
        player = watched;
        day = today;
        before = Seconds;
        satDown = Clock.RealTime;
        WorldScene.Flow!.onDecided.Add(_ => lastField = Seconds);
        ApiGateway.Instance!.onResult.Add(result =>
        {
            if (upgrades.Contains(result.method)) lastUpgrade = Seconds;
        });
    }

    public void Look()
    {
        // With 3600 s played before and a sitting begun at clock 5000, clock 5090 gives 3690.
        Seconds = before + Clock.RealTime - satDown;
        Stage = $"{BlackboardNet.ChapterIndex(Stages.Open) + 1}-{BlackboardNet.FieldIndex(Stages.Open) + 1}";
        Mission = User.Int("미션진행");
        // Must come before the loop, which makes this condition false. So the diary gets one line
        // when a new highest mission is seen.
        if (missionBegins.Count <= Mission) Diary.WriteLine(State);
        while (missionBegins.Count <= Mission) missionBegins.Add(Seconds);
        // TryAdd keeps the first time, so a return to a stage neither moves it nor writes again.
        if (reached.TryAdd(Stage, Seconds) && growthMarks.Contains(Stage)) WriteLine("opening");
        if (Mission >= Tables.Of("Missions").Count) guideDone ??= Seconds;

        // Counts the wait that is still running too, so a stretch that no upgrade has ended shows
        // at once.
        if (Seconds <= FirstHour) LongestWait = Math.Max(LongestWait, Seconds - lastUpgrade);

        // One minute is counted per look. At 60 s the minute becomes 1 and "1 min" is written;
        // after a jump the next looks catch up.
        if (Seconds < (minute + 1) * 60) return;
        if (earlyMinutes.Contains(++minute)) WriteLine($"{minute} min");
    }

    public void EndDay() => WriteLine($"day {day}");

    public void SumUp(string fingerprint)
    {
        IEnumerable<string> times = milestones.Where(reached.ContainsKey).Select(stage =>
            $"{stage} {reached[stage] / 60:F1}");
        if (guideDone is { } done) times = times.Append($"the guide's end {done / 60:F0}");
        report.WriteLine($"Minutes to {string.Join(", ", times)}.");
        // Each begin is paired with the next, the last with Seconds. Begins 0, 100 and 500 list
        // mission 1 as "1 (2 to 8)", for it took 400 s.
        IEnumerable<string> slow = missionBegins.Zip(missionBegins.Skip(1).Append(Seconds)).Index()
            .Take(Tables.Of("Missions").Count)
            .Where(mission => mission.Item.Second - mission.Item.First > SlowMission)
            .Select(mission => $"{mission.Index} ({mission.Item.First / 60:F0} to {mission.Item.Second / 60:F0})");
        report.WriteLine($"Missions that took more than five minutes: {string.Join(", ", slow)}.");
        report.WriteLine($"In the first hour at most {LongestWait:F0} s without an upgrade.");
        report.WriteLine($"Fingerprint {fingerprint}.");
    }

    private void WriteLine(string when) => report.WriteLine($"{when,-8} {State}");

    private sealed class Dated(Pace pace, TextWriter report) : StringWriter
    {
        public override void WriteLine(string? value) =>
            report.WriteLine($"{(int)pace.Seconds / 3600:00}:{TimeSpan.FromSeconds(pace.Seconds):mm\\:ss} {value}");
    }
}
