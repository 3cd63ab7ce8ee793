namespace Engine.Tests.Device;

public sealed class RunningGameTests : SceneTest
{
    [Fact]
    public async Task ASecondStartShowsTheGameOfItsOwnFolderAndBeginsOneWhereNoneAnswers()
    {
        PlayerFolder.Root = Path.Combine(Path.GetTempPath(), Guid.NewGuid().ToString());
        Assert.False(RunningGame.Show());

        int shown = 0;
        using (new RunningGame(() => shown++))
        {
            Assert.True(await Start());
            Assert.True(await Start());
            Assert.Equal(2, shown);

            string own = PlayerFolder.Root;
            PlayerFolder.Root += "2";
            Assert.False(await Start());
            PlayerFolder.Root = own;
        }
        Assert.False(await Start());
        Assert.Equal(2, shown);
    }

    private static async Task<bool> Start()
    {
        Task<bool> start = Task.Run(RunningGame.Show);
        while (!start.IsCompleted)
        {
            Frame();
            await Task.Delay(1);
        }
        return await start;
    }
}
