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

    [Fact]
    public void A_seed_plays_the_same_game_again()
    {
        Assert.Equal(Diary(), Diary());

        static string Diary()
        {
            var (reach, diary) = (new Reach(), new StringWriter());
            using var game = new MonkeyGame(1, reach) { Diary = diary };
            new Monkey(game, 1, reach).Play(20);
            return diary + game.Fingerprint;
        }
    }
}
