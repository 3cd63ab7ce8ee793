/*
 * Drives the gallery without a player: it shows each shelf entry for three steps and collects what
 * was logged or left undrawn, opens a game screen as a new player, and checks the wording of
 * errors for wrong options. Reset clears static state that the tests share, so a test that shows
 * something calls it before and after.
 */
using Brix;
using Engine;
using Engine.Backend;

namespace Gallery.Tests;

public class ShelfTests
{
    [Fact]
    public void EveryEntryShowsSomethingWithoutAFault()
    {
        List<string> faults = [];
        foreach (IEntry entry in Shelf.Read().Values)
        {
            Reset();
            Log.Written += line => faults.Add($"{entry.Name}: {line}");
            Screen.Resize(entry.Size.Width, entry.Size.Height);
            Stage.Show(entry);
            for (int i = 0; i < 3; i++) SceneLoop.Current.Advance(.1f);
            if (((Recording)Graphics.Device).Batches.Count == 0) faults.Add($"{entry.Name}: nothing to be seen");
        }
        Reset();
        // Faults are gathered and judged only here, so that one failing entry doesn't keep those
        // after it from being named.
        Assert.Empty(faults);
    }

    [Fact]
    public void ANewPlayersScreenIsNotHiddenByHisOpening()
    {
        Reset();
        Screen.Resize(540, 960);
        using (var screen = new GameScreen("Mailbox"))
        {
            screen.Show(Options.Read(["--player", "new"]));
            SceneLoop.Current.Advance(.1f);
            Assert.Equal((true, false), (Doors.IsOpen("Mailbox"), HideCanvas.Instance!.Hidden));
            // Sets are compared, so order doesn't count: each screen name but the main one must
            // have a door, and no other door may be there.
            Assert.Equal(GameScreen.Names.Except([GameScreen.Main]).ToHashSet(),
                Doors.All.Select(door => door.Name).ToHashSet());
        }
        Reset();
    }

    [Theory]
    [InlineData("--size 1920", "--size \"1920\" is no size: write it as 1080x1920.")]
    [InlineData("--at soon", "--at \"soon\" is no number above 0.")]
    [InlineData("--wide",
        "\"--wide\" is no option: there are --size, --at, --tap, --scale, --language, --player and --field.")]
    public void AWrongOptionIsNamed(string words, string fault) =>
        Assert.Equal(fault, Assert.Throws<FormatException>(() => Options.Read(words.Split(' '))).Message);

    // Without the battle's share, only the first page of a fight would have a running clock.
    private static void Reset()
    {
        FrameworkState.Reset();
        SessionState.Reset();
        Data.Root.Clear();
    }
}
