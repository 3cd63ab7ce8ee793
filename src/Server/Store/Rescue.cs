using Microsoft.Data.Sqlite;

namespace Brix.Host;

/// <summary>Makes a new file of the rows that others still hold, some of whose pages are damaged.</summary>
internal static class Rescue
{
    /// <param name="sources">What an earlier one holds is not taken from a later one.</param>
    public static void Into(string file, params ReadOnlySpan<string> sources)
    {
        StoreFile.Delete(file);
        using var statements = new Statements(StoreFile.Open(file));
        SqliteConnection target = statements.Connection;
        StoreFile.Run(target, Schema.Text);
        List<object?[]> tables = statements.Read(new("""
            SELECT name, IIF(sql LIKE '%WITHOUT ROWID', '1', 'rowid') FROM sqlite_schema WHERE type = 'table'
            """));
        foreach (string source in sources)
            if (File.Exists(source)) Copy(source, target, tables);
    }

    private static void Copy(string source, SqliteConnection target, List<object?[]> tables)
    {
        try
        {
            using SqliteConnection damaged = StoreFile.Open(source);
            foreach (object?[] table in tables) CopyRows(damaged, target, (string)table[0]!, (string)table[1]!);
        }
        catch (SqliteException) { /* Its first page is damaged: nothing in it can be found. */ }
    }

    /// <summary>A damaged page ends the reading, so the rows behind it are read from the other end.</summary>
    private static void CopyRows(SqliteConnection source, SqliteConnection target, string table, string key)
    {
        string whole = table == "accounts" ? Schema.IsWholeAccount : "TRUE";
        foreach (string order in (string[])["ASC", "DESC"])
        {
            using SqliteTransaction copying = target.BeginTransaction();
            bool ended = false;
            try
            {
                CopyResult(source, target, table, $"SELECT * FROM {table} WHERE {whole} ORDER BY {key} {order}");
                ended = true;
            }
            catch (SqliteException fault) when (StoreFile.IsDamaged(fault)) { /* What came before it counts. */ }
            copying.Commit();
            if (ended) return;
        }
    }

    private static void CopyResult(SqliteConnection source, SqliteConnection target, string table, string query)
    {
        using SqliteCommand read = source.CreateCommand(), write = target.CreateCommand();
        read.CommandText = query;
        using SqliteDataReader rows = read.ExecuteReader();
        string[] values = [.. Enumerable.Range(1, rows.FieldCount).Select(i => "?" + i)];
        write.CommandText = $"INSERT OR IGNORE INTO {table} VALUES ({string.Join(", ", values)})";
        foreach (string value in values) write.Parameters.Add(new SqliteParameter { ParameterName = value });
        while (rows.Read())
        {
            for (int i = 0; i < values.Length; i++) write.Parameters[i].Value = rows.GetValue(i);
            write.ExecuteNonQuery();
        }
    }
}
