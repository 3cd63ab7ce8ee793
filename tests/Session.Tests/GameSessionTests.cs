/*
 * Runs the whole game, stepped by hand, to see what the session does around play: paying for time
 * away, asking for a review and starting a buff. Expedition and GamePlay each set up a game with
 * its server; their prepare step shapes the player's document beforehand.
 */
using Brix;

namespace Game.Tests.Session;

/// <summary>What the session does in the running game.</summary>
public sealed class GameSessionTests
{
    [Fact]
    public void The_time_that_the_computer_slept_pays_as_time_away()
    {
        using var trip = new Expedition(prepare: Expedition.OnEarlyStage);
        trip.Play.PaysTimeAway = true;
        trip.Restart();
        Expedition.UntilWave();
        var paid = new List<long>();
        ApiGateway.Instance!.BindMethodResult("OfflineRewards", result => paid.Add((long)result.Return!));

        trip.Play.Skip(7200);
        Expedition.Until(() => paid.Count > 0, "the reward", seconds: 10);

        // Exactly one payment, for the 7200 skipped seconds; one more may pass before it is
        // claimed.
        Assert.InRange(Assert.Single(paid), 7200, 7201);
        Assert.Equal("", trip.Play.Differences());
        Assert.Empty(trip.Play.Troubles);
    }

    [Fact]
    public void After_the_first_promotion_a_review_is_asked_for_which_no_store_takes()
    {
        List<string> log = [];
        using var trip = new Expedition(prepare: Expedition.OnEarlyStage);
        trip.Enter(Expedition.Promotion);
        Expedition.Kill(Expedition.Field.Monsters);
        // Listens before Next, which leads to the request.
        Engine.Log.Written += entry => log.Add(entry.Text);
        trip.Next();
        Expedition.Until(() => log.Contains("Error :Unavailable"), "the request", seconds: 20);
        Assert.False(StandInPanel.IsOpen);
        trip.Next();
        Expedition.UntilWave();
        // Still a single entry after the next stage: the request is not repeated.
        Assert.Single(log, "Error :Unavailable");
    }

    [Fact]
    public void An_operators_buff_that_was_granted_meanwhile_begins_with_the_game()
    {
        using var play = new GamePlay(prepare: user =>
            user["운영자_버프"] = new DictionaryObject { ["ID"] = "축제", ["종료"] = (long)uint.MaxValue });

        Assert.Equal(1, play.Stored.Dictionary("운영자_버프", true).Long("상태"));
    }
}
