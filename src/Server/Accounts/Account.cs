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

    public Write Save()
    {
        string? user = null, letterbox = null, scratch = null, session = Statements.Storable(Session?.ToText());
        if (documents is not null)
        {
            user = Statements.Storable(Json.Serialize(documents.User));
            letterbox = Statements.Storable(Json.Serialize(documents.Letterbox));
            scratch = Statements.Storable(Json.Serialize(
                documents.Scratch.ToDictionary(pair => pair.Key, pair => (object?)pair.Value)));
        }
        return new("""
            INSERT OR REPLACE INTO accounts (id, user, letterbox, scratch, session, sum)
            VALUES (?1, ?2, ?3, ?4, ?5, ?6)
            """, ID, user, letterbox, scratch, session, Checksum.Of(ID, user, letterbox, scratch, session));
    }

    /// <summary>Leaves nothing but the session, which still has to learn that the removal succeeded.</summary>
    public Account Removed() => new(ID, null, Session);
}
