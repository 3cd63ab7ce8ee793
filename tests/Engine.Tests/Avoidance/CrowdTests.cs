using System.Numerics;

namespace Engine.Tests.Avoidance;

public class CrowdTests
{
    private const float Step = Clock.DefaultStep;
    private readonly Crowd crowd = new();

    private CrowdAgent Add(Vector2 at, Vector2 target, float speed = 2, float radius = .5f, float priority = 0)
    {
        CrowdAgent agent = crowd.Add(at);
        agent.Radius = radius;
        agent.Priority = priority;
        agent.SetTarget(target, speed, speed);
        return agent;
    }

    /// <summary>
    /// Moves the agents as their owners do: towards the calculated point, at rest once the target is near.
    /// </summary>
    private void Run(int steps, Action? after = null)
    {
        for (int i = 0; i < steps; i++)
        {
            crowd.Step(Step);
            foreach (CrowdAgent agent in crowd.Agents)
            {
                Vector2 way = agent.CalculatedTarget - agent.Position;
                float length = way.Length(), reach = agent.CalculatedSpeed * Step;
                agent.Position = length <= reach ? agent.CalculatedTarget : agent.Position + way * (reach / length);
                bool near = Vector2.DistanceSquared(agent.Position, agent.Target) <= .1f;
                agent.SetTarget(agent.Target, near ? 0 : agent.MaxSpeed, agent.MaxSpeed);
            }
            after?.Invoke();
        }
    }

    private void AddRoom(float width, float depth) => crowd.AddWall(
        [
            new(-width / 2, 0, -depth / 2),
            new(-width / 2, 0, depth / 2),
            new(width / 2, 0, depth / 2),
            new(width / 2, 0, -depth / 2),
        ], 1);

    private float DeepestOverlap() => crowd.Agents.Max(a => crowd.Agents.Max(b =>
        a == b ? 0 : a.Radius + b.Radius - Vector2.Distance(a.Position, b.Position)));

    [Fact]
    public void Two_that_meet_pass_each_other_and_the_lower_in_rank_makes_way()
    {
        CrowdAgent hero = Add(new(-3, 0), new(3, 0), priority: 1), monster = Add(new(3, 0), new(-3, 0));
        float closest = float.MaxValue, heroOff = 0, monsterOff = 0;
        Run(300, () =>
        {
            closest = MathF.Min(closest, Vector2.Distance(hero.Position, monster.Position));
            heroOff = MathF.Max(heroOff, MathF.Abs(hero.Position.Y));
            monsterOff = MathF.Max(monsterOff, MathF.Abs(monster.Position.Y));
        });
        Assert.InRange(closest, .98f, 1.2f);
        Assert.True(monsterOff > 3 * heroOff, $"{monsterOff} {heroOff}");
        Assert.True(hero.Position.X > 2.5f && monster.Position.X < -2.5f);
    }

    private bool AllArrived() => crowd.Agents.All(a => Vector2.DistanceSquared(a.Position, a.Target) <= .11f);

    /// <summary>
    /// Thirty creatures and two bosses in two camps change sides; answers the way they took, step by step.
    /// </summary>
    private static List<Vector2> ChangeSides(out CrowdTests test)
    {
        CrowdTests room = test = new();
        room.AddRoom(14, 10);
        for (int i = 0; i < 30; i++)
        {
            int side = i % 2 * 2 - 1, column = i / 8, row = i / 2 % 4;
            Vector2 at = new(side * (6.3f - column * 1.4f), (row - 1.5f) * 2.6f);
            room.Add(at * .95f, new(-at.X, at.Y), 2 + i % 5 * .2f, priority: side > 0 ? 0 : .5f);
        }
        room.Add(new(0, 2.4f), new(0, -2.4f), 1.1f, 1.2f);
        room.Add(new(0, -2.4f), new(0, 2.4f), 1.1f, 1.2f);

        List<Vector2> way = [];
        for (int second = 0; second < 90 && !room.AllArrived(); second++)
        {
            room.Run(60, () =>
            {
                foreach (CrowdAgent a in room.crowd.Agents)
                {
                    way.Add(a.Position);
                    Assert.InRange(MathF.Abs(a.Position.X), 0, 7.001f - a.Radius);
                    Assert.InRange(MathF.Abs(a.Position.Y), 0, 5.001f - a.Radius);
                }
            });
        }
        return way;
    }

    [Fact]
    public void A_full_field_changes_sides_inside_its_walls_and_always_alike()
    {
        List<Vector2> first = ChangeSides(out CrowdTests test), second = ChangeSides(out _);
        Assert.True(test.AllArrived());
        Assert.InRange(test.DeepestOverlap(), 0, .01f);
        Assert.Equal(first, second);
    }

    [Theory]
    [InlineData(.2f, 0, 1, 0)]
    [InlineData(0, .2f, 0, 1.75f)]
    public void Who_stands_behind_another_keeps_more_room_than_who_stands_beside_him(
        float x, float z, float right, float behind)
    {
        CrowdAgent one = Add(default, default), other = Add(new(x, z), new(x, z));
        one.Depth = 1.5f;
        other.Depth = 2;
        Run(60, () =>
        {
            foreach (CrowdAgent agent in crowd.Agents) agent.SetTarget(agent.Position, 0, agent.MaxSpeed);
        });
        Vector2 between = other.Position - one.Position;
        Assert.InRange(Vector2.Distance(new(right, behind), between), 0, .05f);
    }

    [Fact]
    public void Those_that_overlap_or_stand_in_a_wall_come_apart()
    {
        AddRoom(7, 5);
        for (int i = 0; i < 12; i++) Add(new(2 + i % 3 * .6f, (i / 3 - 1.5f) * 1), new(-2, 0));
        CrowdAgent twin = Add(new(2, .5f), new(2, .5f)), outside = Add(new(4, 0), new(0, 0));
        Run(240);
        Assert.InRange(DeepestOverlap(), 0, .02f);
        Assert.All(crowd.Agents, a =>
            Assert.True(MathF.Abs(a.Position.X) < 3.01f && MathF.Abs(a.Position.Y) < 2.01f, $"{a.Position}"));
    }

    [Fact]
    public void Walls_given_anticlockwise_keep_agents_out()
    {
        crowd.AddWall([new(-1, 0, -1), new(1, 0, -1), new(1, 0, 1), new(-1, 0, 1)], 1);
        CrowdAgent below = Add(new(-4, .2f), new(4, .2f)), above = Add(new(-4, -2), new(0, 0));
        above.Elevation = 5;
        Run(240);
        Assert.Equal(-1.5f, below.Position.X, 2);
        Assert.InRange(above.Position.Length(), 0, .32f);
    }

    [Fact]
    public void A_lone_agent_heads_straight_for_its_target_and_a_forced_one_obeys_at_once()
    {
        CrowdAgent agent = Add(Vector2.Zero, new(3, 4), speed: 3);
        Add(new(1, 1), new(1, 1)).Layer = 1;
        crowd.Step(Step);
        Assert.Equal((3, .05f), (agent.CalculatedSpeed, (agent.CalculatedTarget - agent.Position).Length()), Near);
        Assert.Equal(4 / 3f, agent.CalculatedTarget.Y / agent.CalculatedTarget.X, 4);
        agent.ForceVelocity(Vector2.Zero);
        Assert.Equal((0, agent.Position), (agent.CalculatedSpeed, agent.CalculatedTarget));

        static bool Near((float, float) a, (float, float) b) =>
            MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 1e-4f;
    }
}
