using System.Numerics;
using Brix;
using Engine;

namespace Game.Tests.Screens;

/// <summary>
/// Base of the tests that play screens. In the end nothing was logged or refused, and the server agrees.
/// </summary>
public abstract class ScreenTest : IDisposable
{
    /// <param name="play">None where each test begins a game of its own.</param>
    private protected ScreenTest(GamePlay? play = null) => Play = play!;

    private protected GamePlay Play { get; set; }

    /// <summary>False for tests that part device and server on purpose.</summary>
    protected virtual bool EndsAgreed => true;

    public void Dispose()
    {
        string differences = EndsAgreed ? Play.Differences() : "";
        string[] troubles = [.. Play.Troubles.Where(trouble => !IsMeant(trouble))];
        Play.Dispose();
        GC.SuppressFinalize(this);
        Assert.True(troubles.Length == 0, string.Join("\n", troubles));
        Assert.Equal("", differences);
    }

    protected virtual bool IsMeant(string trouble) => false;

    protected static bool IsLive(string control) => SteppedGame.Live(control) is not null;

    /// <summary>What the player is told when he presses a control that is off.</summary>
    protected static string Excuse(string control)
    {
        // What has come up under a resting hand takes no press.
        Input.Feed(new(InputKind.PointerMove, Position: Vector2.Zero));
        SteppedGame.Pass(1);
        Selectable? off = null;
        SteppedGame.Until(() => (off = SteppedGame.Roots.SelectMany(root => Controls.Find(root, control))
            .FirstOrDefault(found => !found.Usable && HitTest.IsOnTop(found.Revealed().Object))) is not null, control);
        Vector2 middle = HitTest.MiddleOf(off!.Object);
        Toast.Instance!.Hide();
        SteppedGame.Drag(middle, middle, frames: 2);
        return Toast.IsShown ? TextsOf(Toast.Instance.Object).Single() : "";
    }

    /// <summary>All that can be read in a part, in order.</summary>
    protected static IEnumerable<string> TextsOf(SceneObject part) =>
        part.GetAllBelow<Label>().Select(label => label.Text.Replace('\u00A0', ' '))
            .Where(text => text.Length > 0);

    protected static T RowOf<T>(string door, string name) where T : Component =>
        Doors.ScreenOf(door)!.GetAllBelow<T>().Single(row => row.Object.Name == name);

    /// <summary>Closes the popup that tells a large reward; a small one needs none.</summary>
    protected static void CloseReward()
    {
        SteppedGame.Pass(20);
        Doors.Close("Reward");
        SteppedGame.Pass(15);
    }
}
