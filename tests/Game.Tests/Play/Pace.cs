using Brix;
using Brix.Server;
using Engine;

namespace Game.Tests.Play;

/// <summary>Looks over the player's shoulder, and writes down how far he is after how much play.</summary>
internal sealed class Pace(TextWriter report)
{
    private const int FirstHour = 3600, Day = 150, SlowMission = 300;

    private static readonly int[] earlyMinutes = [1, 5, 10, 13, 20, 30, 45, 60, 105];

    /// <summary>The stages of the balance table.</summary>
    private static readonly string[] milestones = ["1-4", "1-14", "1-20", "2-1", "2-10", "3-4", "4-11", "6-4"];

    /// <summary>The rules that make the hero stronger on the spot.</summary>
    private static readonly string[] upgrades =
        ["LevelUp", "GrowthLevelUp", "EnhancementLevelUp", "ItemLevelUp", "ItemEquipment", "SkillAcquired", "SkillLevelUp"];

    private readonly Dictionary<string, double> reached = [];
    private readonly List<double> missionBegins = [];
    private double before, satDown, lastField, lastUpgrade;
    private double? guideDone;
    private int minute;
    private Newcomer player = null!;

    public TextWriter Diary =>
        System.Environment.GetEnvironmentVariable("LANTERN_PARADE_DIARY") is null ? TextWriter.Null : new Dated(this, report);

    /// <summary>Of play, without the time away.</summary>
    public double Seconds { get; private set; }

    public double SinceLastField => Seconds - lastField;

    /// <summary>The most seconds between two upgrades in the first hour.</summary>
    public double LongestWait { get; private set; }

    public int Mission { get; private set; }
    public string Stage { get; private set; } = "";

    public bool HasReached(string stage) => reached.ContainsKey(stage);

    public void SitDown(Newcomer watched)
    {
        player = watched;
        (before, satDown) = (Seconds, Clock.RealTime);
        WorldScene.Flow!.onDecided.Add(_ => lastField = Seconds);
        ApiGateway.Instance!.onResult.Add(result =>
        {
            if (upgrades.Contains(result.method)) lastUpgrade = Seconds;
        });
    }

    public void Look()
    {
        Seconds = before + Clock.RealTime - satDown;
        Stage = $"{BlackboardNet.ChapterIndex(Stages.Open) + 1}-{BlackboardNet.FieldIndex(Stages.Open) + 1}";
        Mission = Player.User.Int("미션진행");
        while (missionBegins.Count <= Mission) missionBegins.Add(Seconds);
        reached.TryAdd(Stage, Seconds);
        if (Mission >= Tables.Of("Missions").Count) guideDone ??= Seconds;

        if (Seconds <= FirstHour) LongestWait = Math.Max(LongestWait, Seconds - lastUpgrade);

        if (Seconds < (minute + 1) * 60) return;
        if (++minute % Day == 0 || earlyMinutes.Contains(minute)) WriteLine();
    }

    public void SumUp()
    {
        IEnumerable<string> times = milestones.Where(reached.ContainsKey).Select(stage => $"{stage} {reached[stage] / 60:F1}");
        if (guideDone is { } done) times = times.Append($"the guide's end {done / 60:F0}");
        report.WriteLine($"Minutes to {string.Join(", ", times)}.");
        IEnumerable<string> slow = missionBegins.Zip(missionBegins.Skip(1).Append(Seconds)).Index()
            .Where(mission => mission.Item.Second - mission.Item.First > SlowMission)
            .Select(mission => $"{mission.Index} ({mission.Item.First / 60:F0} to {mission.Item.Second / 60:F0})");
        report.WriteLine($"Missions that took more than five minutes: {string.Join(", ", slow)}.");
        report.WriteLine($"In the first hour at most {LongestWait:F0} s without an upgrade.");
    }

    private void WriteLine()
    {
        DictionaryReader user = Player.User;
        report.WriteLine($"{minute,5} min  stage {Stage,-5} level {user.Long("LV"),3}  attack {player.Attack,10:N0}  "
            + $"mission {Mission,3}  skills {user.Dictionary("스킬").Count,2}  partners {user.Dictionary("동료정보").Count}  "
            + $"promotion {user.Long("승급진행")}  jewels {user.Long("보석")}");
    }

    private sealed class Dated(Pace pace, TextWriter report) : StringWriter
    {
        public override void WriteLine(string? value) =>
            report.WriteLine($"{TimeSpan.FromSeconds(pace.Seconds):hh\\:mm\\:ss} {value}");
    }
}
