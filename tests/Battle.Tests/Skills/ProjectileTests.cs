/*
 * Checks projectiles by themselves, without a caster who plays a skill: who is hit under which
 * options, how they fly, what a reused one forgets and how a group hands out its members. Armed
 * builds a shot, ties it to the idle skill made in the constructor and writes its events into a
 * list of strings. The tests then fire it and compare positions, Hits and those strings. The last
 * test concerns the formulas of skill data instead.
 */
using System.Numerics;
using Brix;
using Brix.IdleGame;
using Engine;

namespace Battle.Tests.Skills;

public sealed class ProjectileTests : SkillTest
{
    private readonly SkillBehaviour skill;
    private readonly List<string> events = [];

    public ProjectileTests()
    {
        // This creature only lends its owner, target layers and SkillInteraction to the shots. It
        // stands at -30 and has no skill selected, so it adds no hits of its own.
        skill = Caster<SkillBehaviour>("근접공격", -30);
        skill.Select = false;
    }

    /// <summary>
    /// The shot stays at the origin, with its target out of reach at 9 and two others in reach.
    /// Without options these two are hit. CollisionAlways adds the far target, and CollisionOne
    /// then leaves him alone. CollisionManual stops the hits on arrival, but not those of
    /// CollisionContinue. In the last case the first one touched uses up the single hit, so the
    /// target gets none.
    /// </summary>
    [Theory]
    [InlineData(default(Projectile.Option), 0, 1, 1)]
    [InlineData(Projectile.Option.CollisionAlways, 1, 1, 1)]
    [InlineData(Projectile.Option.CollisionAlways | Projectile.Option.CollisionOne, 1, 0, 0)]
    [InlineData(Projectile.Option.CollisionAlways | Projectile.Option.CollisionManual, 0, 0, 0)]
    [InlineData(Projectile.Option.CollisionContinue | Projectile.Option.CollisionManual, 0, 1, 1)]
    [InlineData(
        Projectile.Option.CollisionContinue | Projectile.Option.CollisionOne | Projectile.Option.CollisionAlways, 0,
        1, 0)]
    public void The_options_decide_who_is_hit(Projectile.Option options, int farTarget, int first, int second)
    {
        CreatureBehaviour[] foes = [Foe(9), Foe(1), Foe(-1)];
        Armed<ProjectileTime>(foes[0], p =>
        {
            p.option = options;
            p.hitbox = p.Object.Add<HitboxCycle>();
        })
            .Fire(default);
        Run(1.5);
        Assert.Equal([farTarget, first, second], foes.Select(HitsOn));
        Assert.Equal(["fired 1", "arrived"], events);
    }

    /// <summary>
    /// Without speed or without a way the shot arrives where it is and is never fired. Otherwise 4
    /// / 2 = 2 s of flight and .5 s of delay make the 2.5 announced.
    /// </summary>
    [Theory]
    [InlineData(0f, 4f, "arrived", 0f)]
    [InlineData(2f, 0f, "arrived", 0f)]
    [InlineData(2f, 4f, "takes 2.5,fired 2,arrived", 4f)]
    public void A_straight_flight_waits_for_its_delay_and_needs_speed_and_a_way(
        float speed, float goal, string told, float end)
    {
        var shot = Armed<ProjectileLinear>(null, p =>
        {
            p.speed = speed;
            p.delay = .5f;
        });
        shot.onUpdateDuration.Add(seconds => events.Add($"takes {seconds}"));
        shot.Fire(new(goal, 0, 0));
        Run(.45);
        Assert.Equal(Vector3.Zero, shot.Transform.Position);
        // Now 1.5 s have passed, of which 1 s was flight, so the shot is half way. The last run
        // goes to 2.6 s, just past the arrival at 2.5, where the position must be exact.
        Run(1.05);
        AssertNear(new(end / 2, 0, 0), shot.Transform.Position);
        Run(1.1);
        Assert.Equal((told, end), (string.Join(',', events), shot.Transform.Position.X));
    }

    [Fact]
    public void A_homing_flight_follows_its_target_while_that_lives()
    {
        CreatureBehaviour foe = Foe(4);
        ProjectileHoming Shoot()
        {
            var made = Armed<ProjectileHoming>(foe, p =>
            {
                p.speed = 4;
                p.option = Projectile.Option.LookY;
            });
            made.Fire(new(50, 0, 0));
            return made;
        }

        ProjectileHoming following = Shoot();
        // A living target overrides the point handed to Fire, so the goal is 4 and not 50.
        AssertNear(new(4, 0, 0), following.Goal);
        foe.Controller.SetPosition(new(0, 0, 4));
        Run(1.1);
        AssertNear(foe.Collider.Bounds.Center, following.Transform.Position);
        Assert.Equal(0, following.Transform.EulerAngles.X);

        ProjectileHoming left = Shoot();
        Run(.5);
        // Remembered before the death: the shot has to finish its way to the last goal it knew.
        Vector3 last = left.Goal;
        Kill(foe);
        Run(.6);
        Assert.Equal(last, left.Transform.Position);

        ProjectileHoming aimless = Shoot();
        // With the target dead from the start, the point given to Fire counts. 50 at a speed of 4
        // takes 12.5 s.
        Run(13);
        Assert.Equal(new(50, 0, 0), aimless.Transform.Position);
    }

