/*
 * Lets eight players write rising numbers to a real server process, kills it at a random moment
 * and looks into the database file before starting it again. A number that was answered must be on
 * the disk. Players keep their unanswered packet across the kill and deliver it again to the next
 * server.
 */
using Microsoft.Data.Sqlite;

namespace Brix.Host.Tests;

public class KillTests
{
    private const int Players = 8;

    /// <summary>Set KILLS for a longer search.</summary>
    [Fact]
    public async Task What_was_answered_is_on_the_disk_whenever_the_server_dies()
    {
        int kills = int.Parse(System.Environment.GetEnvironmentVariable("KILLS") ?? "3");
        // The fixed seed repeats the waiting times, though not the exact moment within a write.
        var random = new System.Random(3);
        using var server = new ServerProcess();
        Player[] players = [.. Enumerable.Range(0, Players).Select(_ => new Player(server))];
        for (int kill = 0; kill < kills; kill++)
        {
            Task[] playing = [.. players.Select(player => Task.Run(player.PlayUntilDeath))];
            await Task.Delay(random.Next(20, 400));
            // A busy machine may not have come to the first answer yet.
            while (players.Any(player => player.Answered <= kill) && !playing.Any(player => player.IsCompleted))
                await Task.Delay(10);
            server.Kill();
            // The players stop by themselves at the first failed request. Waiting for them keeps
            // Sent and Answered still during the check.
            await Task.WhenAll(playing);
            // Before the restart, so that the file is seen as the death left it.
            Check(server.DatabaseFile, players);
            server.Start();
        }
        Assert.All(players, player => Assert.True(player.Answered >= kills, "Nothing was written between the kills."));
    }

    private static void Check(string file, Player[] players)
    {
        using var database = new SqliteConnection($"Data Source={file};Pooling=False");
        database.Open();
        using SqliteCommand command = database.CreateCommand();
        command.CommandText = "PRAGMA integrity_check";
        Assert.Equal("ok", command.ExecuteScalar());
        foreach (Player player in players)
        {
            command.CommandText = $"SELECT user FROM accounts WHERE id = '{player.ID}'";
            var user = (DictionaryObject)Json.ToJsonObject((string)command.ExecuteScalar()!)!;
            // At most one number is open. With 41 answered and 42 sent, the file may hold 41 or
            // 42; 40 would be a lost answer.
            Assert.InRange(user.Dictionary("Temp", true).Long("n"), player.Answered, player.Sent);
        }
    }

    /// <summary>Writes one number after the other and remembers which were answered.</summary>
    private sealed class Player
    {
        private readonly Device device;
        /// <summary>
        /// The packet whose answer never came, or null. It outlives PlayUntilDeath, so the next run
        /// starts with it.
        /// </summary>
        private string? unanswered;

        public Player(ServerProcess server)
        {
            device = server.NewDevice();
            device.Login();
        }

        public string ID => device.ID;

        public long Sent { get; private set; }

        public long Answered { get; private set; }

        public void PlayUntilDeath()
        {
            try
            {
                while (true)
                {
                    // No new number before the old one is answered; otherwise Sent could run ahead
                    // by more than one.
                    if (unanswered is null)
                    {
                        device.Queue("TempRecord", $"[\"n\",{++Sent}]");
                        unanswered = device.Pack();
                    }
                    device.Merge(device.Deliver(unanswered));
                    // Reached only after the answer was merged. If the server dies earlier, the
                    // packet stays for the next run.
                    unanswered = null;
                    Answered = Sent;
                }
            }
            catch (HttpRequestException) { /* The server is dead. */ }
        }
    }
}
