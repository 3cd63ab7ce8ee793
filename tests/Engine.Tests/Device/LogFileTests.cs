/*
 * Checks what LogFile writes to log.txt in the player's folder: a heading, then what Log says
 * while it is open. The tests cover what is left out, how much is kept, and what happens when the
 * file can't be had. Since Log also collects its lines for the test, TakeLog empties that
 * collection.
 */
namespace Engine.Tests.Device;

public class LogFileTests : SceneTest
{
    private readonly string folder;

    public LogFileTests() => PlayerFolder.Root = folder = NewFolder();

    [Fact]
    public void ItHoldsWhatTheLogSaysWithoutSecretsAndTheRunBeforeStaysBesideIt()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        using (var log = new LogFile(TimeProvider.System))
        {
            Log.Info($"\"Buy\" was refused: {home}/game");
            Log.Info($"key 0123456789abcdef0123456789abcdef, id {Guid.NewGuid()}, locked:bG9ja2Vk");
            Log.Info(new string('x', 100_000));
        }
        Log.Info("nobody listens any more");
        TakeLog();
        string[] lines = File.ReadAllLines(Path.Combine(folder, "log.txt"));
        Assert.StartsWith("Lantern Parade", lines[0]);
        Assert.EndsWith(" Info: \"Buy\" was refused: ~/game", lines[1]);
        Assert.EndsWith(" Info: key (left out), id (left out), (left out)", lines[2]);
        Assert.InRange(lines[3].Length, 1000, 10_000);
        // The heading and three messages; the one logged after Dispose is missing.
        Assert.Equal(4, lines.Length);

        new LogFile(TimeProvider.System).Dispose();
        Assert.Equal(lines, File.ReadAllLines(Path.Combine(folder, "log-before.txt")));
        // The new file has only its heading, as the former lines have moved to log-before.txt.
        Assert.Single(File.ReadAllLines(Path.Combine(folder, "log.txt")));
    }

    [Fact]
    public void AFaultThatGoesOnAllDayDoesNotFillTheDisk()
    {
        using var log = new LogFile(TimeProvider.System);
        // That is 20 million characters, twice what the file may hold at most.
        for (int i = 0; i < 5000; i++) Log.Info(new string('x', 4000));
        TakeLog();
        Assert.InRange(new FileInfo(log.Path!).Length, 1_000_000, 10_000_000);
    }

    [Fact]
    public void AGameThatCannotWriteItGoesOn()
    {
        using var first = new LogFile(TimeProvider.System);
        using (var second = new LogFile(TimeProvider.System)) Assert.Null(second.Path);
        Log.Info("heard");
        // A file now stands where the folder should be.
        PlayerFolder.Root = first.Path!;
        using (var third = new LogFile(TimeProvider.System)) Assert.Null(third.Path);
        Assert.Equal(["There", "heard", "There"], TakeLog().Select(text => text.Split(' ')[0]));
        Assert.EndsWith("heard", File.ReadAllLines(first.Path!)[2]);
    }
}
