using Brix;
using Engine;

namespace Game.Tests.Screens.Missions;

/// <summary>
/// A new player who claims rewards. No press of his may be refused, and the server must agree in the end.
/// </summary>
public abstract class ClaimTest : IDisposable
{
    protected const long Day = 86400;

    private protected GamePlay Play { get; } = new(Who.New);

    protected static long Jewels => Player.User.Long("보석");

    public void Dispose()
    {
        string[] troubles = [.. Play.Troubles, Play.Differences()];
        Play.Dispose();
        GC.SuppressFinalize(this);
        Assert.Equal([""], troubles);
    }

    protected static bool IsLive(string control) => SteppedGame.Live(control) is not null;

    protected static string Read(Component part) =>
        string.Join(" ", part.Object.GetAllBelow<Label>().Select(label => label.Text).Where(text => text != ""));

    /// <summary>The names of a list's rows from the top.</summary>
    protected static string[] Order<T>(string door) where T : Component =>
        [.. Doors.ScreenOf(door)!.GetAllBelow<T>().Select(row => row.Object.Name)];

    protected static T Row<T>(string door, string name) where T : Component =>
        Doors.ScreenOf(door)!.GetAllBelow<T>().Single(row => row.Object.Name == name);

    protected static void CloseGains()
    {
        SteppedGame.Until(() => Doors.IsOpen("Reward"), "the gains", frames: 300);
        Doors.Close("Reward");
        SteppedGame.Pass(12);
    }

    /// <summary>Taps, and closes the popup that must tell the gains; gives by how much the goods have grown.</summary>
    protected long Claim(string control, string goods = "보석", bool advert = false)
    {
        long before = Player.User.Long(goods);
        Play.Tap(control);
        if (advert) WatchAdvert();
        CloseGains();
        return Player.User.Long(goods) - before;
    }

    protected void WatchAdvert()
    {
        for (int i = 0; i < 24; i++) SceneLoop.Current.Advance(SceneLoop.LongestFrame);
        Play.Tap("닫기");
    }

    protected void RemoveAdverts() => Play.Set("기록/마스크", 2u);
}
