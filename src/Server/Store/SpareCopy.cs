using Microsoft.Data.Sqlite;

namespace Brix.Host;

/// <summary>
/// The same accounts in a second file, for the day on which a page of the first can't be read. It follows each commit a
/// moment later, and nobody waits for it.
/// </summary>
internal sealed class SpareCopy : IDisposable
{
    private readonly Statements statements;

    /// <summary>Begins anew with what the store holds, which has just been found whole.</summary>
    public SpareCopy(string file, SqliteConnection store)
    {
        StoreFile.Delete(file);
        SqliteConnection copy = StoreFile.Open(file);
        statements = new(copy);
        try
        {
            store.BackupDatabase(copy);
            StoreFile.Run(copy, "PRAGMA journal_mode = WAL");
            // A commit that a power cut takes from here is still in the first file.
            StoreFile.Run(copy, "PRAGMA synchronous = NORMAL");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public void Follow(IReadOnlyList<Write> writes) => statements.Commit(writes);

    public void Dispose() => statements.Dispose();
}
