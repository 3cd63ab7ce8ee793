using Brix;
using Engine;

namespace Game.Tests.Screens.Progression.Economy;

/// <summary>
/// A new player who has had his pocket money and spends; at the end nothing was refused, and device and server agree.
/// </summary>
public abstract class EconomyTest : ScreenTest
{
    protected EconomyTest() : base(new(Who.New)) => Play.Set("용돈/남음", 10000L);

    protected static long Has(string goods) => Player.User.Long(goods);

    protected static string Read(SceneObject part) => string.Join(" ", TextsOf(part));

    /// <summary>Presses a button of the stand-in for store or adverts.</summary>
    protected void Answer(string answer)
    {
        Play.Tap("Answers/" + answer);
        GamePlay.Pass(40);
    }
}
