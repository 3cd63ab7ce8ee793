using Brix;
using Brix.Host;
using Microsoft.Data.Sqlite;

namespace Game.Tests.Siege;

/// <summary>The accounts as a server has left them on the disk, and the player who will come back to them.</summary>
internal sealed class ClosedFolder
{
    public const string Store = "game.db", Spare = "spare.db";

    private readonly string password, machine;

    /// <param name="batches">How much is played before.</param>
    /// <param name="isKilled">Whether the server has no time to close its files.</param>
    public ClosedFolder(int batches, bool isKilled)
    {
        string folder = Directory.CreateTempSubdirectory("damage").FullName;
        using var server = ServerProcess.OfGame(folder);
        Device[] players = [server.NewDevice(), server.NewDevice(), server.NewDevice()];
        foreach (Device player in players) player.Login();
        (ID, password, machine) = (players[0].ID, players[0].Password, players[0].Machine);
        server.End();
        Enrich(folder, players[0]);
        server.Start();
        foreach (Device player in players) player.Login();
        for (int batch = 0; batch < batches; batch++)
        {
            Device player = players[batch % players.Length];
            player.Call("TempRecord", new ListObject { "몬스터처치", (long)batch });
            player.Send();
        }
        // The second copy follows a moment later.
        Thread.Sleep(200);
        if (isKilled) server.Kill();
        else server.End();
        Files = Directory.GetFiles(folder).Where(file => Path.GetFileName(file) is not "lock" && !file.EndsWith("-shm"))
            .ToDictionary(file => Path.GetFileName(file)!, File.ReadAllBytes);
        Accounts = Read(folder, Store);
    }

    public IReadOnlyDictionary<string, byte[]> Files { get; }

    /// <summary>The documents of each account, as texts.</summary>
    public IReadOnlyDictionary<string, (string User, string Letterbox)> Accounts { get; }

    /// <summary>The account of the one who comes back.</summary>
    public string ID { get; }

    /// <summary>The accounts that a plain look finds with all their columns in one copy.</summary>
    public static Dictionary<string, (string User, string Letterbox)> Read(string folder, string copy)
    {
        var found = new Dictionary<string, (string, string)>();
        if (new FileInfo(Path.Combine(folder, copy)) is not { Exists: true, Length: > 0 }) return found;
        using var connection = new SqliteConnection($"Data Source={Path.Combine(folder, copy)};Pooling=False");
        foreach (string order in (string[])["rowid", "rowid DESC", "id", "id DESC"])
        {
            try
            {
                connection.Open();
                using SqliteCommand command = connection.CreateCommand();
                command.CommandText = $"SELECT * FROM accounts ORDER BY {order}";
                using SqliteDataReader rows = command.ExecuteReader();
                while (rows.Read()) found[rows.GetString(0)] = (rows.GetString(1), rows.GetString(2));
            }
            catch (Exception fault) when (fault is SqliteException or InvalidOperationException or InvalidCastException)
            {
                // What came before counts.
            }
        }
        return found;
    }

    public void CopyTo(string folder)
    {
        foreach ((string name, byte[] bytes) in Files) File.WriteAllBytes(Path.Combine(folder, name), bytes);
    }

    public Device Return(ServerProcess server)
    {
        Device player = server.NewDevice(machine);
        player.Claim(ID, password);
        player.Login();
        return player;
    }

    /// <summary>A player who has come far has a long document.</summary>
    private static void Enrich(string folder, Device player)
    {
        using var server = new ServerFolder(folder);
        using Database database = server.OpenDatabase(_ => { });
        DictionaryObject user = GameContent.Load(Path.Combine(AppContext.BaseDirectory, "content")).NewTester();
        user["ID"] = player.ID;
        user["Nickname"] = player.UserDocument["Nickname"];
        database.Save([new Brix.Host.Account(player.ID, new(user, player.LetterboxDocument, []), null).Save()]).Wait();
    }
}
