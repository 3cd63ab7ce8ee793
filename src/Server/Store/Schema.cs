using Microsoft.Data.Sqlite;

namespace Brix.Host;

internal static class Schema
{
    private const string Text = """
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

    /// <summary>Whoever edits an account by hand leaves no checksum that would tell against it.</summary>
    private const string Checksums = """
        BEGIN;
        ALTER TABLE accounts ADD COLUMN sum INTEGER;
        CREATE TRIGGER accounts_edited AFTER UPDATE ON accounts WHEN NEW.sum IS OLD.sum
            BEGIN UPDATE accounts SET sum = NULL WHERE id = NEW.id; END;
        COMMIT;
        """;

    private static readonly Lazy<Dictionary<string, string[]>> all = new(() =>
    {
        using SqliteConnection empty = StoreFile.Open(":memory:");
        Apply(empty);
        return Columns(empty);
    });

    /// <summary>Makes what is missing: all in a new file, in one of an earlier version what has come since.</summary>
    public static void Apply(SqliteConnection store)
    {
        StoreFile.Run(store, Text);
        if (StoreFile.Ask(store, "SELECT 1 FROM pragma_table_info('accounts') WHERE name = 'sum'") is null)
            StoreFile.Run(store, Checksums);
    }

    /// <summary>Whether there is such a table. One of an earlier version may lack the last columns.</summary>
    public static bool Has(string table, string[] columns) =>
        all.Value.TryGetValue(table, out string[]? known) && known.AsSpan().StartsWith(columns);

    /// <summary>The columns of each table, with their types.</summary>
    public static Dictionary<string, string[]> Columns(SqliteConnection store)
    {
        using SqliteCommand command = store.CreateCommand();
        command.CommandText = """
            SELECT tables.name, columns.name || ' ' || columns.type
            FROM sqlite_schema tables, pragma_table_info(tables.name) columns
            WHERE tables.type = 'table' AND tables.name NOT LIKE 'sqlite%' ORDER BY tables.name, columns.cid
            """;
        using SqliteDataReader rows = command.ExecuteReader();
        return rows.Cast<System.Data.Common.DbDataRecord>()
            .GroupBy(row => row.GetString(0), row => row.GetString(1))
            .ToDictionary(table => table.Key, table => table.ToArray());
    }
}
