namespace Brix.Server;

/// <summary>
/// All that a rule may know and change: the player's documents, the game tables, the request and its time and random
/// stream. The device and the game server implement it, and a rule must reach the same documents on both.
/// </summary>
public interface ISocket
{
    DictionaryTracer User { get; }

    DictionaryTracer Letterbox { get; }

    /// <summary>A read-only view of a game table; reads of an unknown one give defaults.</summary>
    DictionaryReader Table(string name);

    /// <summary>A text kept for this account from an earlier call, or the empty text.</summary>
    string TempGet(string key);

    /// <summary>Keeps a text for later calls of this account; null removes it.</summary>
    void TempSet(string key, string? value);

    /// <summary>
    /// The request's data as text, long, uint, bool, double, <see cref="ListObject"/> or
    /// <see cref="DictionaryObject"/>; as object also none.
    /// </summary>
    T Packet<T>();

    /// <summary>The request time in Unix seconds, fixed for the whole call.</summary>
    long Epoch { get; }

    /// <summary>Whole seconds from the login to the request.</summary>
    long AccessTime { get; }

    /// <summary>Whole local days from the account's creation to the request, at least 0.</summary>
    long TotalLocalDays { get; }

    int Random(int minInclusive, int maxExclusive);

    double RandomDouble();

    void DebugLog(string message);

    void UpdateRangking(long score, string info);

    DictionaryObject Inapp(DictionaryObject packet);

    CouponResult Coupon(string coupon);

    bool Archive(string id, string key, string json, long time, bool verify);

    bool ArchiveExists(string id, string key);

    bool Account(string platform, string id);

    bool IsDevelopment { get; }

    void UpdateArenaRangking(long id, long score, string info);

    void StartArenaSeason(long epoch);
}
