using Brix;
using Engine;

namespace Game.Tests.Screens.Progression;

/// <summary>
/// The tester in the game scene; nothing may be logged or refused, and the server must agree at the end.
/// </summary>
public abstract class AdventureTest() : ScreenTest(new())
{
    /// <summary>The cells that show below an object, each as its goods and its text.</summary>
    protected static Dictionary<string, string> Cells(SceneObject screen) =>
        screen.GetAllBelow<Item>().ToDictionary(cell => cell.Object.Name, cell => cell.text!.Text);

    protected static Dictionary<string, string> Cells(string door) => Cells(Doors.ScreenOf(door)!);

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
