/*
 * Checks walking, dashing and making way inside a box of 7 by 5, whose walls stand at 3.5 in X and
 * 2.5 in Z. Creatures are placed with Dummy, and the tests steer them through Destination,
 * ForceMove, Stop and Stay. Positions settle over many steps, so most results are ranges. Two
 * creatures side by side keep about 1 apart, and rank decides who makes way for whom.
 */
using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Battle.Tests;

public sealed class MovementTests : CreatureTest
{
    private readonly FieldArea area;

    public MovementTests() => area = new SceneObject("Area").Add<FieldArea>(a => a.size = new(7, 5));

    /// <summary>
    /// A goal only .05 away causes no step at all, and one at 2 is reached to within about .3. The
    /// goal at 9 lies outside, so the walker ends at 3, half a unit before the wall. At speed 2,
    /// 180 steps are enough for about 6 units.
    /// </summary>
    [Theory]
    [InlineData(.05f, 0, 0)]
    [InlineData(2, 1.68f, 1.76f)]
    [InlineData(9, 2.99f, 3.01f)]
    public void A_walk_ends_just_before_its_destination_or_at_the_wall(float destination, float from, float to)
    {
        CreatureBehaviour walker = Dummy(Team.A, 0);
        walker.Controller.Destination = new(destination, 0, 0);
        Step(180);
        Assert.InRange(walker.Position.X, from, to);
    }

    [Fact]
    public void Those_who_stand_in_each_other_part_but_a_dash_goes_straight_through()
    {
        CreatureBehaviour first = Dummy(Team.Outside, 0), second = Dummy(Team.Outside, .1f), dasher = Dummy(Team.A, -3);
        Step(60);
        Assert.InRange(Vector3.Distance(first.Position, second.Position), .98f, 1.2f);

        // Both stand on the very same spot and stay, so neither may be pushed off it.
        second.Controller.SetPosition(first.Position);
        first.Controller.Stay();
        second.Controller.Stay();
        Step(60);
        Assert.Equal(first.Position, second.Position);

        // The dash covers nearly 6 units in 30 steps, where a walk at speed 2 makes about 1. Z
        // must remain exactly 0, as any push aside on the way would change it.
        dasher.Controller.ForceMove(new(3, 0, 0), 15);
        Step(30);
        Assert.InRange(dasher.Position.X, 2.6f, 3.01f);
        Assert.Equal(0, dasher.Position.Z);

        // Who ends a dash in others makes room again.
        dasher.Controller.ForceMove(first.Position, 15);
        Step(30);
        dasher.Controller.Stop();
        Step(60);
        Assert.InRange(Vector3.Distance(first.Position, dasher.Position), .9f, 1.2f);
    }

    /// <summary>
    /// From -8 to 9 the line crosses the box twice, and the answer is the wall nearer to the goal,
    /// 3.5 and not -3.5.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 2)]
    [InlineData(0, 9, 3.5f)]
    [InlineData(-8, 9, 3.5f)]
    public void A_place_outside_is_drawn_back_to_the_box(float from, float to, float x) =>
        Assert.Equal(x, area.Intersect(new(from, 0, 0), new(to, 0, 0)).X, 1e-4f);

    [Fact]
    public void A_heap_in_a_corner_is_spread_out_within_the_walls()
    {
        // All six start on one point beyond the corner at 3.5 and 2.5, so Spread has to both part
        // them and bring them in. It changes the array itself.
        Vector3[] places = [.. Enumerable.Repeat(new Vector3(4, 0, 3), 6)];
        CreatureData kind = new("") { radius = .75f, depth = 1.2f };
        area.Spread(places, [.. places.Select(_ => kind)]);

        Assert.All(places, place => Assert.Equal(place, area.Inside(place, .75f)));
        // Dividing Z by the depth makes the oval footprint round: 1.8 apart in Z counts as 1.5,
        // which is twice the radius. The limit of 1.4 allows a slight overlap.
        Vector3 round = new(1, 1, 1 / 1.2f);
        IEnumerable<float> apart =
            places.SelectMany((a, i) => places.Take(i).Select(b => Vector3.Distance(a * round, b * round)));
        Assert.True(apart.Min() > 1.4f);
    }

