namespace Brix;

/// <summary>
/// Lights while a letter waits, and a path of its own for those that expire and for those that don't.
/// </summary>
public sealed class NotifyLetterbox : TimedNotify
{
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
        Notifications.Instance?.Turn(normal, "Letterbox", "일반우편");
        Notifications.Instance?.Turn(important, "Letterbox", "중요우편");
    }
}
