namespace Brix;

/// <summary>Lights while a day that the calendar pass has reached owes a reward.</summary>
public sealed class NotifyDayPass : WatchingNotify
{
    protected override IEnumerable<string> Watched => ["User/일반패스/일일", "User/골든패스/일일", "User/일일패스"];

    protected override void Evaluate()
    {
        DictionaryReader pass = Player.User.Dictionary("일일패스");
        long id = pass.Long("ID", -1);
        // Without a pass there is no row, and so there are no days.
        int days = Math.Min(pass.Int("진행단계") + 1, Tables.Of("DayPass").Dictionary($"{id}").List("보상").Count);
        bool bought = pass.List("구입").Contains(id);
        IsBroadcast = Enumerable.Range(0, Math.Max(0, days)).Any(day => RewardMask.IsOwed("일일", (int)id, day, bought));
    }
}
