using System.Diagnostics.CodeAnalysis;
using Microsoft.Data.Sqlite;

namespace Brix.Host;

/// <summary>A connection whose statements are prepared once.</summary>
internal sealed class Statements(SqliteConnection connection) : IDisposable
{
    private readonly Dictionary<string, SqliteCommand> prepared = [];
    private int? lastCommit;

    public SqliteConnection Connection => connection;

    /// <summary>
    /// A number that grows with every commit, so that it tells the later one of two copies. It may overflow: only the
    /// difference counts.
    /// </summary>
    public static int LastCommit(SqliteConnection connection) =>
        (int)(long)StoreFile.Ask(connection, "PRAGMA user_version")!;

    /// <summary>All of them or none.</summary>
    public void Commit(IReadOnlyList<Write> writes)
    {
        int number = (lastCommit ??= LastCommit(connection)) + 1;
        using SqliteTransaction transaction = connection.BeginTransaction();
        foreach (Write write in writes)
        {
            SqliteCommand command = Prepare(write);
            command.Transaction = transaction;
            command.ExecuteNonQuery();
        }
        StoreFile.Run(connection, $"PRAGMA user_version = {number}");
        transaction.Commit();
        lastCommit = number;
    }

    public List<object?[]> Read(Write query)
    {
        using SqliteDataReader rows = Prepare(query).ExecuteReader();
        var result = new List<object?[]>();
        while (rows.Read())
        {
            var row = new object?[rows.FieldCount];
            for (int i = 0; i < row.Length; i++) row[i] = rows.IsDBNull(i) ? null : rows.GetValue(i);
            result.Add(row);
        }
        return result;
    }

    public void Dispose()
    {
        foreach (SqliteCommand command in prepared.Values) command.Dispose();
        connection.Dispose();
    }

    private SqliteCommand Prepare(Write write)
    {
        if (!prepared.TryGetValue(write.Sql, out SqliteCommand? command))
        {
            prepared[write.Sql] = command = connection.CreateCommand();
            command.CommandText = write.Sql;
            for (int i = 0; i < write.Values.Length; i++)
                command.Parameters.Add(new SqliteParameter { ParameterName = "?" + (i + 1) });
        }
        for (int i = 0; i < write.Values.Length; i++) command.Parameters[i].Value = write.Values[i] switch
        {
            null => DBNull.Value,
            string text => Storable(text),
            var other => other,
        };
        return command;
    }

    /// <summary>
    /// SQLite gives texts back only up to a null character.
    /// Within JSON, where they come from players, they can be written otherwise.
    /// </summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? Storable(string? text) => text?.Replace("\0", "\\u0000");
}

/// <summary>A statement with its values, which stand in it as ?1, ?2 and so on.</summary>
internal readonly record struct Write(string Sql, params object?[] Values);