    [Fact]
    public void A_new_life_knows_neither_the_hits_nor_the_listeners_of_the_last()
    {
        CreatureBehaviour foe = Foe(9);
        var shot = Armed<ProjectileManaul>(foe, p => p.option = Projectile.Option.CollisionAlways);
        shot.Arrive();
        // Does not count again, as the shot already hit this foe in the same life.
        shot.Hit(foe);
        IProjectile.AllRelease();
        shot.BrixObject.Initialize();
        // The new life has no interaction yet, so this touch reaches nobody and the count stays at
        // 1.
        shot.Hit(foe);
        Assert.Equal(1, HitsOn(foe));

        shot.SetInteraction(skill.SkillInteraction);
        shot.Hit(foe);
        shot.Arrive();
        // The second hit counts because the earlier one is forgotten. The second arrival adds no
        // event, since the listener from Armed went with the first life.
        Assert.Equal((2, 1), (HitsOn(foe), events.Count));
    }

    [Fact]
    public void A_group_draws_without_repeating_and_tells_when_its_last_member_went()
    {
        CreatureBehaviour foe = Foe(9);
        var group = Armed(foe, (ProjectileGroup made) => made.objects.AddRange("abcd".Select(name =>
        {
            Loadables.AddTemplate($"{name}", root => root.Add<BrixObject>().Object.Add<ProjectileManaul>());
            return new ObjectSpawn($"{name}");
        })), layers: 0);
        group.onReleasedProjectiles.Add(() => events.Add("empty"));
        group.onHit.Add(_ => events.Add("hit"));
        // The caster dies before the shots are fired, so the group has to manage without him.
        Kill(skill.Owner);
        group.Fire(default);
        for (int i = 0; i < 8; i++) group.FireFixedRandom(3);

        Projectile[] members = [.. Flying<Projectile>()];
        // Eight draws from four names: each run of four must contain all of them before one comes
        // again.
        Assert.All(members.Chunk(4), round =>
            Assert.Equal("abcd", string.Concat(round.Select(member => member.Object.Name).Order())));
        // The group was given a mask of 0, so the members must have taken theirs from the team of
        // the target.
        Assert.All(members, member =>
            Assert.Equal((foe, foe.Team.layerMask), (member.TargetCreature, member.LayerMask)));
        members[0].Hit(foe);
        foreach (Projectile member in members) member.BrixObject.Release();
        // The hit of a member is passed on by the group, and the end is told once, after the
        // eighth release and not at each.
        Assert.Equal(["hit", "empty"], events);
    }

    [Fact]
    public void A_skill_keeps_its_formulas_until_its_last_owner_lets_go()
    {
        DataOperation first = DataOperation.Parse("a = 1"), second = DataOperation.Parse("b = 2");
        Data.Root["Mixed"] = new ListObject([first, "no formula", second]);
        var data = new MeleeAttackData { action = DataReference.Parse("Mixed") };
        data.Initialize();
        // Counts a second owner without reading the formulas in twice. The text in the middle of
        // the list is passed over. The first release keeps the formulas, the second clears them.
        data.Initialize();
        data.Release();
        Assert.Equal<object?>([first, second], data.Operations);
        data.Release();
        Assert.Empty(data.Operations);
    }

    private T Armed<T>(CreatureBehaviour? target, Action<T> set, int? layers = null)
        where T : Component, IProjectile, new()
    {
        T armed = SceneObject.Blueprint("Shot", root => root.Add<BrixObject>().Object.Add(set)).Get<T>()!;
        // Has to come before the interaction and the listeners are attached, because a new life
        // starts without either.
        armed.BrixObject.Initialize();
        // Null stands for the layers of the skill, while 0 is a mask in its own right.
        armed.LayerMask = layers ?? skill.TargetLayerMask;
        armed.OwnerCreature = skill.Owner;
        armed.TargetCreature = target;
        armed.SetInteraction(skill.SkillInteraction);
        (armed as Projectile)?.onFired.Add(seconds => events.Add($"fired {seconds}"));
        (armed as Projectile)?.onArrived.Add(() => events.Add("arrived"));
        return armed;
    }
}
