namespace Brix;

/// <summary>
/// Lights before the first spin, and while one is left that needs no advert and the wheel has rested since the last.
/// </summary>
public sealed class NotifyRoulette : NotifyAtTime
{
    protected override IEnumerable<string> Watched => ["User/룰렛", "User/기록/마스크"];

    protected override long? DueAt
    {
        get
        {
            DictionaryReader record = Player.User.Dictionary("룰렛");
            long last = record.Long("시간");
            if (last == 0) return 0;
            if (record.Long("남은횟수") <= 0 && !(Options.광고제거 && record.Long("광고보기") > 0)) return null;
            return last + Tables.Of("SideGames").Dictionary("룰렛").Long("인터벌");
        }
    }
}
