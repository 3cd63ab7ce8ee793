namespace Game.Tests.Monkey;

/// <summary>
/// Lets a <see cref="Monkey"/> loose on one player after the other, new ones and testers in turn. A fault doesn't end
/// the run: each is told once, with the seed whose first player meets it. Set LANTERN_PARADE_DIARY to
/// read all that he does.
/// </summary>
internal sealed class MonkeyRun : ILongRun
{
    /// <summary>By then the tester has spent all he had.</summary>
    private const int TapsOfAPlayer = 2500;

    private const int Enough = 200;

    public string Name => "monkey";
    public string Amount => "TAPS";
    public string Purpose => "random hands and mishaps: no fault, no refused rule, and always a way back to the fight";

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report)
    {
        var reach = new Reach();
        List<Finding> found = [];
        for (int player = seed; reach.Taps < amount && found.Count < Enough; player++)
        {
            using var game = new MonkeyGame(player, reach) { Diary = ILongRun.WantsDiary ? report : TextWriter.Null };
            new Monkey(game, player, reach).Play(Math.Min(TapsOfAPlayer, amount - reach.Taps));
            found.AddRange(game.Findings);
            report.WriteLine($"seed {player} ({game.Who}): {game.Findings.Count} faults, {reach.Taps} taps so far, "
                + $"fingerprint {game.Fingerprint}");
        }
        reach.Tell(report);
        return [.. found.GroupBy(finding => finding.Kind).Select(same => $"{same.Count()} x {same.First()}")];
    }
}
