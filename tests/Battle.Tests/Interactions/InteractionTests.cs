/*
 * Checks how formulas change the stats of two sides, what is recorded in
 * Blackboard.Interaction.Last and which listeners are told. Side makes an Interactor from bare
 * stats without a creature, so most cases need no scene time. In a formula # addresses the other
 * side, a bare name the owner and a leading dot the global Data.Root.
 */
using Brix;
using Brix.IdleGame;

namespace Battle.Tests;

public sealed class InteractionTests : CreatureTest
{
    /// <summary>
    /// A trigger of 0 hears any change, and a combined one needs all its parts: an increase to 8
    /// tells NotZero but not 감소,NotZero. Zero also covers what falls below it, as 5 - 10 leaves -5,
    /// which is stored as it is. An unchanged value tells nobody, yet it is recorded with a change
    /// of 0.
    /// </summary>
    [Theory]
    [InlineData("#생명력 = #생명력 - 힘", 25, -10, "0 감소 변화 NotZero 감소,NotZero")]
    [InlineData("#생명력 = #생명력 - 힘", 5, -10, "0 감소 변화 Zero 감소,Zero")]
    [InlineData("#생명력 = #생명력 - 힘", 10, -10, "0 감소 변화 Zero 감소,Zero")]
    [InlineData("#생명력 = #생명력 + Table.약", 5, 3, "0 증가 변화 NotZero")]
    [InlineData("#생명력 = #생명력", 25, 0, "")]
    public void A_change_is_recorded_and_told_to_those_who_wait_for_its_kind(
        string formula, long life, long change, string told)
    {
        List<string> heard = [];
        int[] triggers = [0, 1, 2, 4, 16, 32, 18, 34];
        Interactor other =
            Side(new() { ["생명력"] = life }, [.. triggers.Select(bits => (Interaction.Trigger)bits).Select(trigger =>
                new InteractionEvent("생명력", trigger, () => heard.Add($"{trigger}".Replace(" ", ""))))]);
        other.AddEvent(new("공격력", 0, () => heard.Add("another stat")));

        new Interaction { Owner = Side(Parse("""{"힘": 10, "Table": {"약": 3}}""")) }
            .Action(DataOperation.Parse(formula), other);

        Assert.Equal(told, string.Join(' ', heard));
        Assert.Equal((life + change, change), (other.data!.Long("생명력"), Blackboard.Interaction.Last["생명력"].chg));
    }

    [Fact]
    public void A_hit_keeps_the_first_change_of_each_stat_with_the_chances_that_came_true()
    {
        Interactor own = Side([]), other = Side([], [new("x", 0, null)]);
        // A chance of 1.0 gives 5 and notes its name, while a chance of 0.0 gives 1 and notes
        // none. The second formula sets x to 9, which the last one reads, but the record keeps the
        // first step from 0 to 5. The owner's own stat is not recorded.
        string[] formulas =
            ["#x = Role(1.0, 5, 1, 치명타)", "#x = 9", "#y = Role(0.0, 5, 1, 빗나감)", "quiet = 1", ".Score.best = #x"];

        new Interaction { Owner = own }.Action([.. formulas.Select(f => (object)DataOperation.Parse(f))], other);

        Assert.Equal(
            ["x 0 5 치명타", "y 0 1 "],
            Blackboard.Interaction.Last.Select(r =>
                $"{r.Key} {r.Value.from} {r.Value.to} {string.Concat(r.Value.roles)}"));
        Assert.Equal((1, 9), (own.data!.Long("quiet"), Data.Root.Dictionary("Score", true).Long("best")));
    }

    [Fact]
    public void A_copy_of_a_side_keeps_the_last_stats_of_its_dead_owner()
    {
        CreatureBehaviour owner = Dummy(Team.A, 0);
        DictionaryObject stats = owner.Properties!, user = stats.Dictionary("User", true),
            skill = stats.Dictionary("skill", true);
        Interactor copy = new(owner.Interactor), dropped = new(owner.Interactor);
        dropped.Dispose();

        owner.OnDeadTrigger();
        stats["생명력"] = 0L;

        // The later 0 does not reach the copy, which still reads 100 and has let go of its dead
        // owner. Its nested User is the very same object, so changes to that are shared, while
        // skill is a separate one.
        Assert.Equal((null, 100, null), (copy.owner, copy.data!.Long("생명력"), dropped.data));
        Assert.Same(user, copy.data["User"]);
        Assert.NotSame(skill, copy.data["skill"]);
    }

    private static Interactor Side(DictionaryObject stats, List<InteractionEvent>? events = null)
    {
        Interactor side = new();
        side.Initialize(null, stats, events);
        return side;
    }
}
