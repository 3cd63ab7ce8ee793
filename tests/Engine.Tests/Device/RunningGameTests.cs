/*
 * Checks that one game runs for each player's folder: RunningGame.Begin gives a game to the first
 * start and null to a later one, after the running game's Answer callback has been called. Begin
 * blocks while it waits for that answer, so the tests start it on another thread and run frames in
 * Finish meanwhile.
 */
namespace Engine.Tests.Device;

public sealed class RunningGameTests : SceneTest
{
    [Fact]
    public async Task ASecondStartShowsTheGameOfItsOwnFolderAndBeginsOneWhereThereIsNone()
    {
        string home = Directory.CreateTempSubdirectory("players").FullName, own = Path.Combine(home, "own");
        PlayerFolder.Root = own;
        int shown = 0;
        using (RunningGame game = RunningGame.Begin()!)
        {
            // Both were started at once, and the first has no window yet.
            Task<RunningGame?> second = Task.Run(RunningGame.Begin);
            await Task.Delay(200);
            Assert.False(second.IsCompleted);
            game.Answer(() => shown++);
            Assert.Null(await Finish(second));
            Assert.Null(await Finish(Task.Run(RunningGame.Begin)));
            Assert.Equal(2, shown);

            PlayerFolder.Root = Path.Combine(home, "another");
            // Another folder has no game yet, so this start gets one although the first still
            // runs.
            RunningGame.Begin()!.Dispose();
            PlayerFolder.Root = own;
        }
        RunningGame.Begin()!.Dispose();
        Assert.Equal(2, shown);
        Directory.Delete(home, recursive: true);
    }

    [Fact]
    public async Task AGameBesideOneThatHangsIsFoundOnceThatHasEnded()
    {
        PlayerFolder.Root = Directory.CreateTempSubdirectory("players").FullName;
        RunningGame hanging = RunningGame.Begin()!;
        // The first never calls Answer, so this start stops waiting and becomes a game as well.
        using (RunningGame game = RunningGame.Begin()!)
        {
            int shown = 0;
            game.Answer(() => shown++);
            hanging.Dispose();
            // Leaves the remaining game time to take the place of the one that ended.
            await Task.Delay(3000);
            Assert.Null(await Finish(Task.Run(RunningGame.Begin)));
            Assert.Equal(1, shown);
        }
        Directory.Delete(PlayerFolder.Root, recursive: true);
    }

    private static async Task<RunningGame?> Finish(Task<RunningGame?> start)
    {
        while (!start.IsCompleted)
        {
            Frame();
            await Task.Delay(1);
        }
        return await start;
    }
}
