using Microsoft.Data.Sqlite;

namespace Brix.Host;

/// <summary>What is done with a whole SQLite file, and with those that SQLite keeps beside it.</summary>
internal static class StoreFile
{
    /// <summary>How long to wait for somebody who copies or inspects the file.</summary>
    private const int BusySeconds = 2;

    private const int Misnamed = 1, Corrupt = 11, NoDatabase = 26;

    /// <summary>Of the many faults of a disk, those by which the file's own pages can't be read.</summary>
    private const int Unreadable = 266, CutOff = 522, BrokenFolder = 8458;

    /// <summary>What follows the file's name in that of its log.</summary>
    public const string Log = "-wal";

    private const string Journal = "-journal";

    private static readonly string[] beside = [Log, "-shm", Journal];

    /// <summary>
    /// Whether the file itself is at fault, and not its folder or somebody who uses it. One that was cut off or lies on
    /// a bad sector can't be read to its end; a damaged schema has other names for tables and columns.
    /// </summary>
    public static bool IsDamaged(SqliteException fault) =>
        fault.SqliteErrorCode is Misnamed or Corrupt or NoDatabase
        || fault.SqliteExtendedErrorCode is Unreadable or CutOff or BrokenFolder;

    public static SqliteConnection Open(string file, SqliteOpenMode mode = SqliteOpenMode.ReadWriteCreate)
    {
        var connection = new SqliteConnection(
            new SqliteConnectionStringBuilder
            {
                DataSource = file,
                Mode = mode,
                Pooling = false,
                DefaultTimeout = BusySeconds,
            }.ToString());
        connection.Open();
        return connection;
    }

    /// <summary>
    /// Takes back what was cut off while a store was being made. Only then has it a journal, without which it can't be
    /// read.
    /// </summary>
    public static void TakeBackUnfinished(string file)
    {
        if (!File.Exists(file + Journal)) return;
        try
        {
            using SqliteConnection store = Open(file);
            Run(store, "PRAGMA user_version");
        }
        catch (SqliteException fault) when (IsDamaged(fault)) { /* Whoever reads it will see. */ }
        File.Delete(file + Journal);
    }

    public static void Run(SqliteConnection connection, string sql) => Ask(connection, sql);

    public static object? Ask(SqliteConnection connection, string sql)
    {
        using SqliteCommand command = connection.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    /// <summary>Gives the file another name, whole or not. That takes no place on a full disk.</summary>
    public static void Move(string file, string to)
    {
        foreach (string end in (string[])["", Log])
            if (File.Exists(file + end)) File.Move(file + end, to + end, overwrite: true);
        Delete(file);
    }

    public static void Delete(string file)
    {
        File.Delete(file);
        foreach (string end in beside) File.Delete(file + end);
    }

    /// <summary>What can't be deleted now is left.</summary>
    public static void TryDelete(string file)
    {
        try { Delete(file); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
    }
}
