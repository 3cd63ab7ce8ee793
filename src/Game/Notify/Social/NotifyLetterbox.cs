namespace Brix;

/// <summary>
/// Lights while a letter waits, and a path of its own for those that expire and for those that don't. Below these each
/// letter has one too, so that the next is new to a player who has left others alone.
/// </summary>
public sealed class NotifyLetterbox : TimedNotify
{
    private const string Normal = "Letterbox/일반우편", Important = "Letterbox/중요우편";

    private string[] lit = [];

    protected override IEnumerable<string> Watched => ["Letterbox"];

    protected override void Evaluate()
    {
        long now = Web.Timer.Epoch;
        long? nextEnd = null;
        List<string> normal = [], important = [];
        foreach ((string id, object? value) in LetterBox.Mail)
        {
            if (value is not DictionaryObject letter) continue;
            long end = letter.Long("기한");
            if (end == 0) important.Add($"{Important}/{id}");
            if (end <= now) continue;
            normal.Add($"{Normal}/{id}");
            nextEnd = Math.Min(end, nextEnd ?? end);
        }
        LookAgainAt(nextEnd);
        string[] waiting = [.. normal, .. important];
        foreach (string gone in lit.Except(waiting)) Turn(gone, false);
        foreach (string letter in lit = waiting) Turn(letter, true);
        Broadcast(waiting.Length > 0);
        Turn(Normal, normal.Count > 0);
        Turn(Important, important.Count > 0);
    }

    private static void Turn(string path, bool on) => Notifications.Instance?.Turn(on, path.ToCachedKeys());
}
