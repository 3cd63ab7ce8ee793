using Brix;
using Engine;

namespace Game.Tests.Screens.Economy;

/// <summary>A new player who spends; at the end nothing was refused, and device and server agree.</summary>
public abstract class EconomyTest : IDisposable
{
    private protected GamePlay Play { get; } = new(Who.New);

    public void Dispose()
    {
        string differences = Play.Differences();
        string[] troubles = [.. Play.Troubles];
        Play.Dispose();
        GC.SuppressFinalize(this);
        Assert.Empty(troubles);
        Assert.Equal("", differences);
    }

    protected static long Has(string goods) => Player.User.Long(goods);

    protected static string Read(SceneObject part) =>
        string.Join(" ", part.GetAllBelow<Label>().Select(label => label.Text).Where(text => text.Length > 0));

    /// <summary>Presses a button of the stand-in for store or adverts.</summary>
    protected void Answer(string answer)
    {
        Play.Tap("Answers/" + answer);
        GamePlay.Pass(40);
    }

    protected void CloseReward()
    {
        GamePlay.Until(() => Doors.IsOpen("Reward"), "the reward");
        Doors.Close("Reward");
        GamePlay.Pass(15);
    }
}
