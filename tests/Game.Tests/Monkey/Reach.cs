using Brix;
using Brix.Server;

namespace Game.Tests.Monkey;

/// <summary>
/// How far a run has come: what was done how often, which doors were opened and which rules were run.
/// </summary>
internal sealed class Reach
{
    private readonly Dictionary<string, int> deeds = [], doors = [], rules = [];

    public Reach()
    {
        foreach (string rule in new Methods(new Dictionary<string, Rule>()).Funcs.Keys) rules[rule] = 0;
    }

    /// <summary>All that the hand has done; mishaps and the ways back don't count.</summary>
    public int Taps { get; set; }

    public void Did(string deed) => Count(deeds, deed);

    public void Ran(string rule) => Count(rules, rule);

    /// <summary>
    /// Counts a tap for each screen that is open. Some popups are spawned by their callers, past their doors.
    /// </summary>
    public void LookAround()
    {
        string[] popups =
            [
                .. SteppedGame.Roots.SelectMany(root => root.GetAllBelow<PopupWindow>()).Select(popup =>
                    popup.Object.Name),
            ];
        foreach (string door in Doors.All.Select(door => door.Name))
            doors[door] = doors.GetValueOrDefault(door) + (Doors.IsOpen(door) || popups.Contains(door) ? 1 : 0);
    }

    public void Tell(TextWriter report)
    {
        report.WriteLine($"{Taps} taps: {Counts(deeds)}");
        foreach ((string what, Dictionary<string, int> counts) in new[] { ("doors", doors), ("rules", rules) })
        {
            string[] missed = [.. counts.Where(count => count.Value == 0).Select(count => count.Key).Order()];
            report.WriteLine($"{counts.Count - missed.Length} of {counts.Count} {what}: {Counts(counts)}");
            if (missed.Length > 0) report.WriteLine($"{what} not reached: {string.Join(", ", missed)}");
        }
    }

    private static void Count(Dictionary<string, int> counts, string key) =>
        counts[key] = counts.GetValueOrDefault(key) + 1;

    private static string Counts(Dictionary<string, int> counts) => string.Join(", ", counts
        .Where(count => count.Value > 0).OrderByDescending(count => count.Value).Select(count =>
            $"{count.Key} {count.Value}"));
}
