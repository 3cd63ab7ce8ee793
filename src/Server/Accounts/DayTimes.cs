using Brix.Server;

namespace Brix.Host;

/// <summary>
/// Times that tell on which of the player's days something was done. When summer time puts his clock forward, one of
/// the late evening would fall on the day after, whose gifts he wouldn't get.
/// </summary>
internal static class DayTimes
{
    private const long MostForward = 3600;

    /// <param name="forward">Seconds. A long journey's are left alone: there and back would pay a day twice.</param>
    public static void Keep(Documents documents, long forward)
    {
        if (forward is <= 0 or > MostForward) return;
        DictionaryObject user = documents.User;
        MoveBack(user, "Generation");
        MoveBack(user.Dictionary("출석", false), "시간");
        MoveBack(user.Dictionary("데이터_갱신", false), "일일");
        foreach (DictionaryObject bought in documents.Letterbox.List("구독상품", true).OfType<DictionaryObject>())
            MoveBack(bought, "수령");
        foreach (object? record in user.Dictionary("미션", false)?.Dictionary("일일", false)?.Values ?? [])
            if (record is ListObject mission && mission.Long(1) > forward) mission[1] = mission.Long(1) - forward;

        void MoveBack(DictionaryObject? record, string key)
        {
            if (record?.Long(key) > forward) record[key] = record.Long(key) - forward;
        }
    }
}
