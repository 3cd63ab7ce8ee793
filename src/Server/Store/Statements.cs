using Microsoft.Data.Sqlite;

namespace Brix.Host;

/// <summary>A connection whose statements are prepared once.</summary>
internal sealed class Statements(SqliteConnection connection) : IDisposable
{
    private readonly Dictionary<string, SqliteCommand> prepared = [];

    public SqliteConnection Connection => connection;

    /// <summary>All of them or none.</summary>
    public void Commit(IReadOnlyList<Write> writes)
    {
        using SqliteTransaction transaction = connection.BeginTransaction();
        foreach (Write write in writes)
        {
            SqliteCommand command = Prepare(write);
            command.Transaction = transaction;
            command.ExecuteNonQuery();
        }
        transaction.Commit();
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
        for (int i = 0; i < write.Values.Length; i++) command.Parameters[i].Value = Storable(write.Values[i]);
        return command;
    }

    /// <summary>
    /// SQLite gives texts back only up to a null character.
    /// Within JSON, where they come from players, they can be written otherwise.
    /// </summary>
    private static object Storable(object? value) =>
        value is string text && text.Contains('\0') ? text.Replace("\0", "\\u0000") : value ?? DBNull.Value;
}

/// <summary>A statement with its values, which stand in it as ?1, ?2 and so on.</summary>
internal readonly record struct Write(string Sql, params object?[] Values);