    /// <summary>
    /// The walker is held up before the row only where both ranks are 0. A higher rank on either
    /// side lets him through, even when the row creeps forward.
    /// </summary>
    [Theory]
    [InlineData(1, 10, 0, 1.5f, 2)]
    [InlineData(1, 10, .3, 1.5f, 2.5f)]
    [InlineData(0, 10, 0, 1.5f, 2.5f)]
    [InlineData(0, 0, 0, -1.5f, -.5f)]
    public void Only_a_row_of_monsters_bars_the_way_and_only_a_monsters(
        float rank, float rowsRank, double creep, float from, float to)
    {
        // Five creatures one unit apart fill the field from wall to wall, so there is no way
        // around them.
        CreatureBehaviour[] row =
            [.. Enumerable.Range(-2, 5).Select(place => Dummy(Team.A, 0, place, rank: rowsRank))];
        foreach (CreatureBehaviour member in row) member.Properties!["이동속도"] = creep;
        CreatureBehaviour walker = Dummy(Team.A, -2, kind: "walker", rank: rank);
        for (int i = 0; i < 240; i++)
        {
            // The goal is moved ahead before each step, so the row never arrives and keeps trying
            // to walk, even at speed 0.
            foreach (CreatureBehaviour member in row) member.Controller.Destination = member.Position + Vector3.UnitX;
            walker.Controller.Destination = new(2, 0, 0);
            Step();
        }
        Assert.InRange(walker.Position.X, from, to);
    }

    [Fact]
    public void Three_monsters_who_wedge_each_other_in_before_a_corner_still_reach_who_stands_there()
    {
        Vector3 corner = new(3, 0, 2);
        Dummy(Team.A, corner.X, corner.Z, rank: 1);
        // Each of the three starts about 1.3 from the corner, too close together to pass at once.
        // It is enough that one of them comes within 1.1 at some moment.
        CreatureBehaviour[] monsters =
            [Dummy(Team.Outside, 2.08f, 1.08f), Dummy(Team.Outside, 3, .69f), Dummy(Team.Outside, 1.69f, 2)];
        float nearest = float.PositiveInfinity;
        for (int i = 0; i < 180; i++)
        {
            foreach (CreatureBehaviour monster in monsters) monster.Controller.Destination = corner;
            Step();
            nearest = MathF.Min(nearest, monsters.Min(monster => Vector3.Distance(monster.Position, corner)));
        }
        Assert.InRange(nearest, 0, 1.1f);
    }

    [Theory]
    [InlineData(false, .3f, 1)]
    [InlineData(true, 0, 0)]
    public void Who_slips_in_between_others_has_time_for_a_blow_before_they_push_him_out_unless_he_stays(
        bool stays, float from, float to)
    {
        for (int place = -2; place <= 2; place++) Dummy(Team.A, 0, place).Controller.Stay();
        CreatureBehaviour walker = Dummy(Team.A, -2, rank: 1);
        // The loop ends as soon as the walker is in the gap at about -.3, or after 240 steps if he
        // never gets there.
        for (int i = 0; i < 240 && walker.Position.X < -.3f; i++)
        {
            walker.Controller.Destination = new(2, 0, 0);
            Step();
        }
        Vector3 reached = walker.Position;
        walker.Controller.Stop();
        // For 45 steps he may not move at all, which is the time for a blow.
        Step(45);
        Assert.Equal(reached, walker.Position);
        if (stays) walker.Controller.Stay();
        for (int i = 0; i < 120; i++)
        {
            // Repeating Stop every 20 steps must not renew that time, or he would never be pushed
            // out.
            if (!stays && i % 20 == 0) walker.Controller.Stop();
            Step();
        }
        Assert.InRange(Vector3.Distance(reached, walker.Position), from, to);
    }
}
