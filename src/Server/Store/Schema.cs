namespace Brix.Host;

internal static class Schema
{
    public const string Text = """
        -- What was settled once for all: keys made at the first start, the language of the neighbours' names.
        CREATE TABLE IF NOT EXISTS keys (name TEXT PRIMARY KEY, value TEXT);
        -- The player's documents as JSON, and the session that may change them.
        -- A removed account keeps only its session.
        CREATE TABLE IF NOT EXISTS accounts
            (id TEXT PRIMARY KEY, user TEXT, letterbox TEXT, scratch TEXT, session TEXT);
        -- One password for each device, stored as its hash.
        CREATE TABLE IF NOT EXISTS passwords
            (account TEXT, device TEXT, hash TEXT, PRIMARY KEY (account, device)) WITHOUT ROWID;
        -- Which account belongs to a device or to a social sign-in.
        CREATE TABLE IF NOT EXISTS links
            (platform TEXT, id TEXT, account TEXT, PRIMARY KEY (platform, id)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS links_of_account ON links (account);
        CREATE TABLE IF NOT EXISTS names (name TEXT PRIMARY KEY, account TEXT) WITHOUT ROWID;
        -- The calls of each batch that was run in the present session, 16 bytes for one.
        CREATE TABLE IF NOT EXISTS batches
            (account TEXT, number INTEGER, calls BLOB, PRIMARY KEY (account, number)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS archive
            (kind TEXT, id TEXT, text TEXT, until INTEGER, PRIMARY KEY (kind, id)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS ranks
            (board INTEGER, account TEXT, score INTEGER, info TEXT, PRIMARY KEY (board, account)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS lines (channel TEXT, id INTEGER, text TEXT, PRIMARY KEY (channel, id)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS whispers
            (a TEXT, b TEXT, id INTEGER, text TEXT, PRIMARY KEY (a, b, id)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS social (account TEXT PRIMARY KEY, lists TEXT);
        CREATE TABLE IF NOT EXISTS reports (id INTEGER PRIMARY KEY, time INTEGER, text TEXT);
        """;

    /// <summary>What is stored has no null characters, but damaged pages do.</summary>
    public static string IsWholeAccount { get; } = string.Join(" AND ",
        ((string[])["user", "letterbox", "scratch", "session"]).Select(text =>
            $"INSTR(CAST(COALESCE({text}, '') AS BLOB), x'00') = 0"));
}
