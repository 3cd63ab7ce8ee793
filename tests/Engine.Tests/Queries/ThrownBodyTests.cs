using System.Numerics;

namespace Engine.Tests.Queries;

public class ThrownBodyTests : SceneTest
{
    private readonly ThrownBody _bag;
    private readonly List<int> _landings = [];

    public ThrownBodyTests()
    {
        new SceneObject("floor") { Layer = Layers.Get("Field") }.Add<Ground>();
        _bag = new SceneObject("bag").Add<ThrownBody>();
        _bag.Landed.Add(_landings.Add);
        Frame();
        Assert.Equal([Layers.Get("Field")], _landings);     // it was put down on the floor
        _landings.Clear();
    }

    [Fact]
    public void A_thrown_bag_rises_bounces_and_comes_to_rest()
    {
        _bag.AddForce(new(50, 300, 0));
        Assert.Equal(5, _bag.Velocity.Y, 4);
        float highest = 0, secondHighest = 0;
        for (int i = 0; i < 600 && !_bag.Sleeping; i++)
        {
            Frame();
            float y = _bag.Transform.Position.Y;
            Assert.True(y >= 0);
            if (_landings.Count == 0) highest = MathF.Max(highest, y);
            else secondHighest = MathF.Max(secondHighest, y);
        }
        Assert.True(_bag.Sleeping);
        Assert.Equal(25 / (2 * 9.81f), highest, .05f);
        Assert.Equal(highest * .16f, secondHighest, .03f);
        Assert.InRange(_bag.Transform.Position.X, .8f, 2);
        Assert.InRange(_landings.Count, 2, 6);
        Assert.All(_landings, layer => Assert.Equal(Layers.Get("Field"), layer));

        Vector3 rest = _bag.Transform.Position;
        Frames(10);
        Assert.Equal(rest, _bag.Transform.Position);
        _bag.Velocity = new(0, 2, 0);
        Frame();
        Assert.False(_bag.Sleeping);
        Assert.True(_bag.Transform.Position.Y > 0);
    }

    [Fact]
    public void A_failing_listener_of_a_landing_costs_only_itself()
    {
        ThrownBody other = new SceneObject("other").Add<ThrownBody>();
        other.Transform.Position = new(0, 1, 0);
        _bag.Landed.Add(_ => throw new InvalidDataException("boom"));
        _bag.Velocity = new(0, 1, 0);
        Frames(60);
        Assert.True(other.Transform.Position.Y < .2f);
        Assert.All(TakeLog(), line => Assert.Equal("/bag: InvalidDataException: boom", line));
    }

    [Fact]
    public void Kinematic_bodies_stay_and_those_without_gravity_fly_on()
    {
        _bag.Kinematic = true;
        _bag.AddForce(new(0, 100, 0));
        Frame();
        Assert.Equal(Vector3.Zero, _bag.Transform.Position);

        (_bag.Kinematic, _bag.UseGravity, _bag.Velocity, _bag.AngularVelocity) = (false, false, new(0, 0, 3), new(0, 90, 0));
        _bag.Transform.Position = new(0, 1, 0);
        Frames(60);
        Assert.Equal(new Vector3(0, 1, 3), Round(_bag.Transform.Position));
        Assert.Equal(90, _bag.Transform.EulerAngles.Y, .1f);
        Assert.Empty(_landings);

        static Vector3 Round(Vector3 v) => new(MathF.Round(v.X, 3), MathF.Round(v.Y, 3), MathF.Round(v.Z, 3));
    }
}
