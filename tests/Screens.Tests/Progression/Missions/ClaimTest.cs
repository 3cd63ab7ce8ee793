using Brix;
using Engine;

namespace Game.Tests.Screens.Progression.Missions;

/// <summary>
/// A new player who claims rewards. No press of his may be refused, and the server must agree in the end.
/// </summary>
public abstract class ClaimTest(bool inKorea = false) : ScreenTest(new(Who.New, inKorea: inKorea))
{
    protected const long Day = 86400;

    protected static long Jewels => Player.User.Long("보석");

    protected static string Read(Component part) => string.Join(" ", TextsOf(part.Object));

    /// <summary>The names of a list's rows from the top.</summary>
    protected static string[] Order<T>(string door) where T : Component =>
        [.. Doors.ScreenOf(door)!.GetAllBelow<T>().Select(row => row.Object.Name)];

    /// <summary>Taps, and closes the popup that must tell the gains; gives by how much the goods have grown.</summary>
    protected long Claim(string control, string goods = "보석")
    {
        long before = Player.User.Long(goods);
        Play.Tap(control);
        CloseReward();
        return Player.User.Long(goods) - before;
    }

    protected void RemoveAdverts() => Play.Set("기록/마스크", 2u);
}
