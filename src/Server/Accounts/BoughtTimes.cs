using Brix.Server;

namespace Brix.Host;

/// <summary>
/// What was bought for some time ends by the machine's clock, which may be wrong for one start. So it is noted down
/// before the time leaps, and what hasn't ended after the next leap goes on as it was.
/// </summary>
internal static class BoughtTimes
{
    /// <summary>In the texts that the server keeps of an account.</summary>
    private const string Note = nameof(BoughtTimes);

    private const string Subscriptions = "구독상품", End = "기한",
        Pass = "일일패스", ID = "ID", Step = "진행단계", Golden = "구입", LastDay = "일일";

    public static void Outlast(Documents documents, long now)
    {
        if (documents.Scratch.TryGetValue(Note, out string? note))
            GoOn(documents, (DictionaryObject)Json.ToJsonObject(note, TextOrigin.Chat)!, now);
        documents.Scratch[Note] = Json.Serialize(new DictionaryObject
        {
            [Subscriptions] = documents.Letterbox.List(Subscriptions, true),
            [Pass] = documents.User.Dictionary(Pass, false),
            [LastDay] = Refreshed(documents).Long(LastDay),
            [PocketMoney.Key] = documents.User.Dictionary(PocketMoney.Key, false),
        });
    }

    private static void GoOn(Documents documents, DictionaryObject before, long now)
    {
        // The day that was begun last by the right clock: the next one brings its letter and its step.
        long day = before.Long(LastDay), latest = Refreshed(documents).Long(LastDay);
        if (day <= now && (latest > now || latest < day)) Refreshed(documents)[LastDay] = day;

        GoOn(documents.Letterbox.List(Subscriptions, true), before.List(Subscriptions, true), now,
            behind: day <= now && latest < day ? now - latest : 0);
        if (before.Dictionary(Pass, false) is { } left && documents.User.Dictionary(Pass, false) is { } pass
            && pass.Long(ID) != left.Long(ID) && IsOpen(left.Long(ID), now)) GoOn(pass, left);
        PocketMoney.Outlast(documents.User, before.Dictionary(PocketMoney.Key, false), now);
    }

    /// <param name="behind">Seconds by which the clock was, when those that are new were begun.</param>
    private static void GoOn(ListObject subscriptions, ListObject before, long now, long behind)
    {
        DictionaryObject[] kept = [.. before.OfType<DictionaryObject>()];
        DictionaryObject[] running = [.. subscriptions.OfType<DictionaryObject>()];
        foreach (DictionaryObject begun in running.Where(one => !kept.Any(other => IsSame(one, other))))
            begun[End] = begun.Long(End) + behind / BlackboardNet.DaySeconds * BlackboardNet.DaySeconds;
        foreach (DictionaryObject bought in kept)
            if (bought.Long(End) > now && !running.Any(one => IsSame(one, bought))) subscriptions.Add(bought);
    }

    private static void GoOn(DictionaryObject pass, DictionaryObject left)
    {
        (pass[ID], pass[Step]) = (left[ID], left[Step]);
        ListObject golden = pass.List(Golden, true), before = left.List(Golden, true);
        if (before.Contains(left[ID])) return;
        // What was bought meanwhile was meant for this one.
        for (int i = before.Count; i < golden.Count; i++)
        {
            golden[i] = left[ID];
            pass[Step] = pass.Long(Step) + Data.Root.Dictionary("DayPass", true).Long("골든패스보상");
        }
    }

    private static DictionaryObject Refreshed(Documents documents) => documents.User.Dictionary("데이터_갱신", true);

    private static bool IsSame(DictionaryObject one, DictionaryObject other) =>
        one.String(ID, "") == other.String(ID, "");

    private static bool IsOpen(long pass, long now) =>
        Data.Root.Dictionary("DayPass", true).Dictionary(pass.ToString(), false) is { } row
        && row.List("오픈", true) is var open && open.Long(0) <= now && now < open.Long(1);
}
