namespace Brix.Host;

/// <summary>
/// Finds accounts in memory or in the database, and knows which device, sign-in and nickname belongs to which.
/// </summary>
internal sealed class Accounts(Database database)
{
    /// <summary>The platform under which a device itself is linked: its guest account.</summary>
    public const string Device = "Device";

    /// <summary>Of the id of a device or sign-in.</summary>
    public const int LongestID = 256;

    // PERF: documents in memory spare the reading; beyond this many the players of the last hours are what counts.
    private const int MostInMemory = 2000;

    private readonly Dictionary<string, Account> loaded = [];

    public static bool IsSignIn(string platform) => platform is "AppleLogin" or "GoogleLogin";

    public Account? Find(string id)
    {
        if (loaded.TryGetValue(id, out Account? account)) return account;
        if (database.Read("SELECT user, letterbox, scratch, session FROM accounts WHERE id = ?1", id) is not [var row])
            return null;
        return Keep(new(id, Documents.Read(row[0], row[1], row[2]),
            row[3] is string session ? Session.Read(session, ReadBatches(id)) : null));
    }

    /// <summary>A sign-in is also found in other capitals, unless somebody has it just so.</summary>
    public Account? FindLinked(string platform, string id)
    {
        string capitals = IsSignIn(platform) ? "COLLATE NOCASE ORDER BY id <> ?2" : "";
        return database.Read(
            $"SELECT account FROM links WHERE platform = ?1 AND id = ?2 {capitals}",
            platform, LinkID(platform, id)) is [[string account], ..]
            ? Find(account)
            : null;
    }

    /// <summary>A name is also found with its syllables in parts, unless somebody has it just so.</summary>
    public Account? FindNamed(string nickname) =>
        database.Read(
            $"SELECT account FROM names WHERE name = ?1 COLLATE {Database.Composed} ORDER BY name <> ?1",
            NameKey(nickname)) is [[string account], ..]
            ? Find(account)
            : null;

    /// <summary>Puts an account into memory that is new or was changed as a whole.</summary>
    public Account Keep(Account account)
    {
        if (loaded.Count >= MostInMemory) loaded.Clear();
        return loaded[account.ID] = account;
    }

    /// <summary>Drops what is in memory, so that the account is next read as it was stored.</summary>
    public void Forget(string id) => loaded.Remove(id);

    /// <summary>Links a sign-in to the account; false when it belongs to another one.</summary>
    public bool Link(Account account, string platform, string id, List<Write> writes)
    {
        if (FindLinked(platform, id) is { } owner && owner.ID != account.ID) return false;
        writes.Add(new("DELETE FROM links WHERE platform = ?1 AND account = ?2", platform, account.ID));
        writes.Add(new("INSERT OR REPLACE INTO links VALUES (?1, ?2, ?3)", platform, LinkID(platform, id), account.ID));
        return true;
    }

    /// <summary>Gives the account a name of its own; false when another one has it.</summary>
    public bool Name(Account account, string nickname, List<Write> writes)
    {
        if (FindNamed(nickname) is { } owner && owner.ID != account.ID) return false;
        writes.Add(new("DELETE FROM names WHERE name = ?1", NameKey(account.Documents.User.String("Nickname", ""))));
        writes.Add(new("INSERT OR REPLACE INTO names VALUES (?1, ?2)", NameKey(nickname), account.ID));
        account.Documents.User["Nickname"] = nickname;
        return true;
    }

    /// <summary>A new password for one device; those of others stay good.</summary>
    public static string NewPassword(Account account, string device, List<Write> writes)
    {
        string password = Secrets.New();
        writes.Add(new(
            "INSERT OR REPLACE INTO passwords VALUES (?1, ?2, ?3)",
            account.ID, Secrets.Hash(device), Secrets.Hash(password)));
        return password;
    }

    public bool IsPassword(Account account, string password)
    {
        string hash = Secrets.Hash(password);
        return database.Read("SELECT hash FROM passwords WHERE account = ?1", account.ID).Any(row =>
            Secrets.Same((string)row[0]!, hash));
    }

    /// <summary>
    /// Whether nobody can prove any more that the account is his. Only damage to the disk does that: each account has a
    /// password from the start.
    /// </summary>
    public bool IsOrphan(Account account) => database.Read("""
        SELECT account FROM passwords WHERE account = ?1 UNION ALL SELECT account FROM links WHERE account = ?1
        """, account.ID).Count == 0;

    public void Remove(Account account, List<Write> writes)
    {
        Account removed = Keep(account.Removed());
        writes.Add(removed.Save());
        foreach (string table in (string[])["passwords", "links", "names", "ranks", "social"])
            writes.Add(new($"DELETE FROM {table} WHERE account = ?1", account.ID));
        writes.Add(new("DELETE FROM whispers WHERE a = ?1 OR b = ?1", account.ID));
    }

    private IEnumerable<(long Number, byte[] Calls)> ReadBatches(string id) =>
        database.Read("SELECT number, calls FROM batches WHERE account = ?1 ORDER BY number", id)
            .Select(row => ((long)row[0]!, (byte[])row[1]!));

    /// <summary>The id of a device opens its account, so only its hash is stored.</summary>
    private static string LinkID(string platform, string id) => platform == Device ? Secrets.Hash(id) : id;

    private static string NameKey(string nickname) => nickname.ToLowerInvariant();
}
