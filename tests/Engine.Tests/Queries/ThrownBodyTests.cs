using System.Numerics;

namespace Engine.Tests.Queries;

public class ThrownBodyTests : SceneTest
{
    private readonly ThrownBody bag;
    private readonly List<int> landings = [];

    public ThrownBodyTests()
    {
        new SceneObject("floor") { Layer = Layers.Get("Field") }.Add<Ground>();
        bag = new SceneObject("bag").Add<ThrownBody>();
        bag.Landed.Add(landings.Add);
        Frame();
        Assert.Equal([Layers.Get("Field")], landings);     // it was put down on the floor
        landings.Clear();
    }

    [Fact]
    public void A_thrown_bag_rises_bounces_and_comes_to_rest()
    {
        bag.AddForce(new(50, 300, 0));
        Assert.Equal(5, bag.Velocity.Y, 4);
        float highest = 0, secondHighest = 0;
        for (int i = 0; i < 600 && !bag.Sleeping; i++)
        {
            Frame();
            float y = bag.Transform.Position.Y;
            Assert.True(y >= 0);
            if (landings.Count == 0) highest = MathF.Max(highest, y);
            else secondHighest = MathF.Max(secondHighest, y);
        }
        Assert.True(bag.Sleeping);
        Assert.Equal(25 / (2 * 9.81f), highest, .05f);
        Assert.Equal(highest * .16f, secondHighest, .03f);
        Assert.InRange(bag.Transform.Position.X, .8f, 2);
        Assert.InRange(landings.Count, 2, 6);
        Assert.All(landings, layer => Assert.Equal(Layers.Get("Field"), layer));

        Vector3 rest = bag.Transform.Position;
        Frames(10);
        Assert.Equal(rest, bag.Transform.Position);
        bag.Velocity = new(0, 2, 0);
        Frame();
        Assert.False(bag.Sleeping);
        Assert.True(bag.Transform.Position.Y > 0);
    }

    [Fact]
    public void A_failing_listener_of_a_landing_costs_only_itself()
    {
        ThrownBody other = new SceneObject("other").Add<ThrownBody>();
        other.Transform.Position = new(0, 1, 0);
        bag.Landed.Add(_ => throw new InvalidDataException("boom"));
        bag.Velocity = new(0, 1, 0);
        Frames(60);
        Assert.True(other.Transform.Position.Y < .2f);
        Assert.All(TakeLog(), line => Assert.Equal("/bag: InvalidDataException: boom", line));
    }

    [Fact]
    public void Kinematic_bodies_stay_and_those_without_gravity_fly_on()
    {
        bag.Kinematic = true;
        bag.AddForce(new(0, 100, 0));
        Frame();
        Assert.Equal(Vector3.Zero, bag.Transform.Position);

        bag.Kinematic = false;
        bag.UseGravity = false;
        bag.Velocity = new(0, 0, 3);
        bag.AngularVelocity = new(0, 90, 0);
        bag.Transform.Position = new(0, 1, 0);
        Frames(60);
        Assert.Equal(new Vector3(0, 1, 3), Round(bag.Transform.Position));
        Assert.Equal(90, bag.Transform.EulerAngles.Y, .1f);
        Assert.Empty(landings);

        static Vector3 Round(Vector3 v) => new(MathF.Round(v.X, 3), MathF.Round(v.Y, 3), MathF.Round(v.Z, 3));
    }
}
