using Brix.Server;

namespace Brix.Host;

/// <summary>
/// Runs rules with the services that only the server has. What these note down counts only when the rule succeeds.
/// </summary>
internal sealed class ServerContext(World world, Account account, long login) : DeviceContext(account.Documents, login)
{
    private const string Purchases = "Inapp", Coupons = "Coupon ";
    private const long MonthSeconds = 30 * BlackboardNet.DaySeconds, Century = 36500 * BlackboardNet.DaySeconds;

    private readonly List<Write> writes = [];
    private readonly List<Action> notes = [];
    private readonly Dictionary<(string Kind, string ID), string> archived = [];
    private long season = Rankings.Season(account.Documents.User);

    /// <summary>Whether the rule got an answer that its device can't know, so that its result has to be sent.</summary>
    public bool Informed { get; private set; }

    /// <summary>Whether a ranking was entered in any of the calls.</summary>
    public bool IsRanked { get; private set; }

    /// <summary>The arena week whose ranking was entered in any of the calls, else 0.</summary>
    public long RankedSeason { get; private set; }

    /// <summary>Whether the services may answer unlike the device's.</summary>
    public static bool MayDiffer(string method) => method is "Coupon" or "Account";

    /// <summary>Runs a rule and, when it succeeded, adds what its services noted to the writes.</summary>
    public object? Run(Rule rule, Call call, long epoch, List<Write> all)
    {
        Informed = false;
        writes.Clear();
        notes.Clear();
        if (call.Method == "InApp") CheckReceipt(call.Data as DictionaryObject);
        object? result = Run(rule, call, epoch);
        foreach (Action note in notes) note();
        all.AddRange(writes);
        return result;
    }

    /// <summary>The shop row of a transaction that was booked before.</summary>
    public string? BookedRow(Call call) =>
        call is { Method: "InApp", Data: DictionaryObject request }
            && Archived(request.String("transactionID", ""), Purchases) is { } record
        ? ((DictionaryObject)Json.ToJsonObject(record, TextOrigin.Chat)!).String("ShopID", "")
        : null;

    public override void DebugLog(string message) => world.Log(message);

    public override void UpdateRangking(long score, string info) =>
        notes.Add(() => Enter(Rankings.Stages, score));

    /// <summary>The id comes from the document; the server knows better which season runs.</summary>
    public override void UpdateArenaRangking(long id, long score, string info) => notes.Add(() =>
    {
        if (season > 0) Enter(RankedSeason = season, score);
    });

    /// <summary>By the time of the call, which may come late, or from a game that is a little ahead.</summary>
    public override void StartArenaSeason(long epoch) => notes.Add(() => season = Rankings.ArenaWeekAt(epoch));

    public override bool ArchiveExists(string id, string key)
    {
        Informed = true;
        return Archived(id, key) is not null;
    }

    public override bool Archive(string id, string key, string json, long time, bool verify)
    {
        if (verify && ArchiveExists(id, key)) return false;
        writes.Add(new("INSERT OR REPLACE INTO archive VALUES (?1, ?2, ?3, ?4)", key, id, json, Epoch + time));
        notes.Add(() => archived[(key, id)] = json);
        return true;
    }

    public override CouponResult Coupon(string coupon)
    {
        Informed = true;
        if (world.Content.Coupon(coupon) is not { } gift) return CouponResult.Failed;
        string kind = Coupons + coupon;
        if (ArchiveExists(account.ID, kind)) return CouponResult.Already;
        long used = (long)world.Database.Read("SELECT COUNT(*) FROM archive WHERE kind = ?1", kind)[0][0]!;
        if (gift.Long("횟수") is > 0 and var most && used >= most) return CouponResult.OverCount;
        this.AddLetter($"쿠폰.{coupon}", "쿠폰", "쿠폰", MonthSeconds, gift.List("보상", true));
        Archive(account.ID, kind, "", Century, false);
        return CouponResult.Success;
    }

    public override bool Account(string platform, string id) =>
        Accounts.IsSignIn(platform) && world.Accounts.Link(account, platform, id, writes);

    private string? Archived(string id, string kind) => archived.GetValueOrDefault((kind, id))
        ?? world.Database.Read("SELECT text FROM archive WHERE kind = ?1 AND id = ?2", kind, id).FirstOrDefault()?[0]
            as string;

    private void Enter(long board, long score)
    {
        IsRanked = true;
        world.Rankings.Enter(board, account, score, writes);
    }

    private void CheckReceipt(DictionaryObject? request)
    {
        string product = Table("Shop").Dictionary(request?.String("ID", "") ?? "").String("결제", "")!;
        Hack.Check(
            request is not null && product.Length > 0
                && StoreReceipt.IsValid(request.String("Receipt", ""), product, request.String("transactionID", "")),
            "상점 영수증이 올바르지 않습니다.");
    }
}
