using Brix;
using Brix.Server;
using Engine;

namespace Game.Tests.Play;

/// <summary>Looks over the player's shoulder, and writes down how far he is after how much play.</summary>
internal sealed class Pace(TextWriter report)
{
    private const int FirstHour = 3600, Day = 150;

    private static readonly int[] earlyMinutes = [1, 5, 10, 13, 20, 30, 45, 60, 105];

    /// <summary>The stages of the balance table.</summary>
    private static readonly string[] milestones = ["1-4", "1-14", "1-20", "2-1", "2-10", "3-4", "4-11", "6-4"];

    private readonly Dictionary<string, double> reached = [];
    private double before, satDown, lastField, lastUpgrade, strength;
    private double? guideDone;
    private int minute;

    public TextWriter Diary => Environment.GetEnvironmentVariable("LANTERN_PARADE_DIARY") is null ? TextWriter.Null : new Dated(this, report);

    /// <summary>Of play, without the time away.</summary>
    public double Seconds { get; private set; }

    public double SinceLastField => Seconds - lastField;

    /// <summary>The most seconds between two upgrades in the first hour.</summary>
    public double LongestWait { get; private set; }

    public int Mission { get; private set; }
    public string Stage { get; private set; } = "";

    public void SitDown()
    {
        (before, satDown) = (Seconds, Clock.RealTime);
        WorldScene.Flow!.onDecided.Add(_ => lastField = Seconds);
    }

    public void Look()
    {
        Seconds = before + Clock.RealTime - satDown;
        Stage = $"{BlackboardNet.ChapterIndex(Stages.Open) + 1}-{BlackboardNet.FieldIndex(Stages.Open) + 1}";
        Mission = Player.User.Int("미션진행");
        reached.TryAdd(Stage, Seconds);
        if (Mission >= Tables.Of("Missions").Count) guideDone ??= Seconds;

        double now = Newcomer.Attack + INumerics.ToDouble(Player.Character!.Properties["생명력_최대"], 0);
        if (now > strength) (strength, lastUpgrade) = (now, Seconds);
        if (Seconds <= FirstHour) LongestWait = Math.Max(LongestWait, Seconds - lastUpgrade);

        if (Seconds < (minute + 1) * 60) return;
        if (++minute % Day == 0 || earlyMinutes.Contains(minute)) WriteLine();
    }

    public void SumUp()
    {
        IEnumerable<string> times = milestones.Where(reached.ContainsKey).Select(stage => $"{stage} {reached[stage] / 60:F1}");
        report.WriteLine($"Minutes to {string.Join(", ", times)}{(guideDone is { } done ? $", the guide's end {done / 60:F0}" : "")}.");
        report.WriteLine($"In the first hour at most {LongestWait:F0} s without an upgrade.");
    }

    private void WriteLine()
    {
        DictionaryReader user = Player.User;
        report.WriteLine($"{minute,5} min  stage {Stage,-5} level {user.Long("LV"),3}  attack {Newcomer.Attack,10:N0}  "
            + $"mission {Mission,3}  skills {user.Dictionary("스킬").Count,2}  partners {user.Dictionary("동료정보").Count}  "
            + $"promotion {user.Long("승급진행")}  jewels {user.Long("보석")}");
    }

    private sealed class Dated(Pace pace, TextWriter report) : StringWriter
    {
        public override void WriteLine(string? value) => report.WriteLine($"{TimeSpan.FromSeconds(pace.Seconds):hh\\:mm\\:ss} {value}");
    }
}
