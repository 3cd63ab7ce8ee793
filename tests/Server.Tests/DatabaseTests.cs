/*
 * Checks with a real file that a failed save isn't lost but goes out ahead of the next one.
 */
using Microsoft.Data.Sqlite;

namespace Brix.Host.Tests;

public class DatabaseTests
{
    [Fact]
    public async Task What_could_not_be_written_is_reported_and_written_first_the_next_time()
    {
        string folder = Directory.CreateTempSubdirectory("server").FullName, file = Path.Combine(folder, "game.db");
        using (var database = new Database(file))
        using (var other = new SqliteConnection($"Data Source={file};Pooling=False"))
        {
            other.Open();
            // The open transaction holds the write lock, so the save fails with both names
            // unwritten.
            using (other.BeginTransaction())
                await Assert.ThrowsAsync<SqliteException>(() => database.Save([Name("a", "1"), Name("b", "1")]));
            await database.Save([Name("a", "2")]);
            // The order shows here: had the old writes come after the new one, a would be back at
            // 1.
            Assert.Equal(["a 2", "b 1"],
                database.Read("SELECT name, account FROM names ORDER BY name").Select(row => $"{row[0]} {row[1]}"));
        }
        Directory.Delete(folder, recursive: true);
    }

    private static Write Name(string name, string account) =>
        new("INSERT OR REPLACE INTO names VALUES (?1, ?2)", name, account);
}
