using Brix;
using Engine;

namespace Game.Tests.Play;

/// <summary>
/// A <see cref="Newcomer"/> plays the real game in three sittings a day, and closes it in between. Set
/// LANTERN_PARADE_DIARY to read all that he does.
/// </summary>
internal class PlayRun : ILongRun
{
    private const int Hour = 3600, Week = 7, SittingsADay = 3;
    private const double LongestStandstill = 240, LongestWithoutUpgrade = 360;

    /// <summary>The minutes of a sitting, and the seconds away after it. They add up to a day.</summary>
    private static readonly (int Minutes, int Away)[]
        firstWeek = [(60, 4 * Hour), (45, 5 * Hour), (45, 25 * Hour / 2)],
        later = [(20, 5 * Hour), (15, 6 * Hour), (15, 73 * Hour / 6)];

    public virtual string Name => "play";
    public string Amount => "MINUTES";
    public virtual string Purpose => "a new player follows guide and red dots, 150 minutes a day for a week, then 50";

    protected virtual Spending Spending => Spending.Later;

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report) =>
        Play(amount, seed, new Pace(report), Spending);

    public static List<string> Play(int minutes, int seed, Pace pace, Spending spending = Spending.Later)
    {
        using var game = new GamePlay(Who.New, fights: true, tutorials: true, seed: seed) { PaysTimeAway = true };
        var player = new Newcomer(new Fingers(pace.Look), pace.Diary, spending);
        List<string> faults = [];
        for (int sitting = 0, end = 0; ; sitting++)
        {
            int day = sitting / SittingsADay + 1;
            (int length, int away) = (day <= Week ? firstWeek : later)[sitting % SittingsADay];
            end = Math.Min(end + length, minutes);
            // PERF: a picture costs more than the rest of a frame. But he looks at the game, or its story would wait.
            SceneLoop.Current.PictureInterval = float.MaxValue;
            player.SitDown(day);
            pace.SitDown(player, day);
            while (pace.Seconds < end * 60 && faults.Count == 0)
            {
                player.Act();
                game.Transport.Sent.Clear();
                faults.AddRange(game.Troubles);
                if (pace.SinceLastField > LongestStandstill)
                    faults.Add($"A standstill. The screen says: {SteppedGame.Words}");
            }
            if (game.Differences() is { Length: > 0 } differences)
                faults.Add("Device and server differ: " + differences);
            if (sitting % SittingsADay == SittingsADay - 1) pace.EndDay();
            if (end == minutes || faults.Count > 0) break;
            game.Restart(() => game.Server.Clock.Pass(away));
        }
        if (pace.LongestWait > LongestWithoutUpgrade)
            faults.Add($"{pace.LongestWait:F0} s of the first hour had no upgrade.");
        pace.SumUp(game.Fingerprint);
        return faults;
    }
}

/// <summary>The same player with his jewels spent as they come: what <see cref="BuyRun"/> is measured by.</summary>
internal sealed class SpendRun : PlayRun
{
    public override string Name => "spend";
    public override string Purpose => "as play, but he draws weapons from the first day on";
    protected override Spending Spending => Spending.AtOnce;
}

/// <summary>How much faster does pocket money make him?</summary>
internal sealed class BuyRun : PlayRun
{
    public override string Name => "buy";
    public override string Purpose => "as spend, and his pocket money goes to the store";
    protected override Spending Spending => Spending.PocketMoneyToo;
}

/// <summary>What a <see cref="Newcomer"/> does with his jewels on the first day.</summary>
internal enum Spending { Later, AtOnce, PocketMoneyToo }
