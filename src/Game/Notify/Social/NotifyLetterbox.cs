namespace Brix;

/// <summary>
/// Lights while a letter waits, and a path of its own for those that expire and for those that don't.
/// </summary>
public sealed class NotifyLetterbox : WatchingNotify
{
    protected override IEnumerable<string> Watched => ["Letterbox"];

    protected override void Evaluate()
    {
        long now = Web.Timer.Epoch;
        bool normal = false, important = false;
        foreach ((_, object? value) in LetterBox.Mail)
        {
            if (value is not DictionaryObject letter) continue;
            long end = letter.Long("기한");
            important |= end == 0;
            normal |= now < end;
            if (normal && important) break;
        }
        Broadcast(normal || important);
        Notifications.Instance?.Turn(normal, "Letterbox", "일반우편");
        Notifications.Instance?.Turn(important, "Letterbox", "중요우편");
    }
}
