namespace Brix;

/// <summary>
/// For one who has removed adverts: a dot for each part with a free summon left.
/// Its path is that of the count, not the target.
/// </summary>
public sealed class NotifySummon : WatchingNotify
{
    private static readonly string[] parts = ["무기", "방패", "망토"];

    protected override IEnumerable<string> Watched => ["User/소환광고", "User/기록/마스크"];

    protected override void Evaluate()
    {
        if (!Options.광고제거 || Player.User.Dictionary("소환광고") is not { IsValid: true } left) return;
        foreach (string part in parts) Notifications.Instance?.Turn(left.Long(part) > 0, "User", "소환광고", part);
    }
}
