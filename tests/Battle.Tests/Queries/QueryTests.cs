/*
 * Checks which creatures the field queries, the collision queries and the hitboxes find. The layer
 * mask decides who can be found at all, and distance, direction or shape then narrows the choice.
 * Field queries measure to the centre of a creature, while collision queries and hitboxes also
 * count its own extent of about half a unit, so the same distance can give different answers.
 */
using System.Numerics;
using Brix.IdleGame;
using Engine;
using static Brix.IdleGame.Blackboard.Field;

namespace Battle.Tests;

public sealed class QueryTests : CreatureTest
{
    private const float Anywhere = float.PositiveInfinity;
    private static readonly int foes = new TeamLayer(Team.A).opponentLayerMask;

    [Fact]
    public void Searches_walk_from_the_last_to_the_first_and_take_only_what_is_strictly_better()
    {
        // The first three are all exactly 5 from the origin, so the order of the search decides
        // between them. The one of Team.B is about 8.06 away.
        CreatureBehaviour a = Dummy(Team.Outside, 5), b = Dummy(Team.Outside, -5), c = Dummy(Team.Outside, 0, 5);
        CreatureBehaviour far = Dummy(Team.B, 8, 1);
        // These two are the nearest of all, but the mask leaves them out, so a search that ignored
        // it would return them.
        Dummy(Team.A, 1);
        Dummy(Team.Untouched, 1);

        Assert.Equal([c, b, a, far], GetCreatures(foes));
        Assert.Equal(
            [far, a, c],
            [.. GetCreatures(new(8, 0, 0), 3, foes), GetCreature(foes), FindNearCreature(default, Anywhere, foes)]);
        Assert.Equal(4, GetCreatureCount(foes));
        // A distance equal to the limit is outside, so 5 finds nobody. For the same reason the
        // later far search within 8 ends at c and not at the one 8.06 away.
        Assert.Null(FindNearCreature(default, 5, foes));
        Assert.Equal(b, FindNearCreature(default, Anywhere, foes, ignore: c));
        Assert.Equal((far, c), (FindFarCreature(default, Anywhere, foes), FindFarCreature(default, 8, foes)));
        Assert.Equal(a, FindFarCreatureCheck(default, Anywhere, foes, creature => creature == a));
        Assert.Equal((a, far),
            (FindCreature((default, Vector3.UnitX), foes), FindCreature((default, Vector3.UnitX), foes, a)));
        // The edge of c is at 5 - .5 = 4.5, which the first query just touches and the second
        // misses.
        Assert.Equal((c, null),
            (Collision.FindFar(default, 4.5f, foes, null), Collision.FindNear(default, 4.4f, foes, null)));

        foreach (CreatureBehaviour creature in GetCreatures(foes)) creature.OnDeadTrigger();
        Assert.Equal(0, GetCreatureCount(foes));
    }

    /// <summary>
    /// The circle of radius 2 reaches 2.5 and the sphere of radius 1 reaches 1.5, because the
    /// creature's half unit is added. The fan takes about 18 degrees to the side but not 45. The
    /// box is 4 long and 1 wide, so it reaches 2.5 ahead and 1 to the side.
    /// </summary>
    [Theory]
    [InlineData("circle", 2.5f, 0, true)]
    [InlineData("circle", 2.6f, 0, false)]
    [InlineData("endless", 90, 0, true)]
    [InlineData("fan", 2, 0, true)]
    [InlineData("fan", 1.5f, -.5f, true)]
    [InlineData("fan", 1, -1, false)]
    [InlineData("fan", -1, 0, false)]
    [InlineData("fan", 3, 0, false)]
    [InlineData("sphere", 0, 1.4f, true)]
    [InlineData("sphere", 0, 1.6f, false)]
    [InlineData("box", 2.4f, 0, true)]
    [InlineData("box", 0, 1.1f, false)]
    public void A_hitbox_that_looks_to_the_right_finds_the_same_by_layer_and_by_creature(
        string shape, float x, float z, bool hit)
    {
        SceneObject holder = new("Hitbox");
        // The turn points the forward axis along +X, so the Z length of the box lies along the row
        // of test positions.
        holder.Transform.EulerAngles = new(0, 90, 0);
        if (shape == "sphere") holder.Add<SphereCollider>(sphere => sphere.Radius = 1);
        if (shape == "box") holder.Add<BoxCollider>(box => box.Size = new(1, 1, 4));
        Hitbox hitbox = shape switch
        {
            "circle" => holder.Add<HitboxCycle>(circle => circle.radius = 2),
            "endless" => holder.Add<HitboxCycle>(circle => circle.radius = Anywhere),
            "fan" => holder.Add<HitboxFan>(),
            _ => holder.Add<HitboxCollider>(),
        };
        CreatureBehaviour foe = Dummy(Team.Outside, x, z);
        Dummy(Team.A, x, z);

        List<CreatureBehaviour> found = [];
        Assert.Equal((hit ? 1 : 0, hit), (hitbox.Hit(foes, found.Add), hitbox.Hit(foe)));
        Assert.Equal(hit ? [foe] : [], found);
    }

    [Fact]
    public void A_fan_searches_beyond_its_radius_and_a_capsule_of_direction_0_sweeps_forward()
    {
        CreatureBehaviour near = Dummy(Team.Outside, 0, 3), far = Dummy(Team.Outside, 1, 9);
        Dummy(Team.Outside, 2, 0);
        SceneObject holder = new("Hitbox");
        HitboxFan fan = holder.Add<HitboxFan>();
        holder.Add<CapsuleCollider>(capsule =>
        {
            // If the capsule lay along X, it would reach the creature at 2 to the side and miss
            // the one 3 ahead. The result shows the opposite.
            capsule.Direction = 0;
            capsule.Height = 5;
        });
        List<CreatureBehaviour> swept = [];
        holder.Add<HitboxCollider>().Hit(foes, swept.Add);

        // A creature 3 ahead is outside the fan's hit area, yet the fan's search still finds it,
        // and the far search reaches the one 9 ahead.
        Assert.Equal((near, far), (fan.FindNearCreature(foes), fan.collider.FindFarCreature(holder.Transform, foes)));
        Assert.Equal([near], swept);
    }
}
