/*
 * Checks what happens when the connection breaks and the player confirms the question about it.
 * GamePlay runs game and server in steps; Transport.Expect sets the fate of the next packets in
 * order, and Differences is empty while both sides hold the same document. Away reads the time
 * away from the player's copy.
 */
using Brix;
using static Play.SteppedTransport;

namespace Game.Tests.Session;

public sealed class RecoveryTests
{
    private static long Away => Player.User.Dictionary("오프라인").Long("시간");

    [Fact]
    public void A_recovery_that_is_lost_itself_leaves_device_and_server_with_the_same_time_away()
    {
        using var play = new GamePlay();
        Assert.Equal("", play.Differences());
        // A call, the stamp, the call again, the recovery.
        play.Transport.Expect(Lost, Fine, Fine, Lost);
        Press.Send("LetterboxRefresh");
        // The second round answers the question that the lost recovery raises.
        for (int i = 0; i < 2; i++)
        {
            play.Skip(10);
            play.Tap("Confirm");
            SteppedGame.Pass(30);
        }
        Assert.Equal("", play.Differences());
        Assert.InRange(Away, 10, 30);
    }

    [Fact]
    public void The_player_is_asked_in_the_language_that_he_has_chosen_meanwhile()
    {
        using var play = new GamePlay();
        // Changed after the start, so a text fixed when the game began would show the old
        // language.
        Setup.Instance!.CurrentISO = "en";
        SteppedGame.Pass(30);
        play.Transport.Expect(Lost);
        Press.Send("LetterboxRefresh");
        SteppedGame.Pass(30);
        Assert.Contains("Connection lost.", GamePlay.Words);
    }

    [Fact]
    public void A_sleep_while_the_player_is_asked_counts_once()
    {
        using var play = new GamePlay();
        Engine.Scenes.FindAny<SleepWatch>()!.Enabled = true;
        Assert.Equal("", play.Differences());
        play.Transport.Expect(Lost);
        Press.Send("LetterboxRefresh");
        SteppedGame.Pass(30);
        play.Skip(600);
        play.Tap("Confirm");
        SteppedGame.Until(() => Away > 0, "the time away");
        // Sleep and lost connection cover the same 600 seconds. If each were paid, this would be
        // about 1200.
        Assert.InRange(Away, 600, 620);
        Assert.Equal("", play.Differences());
    }
}
