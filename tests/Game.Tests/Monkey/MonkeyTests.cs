namespace Game.Tests.Monkey;

public sealed class MonkeyTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_few_random_taps_do_no_harm(int seed)
    {
        IReadOnlyList<string> faults = new MonkeyRun().Run(300, seed, TextWriter.Null);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
