namespace Brix.Q5;

/// <summary>The player's attendance as it stood when it was read.</summary>
/// <param name="Count">Days claimed in this cycle.</param>
/// <param name="Time">When the last claim was made.</param>
/// <param name="Ads">1 once that day's second claim is taken.</param>
public readonly record struct AttendanceRecord(long Count, long Time, long Ads)
{
    /// <summary>Today's free claim is still to be had.</summary>
    public bool IsDue => Time == 0 || Web.Timer.IsLocalAnotherDay(Time);

    public static AttendanceRecord Read()
    {
        DictionaryReader record = Player.User.Dictionary("출석");
        return new(record.Long("완료"), record.Long("시간"), record.Long("광고"));
    }

    /// <summary>Today's place in a cycle of so many days.</summary>
    public int Today(int days) => (int)(!IsDue ? Count - 1 : Count < days ? Count : 0);
}
