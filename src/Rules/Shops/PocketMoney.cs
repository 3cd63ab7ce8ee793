namespace Brix.Server;

/// <summary>
/// The player's money in the local stand-in for a store: a little to begin with, then the same sum every Monday, kept
/// up to a few weeks' worth.
/// It lies in his account and counts in the shop table's money, whichever he is shown.
/// </summary>
public static class PocketMoney
{
    /// <summary>The store whose purchases it pays.</summary>
    public const string Store = "LocalStore";

    /// <summary>Of the account and of the table "Manager" alike.</summary>
    public const string Key = "용돈";

    /// <summary>Where the table says what a week brings, in the money of each language; Korea's counts.</summary>
    public const string Sum = "금액";

    private const string Counts = "ko";

    private const string Week = "주", Rest = "남음";
    private const long WeekSeconds = 7 * BlackboardNet.DaySeconds, FirstMonday = 4 * BlackboardNet.DaySeconds;

    /// <summary>What a Monday brings, and the most that is kept.</summary>
    public static (long Each, long Most) Allowance(DictionaryReader manager)
    {
        DictionaryReader rule = manager.Dictionary(Key);
        long each = rule.Dictionary(Sum).List(Counts).Long(0, 0);
        return (each, rule.Long("최대", 0) * each);
    }

    /// <summary>What he has at a local time. A week that was paid while a clock ran ahead isn't paid again.</summary>
    public static long Left(DictionaryReader user, DictionaryReader manager, long localEpoch)
    {
        DictionaryReader purse = user.Dictionary(Key);
        if (!purse.IsValid) return manager.Dictionary(Key).Long("처음", 0);
        (long each, long most) = Allowance(manager);
        long now = WeekOf(localEpoch), due = Math.Max(0, now - purse.Long(Week, now));
        return Math.Min(purse.Long(Rest, 0) + due * each, most);
    }

    /// <summary>After the machine's clock ran ahead: the next Monday pays again.</summary>
    public static void PullBack(DictionaryObject user, long now)
    {
        if (user.Dictionary(Key, false) is { } purse) purse[Week] = Math.Min(purse.Long(Week), WeekOf(user, now));
    }

    /// <summary>After a leap of that clock: weeks that were paid before its last one aren't paid again.</summary>
    public static void Outlast(DictionaryObject user, DictionaryObject? before, long now)
    {
        if (user.Dictionary(Key, false) is { } purse && before?.Long(Week) is { } paid && paid <= WeekOf(user, now))
            purse[Week] = Math.Max(purse.Long(Week), paid);
    }

    /// <summary>From here on weeks add up.</summary>
    internal static void Open(ISocket socket)
    {
        if (!socket.User.ContainsKey(Key)) Spend(socket, 0);
    }

    /// <summary>What is paid for has been handed over, so a price never fails here.</summary>
    internal static void Spend(ISocket socket, long price)
    {
        long now = socket.LocalEpoch(), left = Left(socket.User, socket.Table("Manager"), now);
        DictionaryTracer purse = socket.User.Dictionary(Key, true);
        purse.Set(Week, Math.Max(WeekOf(now), purse.Long(Week, 0)));
        purse.Set(Rest, Math.Max(0, left - price));
    }

    private static long WeekOf(DictionaryObject user, long epoch) => WeekOf(epoch + BlackboardNet.LocalSeconds(user));

    private static long WeekOf(long localEpoch) => (localEpoch - FirstMonday) / WeekSeconds;
}
