using Brix;
using Engine;

namespace Game.Tests.Screens;

/// <summary>The tester in the game scene; nothing may be logged or refused, and the server must agree at the end.</summary>
public abstract class AdventureTest() : ScreenTest(new())
{
    /// <summary>The cells that show below an object, each as its goods and its text.</summary>
    protected static Dictionary<string, string> Cells(SceneObject screen) =>
        screen.GetAllBelow<Item>().ToDictionary(cell => cell.Object.Name, cell => cell.text!.Text);

    protected static Dictionary<string, string> Cells(string door) => Cells(Doors.ScreenOf(door)!);

    protected void WatchAdvert(string button)
    {
        Play.Tap(button);
        SteppedGame.Pass(2);
        Play.Skip(5);
        SteppedGame.Pass(270);
        Play.Tap("닫기");
        SteppedGame.Pass(20);
    }

    /// <summary>Closes the reward popup, and gives what it listed.</summary>
    protected Dictionary<string, string> TakeReward()
    {
        SteppedGame.Until(() => IsLive("Reward/Confirm"), "the reward");
        Dictionary<string, string> listed = Cells(nameof(Reward));
        Play.Tap("Reward/Confirm");
        SteppedGame.Pass(20);
        return listed;
    }
}
