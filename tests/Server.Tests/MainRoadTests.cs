/*
 * Follows one player from his first connection through a restart to the days after, with the
 * server's clock moved by hand. What he did must be found again by a new Device on the same
 * machine, and the time away must add up until it is paid.
 */
namespace Brix.Host.Tests;

/// <summary>From the first connection to playing on the next day.</summary>
public class MainRoadTests
{
    [Fact]
    public void A_new_player_plays_leaves_and_finds_everything_again()
    {
        using var server = new TestServer();
        Device device = server.NewDevice();
        DictionaryObject connect = device.Connect();
        // The default "?" tells a missing entry from the empty one that a newcomer gets.
        Assert.Equal("", connect.String("접속서버", "?"));
        Assert.Equal(3, connect.List("Notifies", true).Count);
        Assert.Equal("""{"A":{}}""", Json.Serialize(device.ServerList()));

        device.Login();
        Assert.StartsWith("Guest", device.UserDocument.String("Nickname", ""));
        device.Call("SelectCharacter", "A");
        device.Call("LetterboxOpen", new ListObject { "환영" });
        // Dates the following calls three seconds after the login, while the server's clock stands
        // still.
        device.Now += 3;
        device.Call("StartBattle", "00000000");
        // Nothing to correct: the server has worked out the same as the device.
        Assert.Equal("{}", Json.Serialize(device.Send()));
        Assert.Equal(500, device.UserDocument.Long("보석"));
        Assert.Equal("달토끼야", device.Ask("Nickname", "달토끼야").Dictionary("User", true).String("Nickname", ""));

        server.Clock.Pass(3600);
        server.Restart();
        Device next = server.NewDevice(device.Machine);
        Assert.Equal("Q5.A", next.Connect().String("접속서버", ""));
        Assert.Equal("""{"A":{"Nickname":"달토끼야","LV":1}}""", Json.Serialize(next.ServerList()));
        next.Login();
        Assert.Equal(device.ID, next.ID);
        Assert.Equal(500, next.UserDocument.Long("보석"));
        // The time away counts from the last call, which was dated three seconds into the hour.
        Assert.Equal(3600 - 3, next.UserDocument.Dictionary("오프라인", true).Long("시간"));

        server.Clock.Pass(10);
        next.Login();
        // Unpaid time isn't replaced by the next login but grows, here by ten seconds.
        Assert.Equal(3600 - 3 + 10, next.UserDocument.Dictionary("오프라인", true).Long("시간"));

        // A night more is longer than what is paid at once: so the hour is paid first.
        Assert.Equal(0, next.UserDocument.Long("골드"));
        server.Clock.Pass(8 * 3600);
        next.Login();
        // Only the night is left, because the 3607 seconds from before have been turned into gold.
        Assert.Equal(8 * 3600, next.UserDocument.Dictionary("오프라인", true).Long("시간"));
        long paid = next.UserDocument.Long("골드");
        Assert.True(paid > 0);

        // But not for a restart that takes some seconds.
        server.Clock.Pass(20);
        next.Login();
        // The short absence is added to the night, and the gold stays as it was.
        Assert.Equal(8 * 3600 + 20, next.UserDocument.Dictionary("오프라인", true).Long("시간"));
        Assert.Equal(paid, next.UserDocument.Long("골드"));
        Assert.Empty(server.Log);
    }
}
