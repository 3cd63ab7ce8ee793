namespace Game.Tests.Play;

public sealed class PlayTests
{
    [Fact]
    public void Guide_and_dots_lead_a_newcomer_past_the_first_boss_to_a_skill_and_a_summoned_weapon()
    {
        var pace = new Pace(TextWriter.Null);
        Assert.Empty(PlayRun.Play(minutes: 6, seed: 1, pace));
        Assert.InRange(pace.Mission, 12, 25);
        Assert.True(pace.HasReached("1-11"));
    }
}
