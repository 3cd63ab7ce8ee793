namespace Brix;

/// <summary>
/// Lights while a letter waits, and a path of its own for those that expire and for those that don't.
/// </summary>
public sealed class NotifyLetterbox : TimedNotify
{
    private const string Normal = "Letterbox/일반우편", Important = "Letterbox/중요우편";

    private string[]? known;

    protected override IEnumerable<string> Watched => ["Letterbox"];

    protected override void Evaluate()
    {
        long now = Web.Timer.Epoch;
        long? lastEnd = null;
        bool important = false;
        foreach ((_, object? value) in LetterBox.Mail)
        {
            if (value is not DictionaryObject letter) continue;
            long end = letter.Long("기한");
            important |= end == 0;
            if (end > Math.Max(now, lastEnd ?? 0)) lastEnd = end;
        }
        bool normal = lastEnd is not null;
        LookAgainAt(lastEnd);
        Broadcast(normal || important);
        Notifications.Instance?.Turn(normal, Normal.ToCachedKeys());
        Notifications.Instance?.Turn(important, Important.ToCachedKeys());
        ShowNews();
    }

    /// <summary>The dot of a letter that was seen is bright again for the next one.</summary>
    private void ShowNews()
    {
        string[] letters = [.. LetterBox.Mail.Keys];
        if (known is not null && letters.Except(known).Any())
            foreach (string[]? path in (string[]?[])[target.Keys, Normal.ToCachedKeys(), Important.ToCachedKeys()])
                Notifications.Instance?.Find(path)?.Renew();
        known = letters;
    }
}
