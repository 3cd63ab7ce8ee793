/*
 * Plays the start of the game with a Newcomer who acts by himself. One test runs PlayRun for six
 * minutes and reads the progress from Pace, the other counts what opens unasked through a callback
 * given to his Fingers.
 */
using Brix;
using Engine;
using Play;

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

    /// <summary>Of tutorials and offers. What answers a press of the player's is no surprise.</summary>
    [Fact]
    public void Only_one_thing_beside_the_story_comes_unasked_in_the_first_quarter_hour()
    {
        const double quarter = 15 * 60;
        using var game = new GamePlay(Who.New, fights: true, tutorials: true, seed: 2);
        Brix.UI.EventShopBtn.Instance!.Enabled = true;
        List<string> came = [];
        bool before = false;
        double begin = Clock.RealTime;
        var player = new Newcomer(new Fingers(Watch), TextWriter.Null, Spending.Later);
        player.SitDown(1);
        while (Clock.RealTime < begin + quarter) player.Act();
        Assert.Single(came);

        // Counts only the change from closed to open, so what stays open over many looks is one
        // entry. The time is checked here too, because the last Act may run past the quarter hour.
        void Watch()
        {
            bool now = Brix.Q5.Tutorial.IsOpen && !Doors.IsOpen("Board")
                || Brix.UI.EventShopBtn.Instance!.Productpopup is not null;
            if (now && !before && Clock.RealTime < begin + quarter)
                came.Add($"{Clock.RealTime - begin:F0} s: {SteppedGame.Words}");
            before = now;
        }
    }
}
