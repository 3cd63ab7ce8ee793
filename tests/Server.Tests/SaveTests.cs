using System.IO.Compression;
using Brix.Server;

namespace Brix.Host.Tests;

/// <summary>What players have is kept: over versions, damaged disks and clocks that go wrong.</summary>
public sealed class SaveTests
{
    private const long Day = 86400, LastPlayed = 1_800_830_551;
    private const string Player = "9N2Fz84e4tExcWUJOKvStw", Password = "oF8XxvKvYEeBrx=AvexODQ";

    /// <summary>A small account as version 1.1.0 left it.</summary>
    private static byte[] FirstSave
    {
        get
        {
            using var packed =
                new GZipStream(typeof(SaveTests).Assembly.GetManifestResourceStream("first.db.gz")!,
                    CompressionMode.Decompress);
            using var save = new MemoryStream();
            packed.CopyTo(save);
            return save.ToArray();
        }
    }

    [Fact]
    public void An_account_of_the_first_version_has_all_it_had()
    {
        using var server = new TestServer(save: FirstSave);
        server.Clock.Now = DateTimeOffset.FromUnixTimeSeconds(LastPlayed + 100);
        server.Restart();
        string before = Json.Serialize(server.World.Accounts.Find(Player)!.Documents.User);
        Assert.Contains("\"Nickname\":\"달토끼야\",", before);
        Device device = server.NewDevice();
        device.Claim(Player, Password);
        device.Login();

        var changes = Corrections.Between((DictionaryObject)Json.ToJsonObject(before)!, device.UserDocument);
        Assert.Equal("""{"기록":{"접속시간":2587351},"오프라인":{"시간":100},"PauseTime":0}""", Json.Serialize(changes));
        device.Call("EnhancementLevelUp", new ListObject { "공격력", 1L });
        Assert.Equal("{}", Json.Serialize(device.Send()));
        Assert.Empty(server.Log);
    }

    /// <summary>Whatever page it is. Without a second copy all depends on the first page and the account's.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 2)]
    public void A_damaged_page_locks_nobody_out(bool hasSpare, int mostLost)
    {
        const int page = 4096;
        byte[] save = FirstSave;
        var lost = new List<int>();
        for (int damaged = 0; damaged < save.Length / page; damaged++)
        {
            string path = Directory.CreateTempSubdirectory("server").FullName, file = Path.Combine(path, "game.db");
            File.WriteAllBytes(file, save);
            if (hasSpare) Assert.Equal("달토끼야", NameIn(path, _ => Assert.Fail("It is whole.")));
            using (FileStream disk = File.OpenWrite(file))
            {
                disk.Position = damaged * page;
                disk.Write(new byte[page]);
            }
            var told = new List<string>();
            if (NameIn(path, told.Add) != "달토끼야") lost.Add(damaged);
            Assert.StartsWith(HostWords.KeptAside + file + ".", Assert.Single(told));
            Assert.Equal(new FileInfo(file).Length, new FileInfo(told[0][HostWords.KeptAside.Length..]).Length);
            NameIn(path, _ => Assert.Fail("It was mended."));
            Directory.Delete(path, recursive: true);
        }
        Assert.True(lost.Count <= mostLost, "Lost with the pages " + string.Join(", ", lost));
    }

    [Fact]
    public void A_start_with_the_clock_ahead_stops_nothing()
    {
        using var server = new TestServer();
        Device device = server.NewDevice();
        device.Login();
        device.Call("SelectCharacter", "A");
        device.Call("CheckAutorecharge");
        device.Send();
        server.Clock.Pass(400 * Day);
        server.Restart();
        device.Login();
        device.Call("CheckAutorecharge");
        device.Call("SetDayPassAdd");
        device.Call("OfflineRewards");
        device.Call("GamePause", true);
        device.Send();

        server.Clock.Pass(-400 * Day + 60);
        server.Restart();
        device.Login();
        Assert.Equal(server.Clock.Now.ToUnixTimeSeconds(), device.Now);
        Assert.InRange(device.UserDocument.Dictionary("오프라인", true).Long("시간"), 0, 60);
        server.Clock.Pass(Day);
        device.Login();
        device.Call("CheckAutorecharge");
        device.Call("SetDayPassAdd");
        Assert.Equal("{}", Json.Serialize(device.Send()));
        Assert.Equal(Day, device.UserDocument.Dictionary("오프라인", true).Long("시간"), 100.0);
    }

    private static string? NameIn(string path, Action<string> tell)
    {
        using var folder = new ServerFolder(path);
        using Database database = folder.OpenDatabase(tell);
        return database.Read("SELECT user FROM accounts WHERE id = ?1", Player) is [[string user]]
            ? ((DictionaryObject)Json.ToJsonObject(user)!).String("Nickname", "")
            : null;
    }
}
