using Microsoft.Data.Sqlite;

namespace Brix.Host;

/// <summary>
/// The server's SQLite file. One thread writes and commits all that waits together; what is saved in one call is either
/// whole on the disk or not at all. What could not be written is kept and goes first the next time, so the file always
/// follows the memory in order.
/// </summary>
internal sealed class Database : IDisposable
{
    /// <summary>How long to wait for somebody who copies or inspects the file.</summary>
    private const int BusySeconds = 2;

    private readonly SqliteConnection reader, writer;
    private readonly Dictionary<string, SqliteCommand> readCommands = [], writeCommands = [];
    private readonly WorkQueue<Order> waiting = new();
    private readonly List<Write> unwritten = [];
    private readonly Thread thread;
    private int unsaved;

    /// <summary>Throws when the file is damaged; see <see cref="IsDamaged"/>.</summary>
    public Database(string file)
    {
        writer = Open(file);
        try
        {
            Run(writer, "PRAGMA journal_mode = WAL");
            Run(writer, "PRAGMA synchronous = FULL");
            Run(writer, Schema.Text);
            Run(writer, Schema.ReadAccounts);
            reader = Open(file);
        }
        catch
        {
            writer.Dispose();
            throw;
        }
        thread = new(WriteAll) { Name = "Database", IsBackground = true };
        thread.Start();
    }

    /// <summary>Whether the file itself is at fault, and not its folder or somebody who uses it.</summary>
    public static bool IsDamaged(SqliteException fault) => fault.SqliteErrorCode is 11 or 26;

    /// <summary>The task ends when all of it is on the disk, and fails with the reason when that can't be.</summary>
    public Task Save(IReadOnlyList<Write> writes)
    {
        var order = new Order(writes, new(TaskCreationOptions.RunContinuationsAsynchronously));
        Interlocked.Increment(ref unsaved);
        waiting.Add(order);
        return order.Done.Task;
    }

    /// <summary>The rows of a query, which sees everything saved before. For one thread only.</summary>
    public List<object?[]> Read(string sql, params object?[] values)
    {
        if (Volatile.Read(ref unsaved) > 0) Save([]).GetAwaiter().GetResult();
        using SqliteDataReader rows = Prepare(readCommands, reader, new(sql, values)).ExecuteReader();
        var result = new List<object?[]>();
        while (rows.Read())
        {
            var row = new object?[rows.FieldCount];
            for (int i = 0; i < row.Length; i++) row[i] = rows.IsDBNull(i) ? null : rows.GetValue(i);
            result.Add(row);
        }
        return result;
    }

    /// <summary>Writes what still waits and closes the file.</summary>
    public void Dispose()
    {
        waiting.Close();
        thread.Join();
        foreach (SqliteCommand command in readCommands.Values.Concat(writeCommands.Values)) command.Dispose();
        reader.Dispose();
        writer.Dispose();
    }

    private void WriteAll()
    {
        var group = new List<Order>();
        while (waiting.Take(ref group))
        {
            foreach (Order order in group) unwritten.AddRange(order.Writes);
            Exception? failure = Commit();
            Interlocked.Add(ref unsaved, -group.Count);
            foreach (Order order in group)
            {
                if (failure is null) order.Done.SetResult();
                else order.Done.SetException(failure);
            }
        }
    }

    private SqliteException? Commit()
    {
        if (unwritten.Count == 0) return null;
        try
        {
            using SqliteTransaction transaction = writer.BeginTransaction();
            foreach (Write write in unwritten)
            {
                SqliteCommand command = Prepare(writeCommands, writer, write);
                command.Transaction = transaction;
                command.ExecuteNonQuery();
            }
            transaction.Commit();
            unwritten.Clear();
            return null;
        }
        catch (SqliteException e)
        {
            return e;
        }
    }

    private static SqliteCommand Prepare(
        Dictionary<string, SqliteCommand> commands, SqliteConnection connection, Write write)
    {
        if (!commands.TryGetValue(write.Sql, out SqliteCommand? command))
        {
            commands[write.Sql] = command = connection.CreateCommand();
            command.CommandText = write.Sql;
            for (int i = 0; i < write.Values.Length; i++)
                command.Parameters.Add(new SqliteParameter { ParameterName = "?" + (i + 1) });
        }
        for (int i = 0; i < write.Values.Length; i++) command.Parameters[i].Value = Storable(write.Values[i]);
        return command;
    }

    /// <summary>
    /// SQLite gives texts back only up to a null character.
    /// Within JSON, where they come from players, they can be written otherwise.
    /// </summary>
    private static object Storable(object? value) =>
        value is string text && text.Contains('\0') ? text.Replace("\0", "\\u0000") : value ?? DBNull.Value;

    private static SqliteConnection Open(string file)
    {
        var connection = new SqliteConnection(
            new SqliteConnectionStringBuilder
            {
                DataSource = file,
                Pooling = false,
                DefaultTimeout = BusySeconds,
            }.ToString());
        connection.Open();
        return connection;
    }

    private static void Run(SqliteConnection connection, string sql)
    {
        using SqliteCommand command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    private readonly record struct Order(IReadOnlyList<Write> Writes, TaskCompletionSource Done);
}

/// <summary>A statement with its values, which stand in it as ?1, ?2 and so on.</summary>
internal readonly record struct Write(string Sql, params object?[] Values);
