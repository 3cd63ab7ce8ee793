namespace Brix.Host;

/// <summary>A player's account in memory. The game thread alone touches it.</summary>
internal sealed class Account(string id, Documents? documents, Session? session)
{
    private const int LoginsAtOnce = 8;
    private const double LoginsPerSecond = 0.1;

    public string ID { get; } = id;

    /// <summary>Throws when the account was removed.</summary>
    public Documents Documents => documents ?? throw new Refusal(Refusal.OtherDevice);

    public bool IsRemoved => documents is null;

    public Session? Session { get; set; } = session;

    /// <summary>Logins with a wrong password.</summary>
    public Allowance FailedLogins { get; } = new(LoginsAtOnce, LoginsPerSecond);

    public Write Save() =>
        new("INSERT OR REPLACE INTO accounts (id, user, letterbox, scratch, session) VALUES (?1, ?2, ?3, ?4, ?5)", ID,
            documents is null ? null : Json.Serialize(documents.User),
            documents is null ? null : Json.Serialize(documents.Letterbox),
            documents is null
                ? null
                : Json.Serialize(documents.Scratch.ToDictionary(pair => pair.Key, pair => (object?)pair.Value)),
            Session?.ToText());

    /// <summary>Leaves nothing but the session, which still has to learn that the removal succeeded.</summary>
    public Account Removed() => new(ID, null, Session);
}
