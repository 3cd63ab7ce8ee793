/*
 * Plays the skills that strike an area or go on for a while, and checks who is hit, how often, in
 * which order and when the play ends. The caster stands at the origin and looks along +X, so a
 * negative x puts an enemy behind him. A test either lets the caster fight by himself through
 * Caster or forces a single play through Use, then moves the clock on with Run or Until and reads
 * the recorded Hits. Expected counts therefore depend on the distances and times chosen here
 * together with the tables of skills.
 */
using System.Numerics;
using Brix;
using Brix.IdleGame;
using Engine;

namespace Battle.Tests.Skills;

public sealed class AreaTests : SkillTest
{
    [Fact]
    public void A_shockwave_hits_around_a_point_ahead_and_is_felt()
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        CreatureBehaviour[] foes = [Foe(1.6f), Foe(4.3f), Foe(-2)];
        Caster<ShockwaveBehaviour>("땅울림");
        Until(() => CameraPulse.Shaking, seconds: 1);
        Run(1);
        Assert.Equal([1, 1, 0], foes.Select(HitsOn));
    }

    [Fact]
    public void A_shockwave_goes_where_its_target_stands()
    {
        CreatureBehaviour foe = Foe(-2);
        // The same place behind the caster that stays unhit above when he strikes by himself. Use
        // ignores the range and names the target, so a hit here shows that the blow is centred on
        // the target.
        Use<ShockwaveBehaviour>("땅울림", foe);
        Until(() => HitsOn(foe) > 0, seconds: 1);
    }

    [Fact]
    public void A_strike_falls_where_the_target_stood()
    {
        CreatureBehaviour target = Foe(3), bystander = Foe(4.6f);
        Caster<SatelliteAttackBehaviour>("끈끈한꿀");
        // After .2 s the place of the strike is already fixed, but nothing has fallen yet. The
        // target moves from 3 to -5 and escapes, while the bystander, 1.6 away from the old place,
        // takes the blow.
        Run(.2);
        target.Controller.SetPosition(new(-5, 0, 0));
        Run(.5);
        Assert.Equal((0, 1), (HitsOn(target), HitsOn(bystander)));
    }

    [Fact]
    public void The_cooldown_of_spears_counts_from_their_end()
    {
        CreatureBehaviour foe = Foe(4);
        var spears = Caster<BlackspearBehaviour>("그림자창");
        Until(() => Hits.Count > 0);
        Assert.Equal((1, 0), (HitsOn(foe), IProjectile.Projectiles.Count));
        // Until stops at the very step of the hit, when the spear is already gone from the list. A
        // value of 1 at that moment means the cooldown is still whole; had it begun with the
        // throw, part of it would be used up.
        Assert.Equal(1, spears.IntervalLerp, .002);
    }

    [Fact]
    public void A_rain_outlasts_its_gaps_and_ends_with_its_last_meteor()
    {
        // Within 2.0 s, gaps of .9 s leave room for meteors at 0, .9 and 1.8 s, hence the three
        // places expected below.
        Use<MeteorBehaviour>("눈덩이비", Foe(4), ("지속시간", 2.0), ("히트간격", .9));
        ProjectileMeteor rain = Flying<ProjectileMeteor>().Single();
        HashSet<Vector3> places = [];
        int ends = 0;
        rain.onEnd.Add(() => ends++);
        // The condition also collects: a meteor can be seen only while it flies, so the goals are
        // read before each step. Until calls it once more after the loop, which the set absorbs
        // because it keeps equal goals once.
        Until(() =>
        {
            places.UnionWith(Flying<Projectile>().Select(meteor => meteor.Goal));
            return IProjectile.Projectiles.Count == 0;
        });
        Assert.Equal((3, 1), (places.Count, ends));
        Assert.All(places, place => AssertNear(new(4, 0, 0), place, 1.5f));
    }

    [Fact]
    public void Slows_do_not_add_up_and_the_speeds_come_back_after_the_last()
    {
        CreatureBehaviour foe = Put("이슬방울", Team.Outside, 4);
        (double, double) Speeds() => (foe.Properties!.Double("공격속도"), foe.Properties.Double("이동속도"));
        var mist = Use<BlizzardBehaviour>("서리안개", foe);
        Run(2);
        Assert.Equal((.6, 1.2), Speeds());
        // The second mist comes 2 s into the first, and the first runs out while the second still
        // holds. Both together would give .36 and .72 if they multiplied. The checks at 3.9 and
        // 4.1 s enclose the end of the second, where 1 and 2 must return.
        mist.Immediate(foe, 8);
        Run(3.9);
        Assert.Equal((.6, 1.2), Speeds());
        Run(.2);
        Assert.Equal((1, 2), Speeds());
    }

    [Fact]
    public void Who_is_put_away_by_the_blow_itself_is_not_slowed()
    {
        CreatureBehaviour foe = Put("이슬방울", Team.Outside, 4), other = Put("이슬방울", Team.Outside, 4.2f);
        // Releases the foe from inside the blow, before the skill can go on to slow him. The
        // constructor of the base subscribed earlier, so the hit is on record by then. The slowed
        // neighbour proves that the mist did its work.
        SkillInteraction.Applied += (_, target) =>
        {
            if (target == foe) foe.Release();
        };
        Use<BlizzardBehaviour>("서리안개", foe);
        Until(() => other.Properties!.Double("이동속도") < 2);
        Assert.False(foe.Initialized);
    }

    [Theory]
    [InlineData("꽃바람", 6, 12)]
    [InlineData("달빛부메랑", 5, 9)]
    public void What_lasts_hits_once_in_each_interval(string key, double seconds, int hits)
    {
        CreatureBehaviour foe = Foe(1.7f);
        SkillBehaviour skill = Use<SkillBehaviour>(key, foe);
        // The two runs enclose the end: for 6 s they stop at 5.9, with the projectile still there,
        // and at 6.1, with it gone.
        Run(seconds - .1);
        Assert.Single(IProjectile.Projectiles);
        // During the flight only WhirlBladeBehaviour stays enabled; the other skill has finished
        // its own part and leaves the rest to its projectile.
        Assert.Equal(skill is WhirlBladeBehaviour, skill.Enabled);
        Run(.2);
        Assert.Equal((0, false), (IProjectile.Projectiles.Count, skill.Enabled));
        Assert.InRange(HitsOn(foe), hits, hits + 1);
    }

    [Fact]
    public void A_shield_goes_on_to_a_far_enemy_and_hits_both_again_on_its_way_back()
    {
        CreatureBehaviour near = Foe(3), far = Foe(7, .5f), aside = Foe(3, 5);
        SkillBehaviour skill = Use<ShieldThrowBehaviour>("방패던지기", near);
        ProjectileShield shield = Flying<ProjectileShield>().Single();
        Assert.Same(
            skill.Owner.Controller.Model!.GetSkinRenderer("방패")!.Worn!.Value.Picture, shield.shieldRenderer!.Sprite);
        Until(() => IProjectile.Projectiles.Count == 0);
        // One throw gives four hits, near and far on the way out and then in reverse. The enemy 5
        // to the side stays out of it, and the caster loses no life when the shield returns.
        Assert.Equal([near, far, far, near], Hits.Select(hit => hit.Target));
        Assert.Equal((0, Life), (HitsOn(aside), LifeOf(skill.Owner)));

        // A second throw, cut short: this projectile goes at once with its caster, unlike the
        // fireball in AttackTests.
        skill.Immediate(near, 8);
        Kill(skill.Owner);
        Assert.Empty(IProjectile.Projectiles);
    }

    [Fact]
    public void Sword_spirits_share_out_the_enemies_go_home_without_any_and_leave_in_time()
    {
        CreatureBehaviour[] foes = [Foe(3), Foe(3, 2), Foe(3, -2), Foe(5)];
        Use<SwordSpiritBehaviour>("별빛검무", foes[0]);
        Run(.1);
        // Four different targets among four spirits means that no enemy is chosen twice while
        // another is free.
        Assert.Equal(4, Flying<ProjectileSwordSpirit>().Select(spirit => spirit.TargetCreature).Distinct().Count());
        Until(() => foes.All(foe => HitsOn(foe) > 0), 3);

        foreach (CreatureBehaviour foe in foes) Kill(foe);
        // Gives the spirits a longer life once no enemy is left, so that they can get home and
        // stop, within 8 s, before their time runs out.
        Flying<ProjectileSwordSpirit>().ToList().ForEach(spirit => spirit.duration = 12);
        Until(
            () => Flying<ProjectileSwordSpirit>().All(spirit => spirit.Current == ProjectileSwordSpirit.State.Stop), 8);
        // All is also true for an empty sequence, so the count shows that the spirits are waiting
        // and have not merely vanished.
        Assert.Equal(4, Flying<ProjectileSwordSpirit>().Count());
        Until(() => IProjectile.Projectiles.Count == 0);
    }

    [Fact]
    public void A_whirlwind_hits_all_around_in_each_interval_and_ends_facing_as_it_began()
    {
        CreatureBehaviour ahead = Foe(2.5f), behind = Foe(-2.7f);
        var whirl = Caster<WhirlwindBehaviour>("회오리베기");
        Until(() => Hits.Count > 0);
        Until(() => !whirl.Enabled, 2.5);
        Assert.InRange(HitsOn(ahead), 5, 6);
        Assert.Equal(HitsOn(ahead), HitsOn(behind));
        // 90 degrees is the heading that Put gives each creature.
        Assert.Equal(90, whirl.Owner.Angles.Y, .1);
    }

    [Fact]
    public void A_steered_whirlwind_follows_the_stick_and_goes_back_for_its_target_when_that_is_let_go()
    {
        CreatureBehaviour foe = Foe(2.5f);
        var whirl = Caster<WhirlwindBehaviour>("회오리베기");
        // Long enough for a second of steering and up to two seconds of return, with the whirl
        // still enabled at the end.
        whirl.Properties["지속시간"] = 5.0;
        CreatureBehaviour hero = whirl.Owner;
        Joystick stick = StickFor(hero);
        Until(() => Hits.Count > 0);

        stick.OnPointerDown(new());
        // The drag is 100 long and points to (-.6, .8). At a speed of 2 for 1 s this makes (-1.2,
        // 1.6), with the y of the stick becoming the z of the field.
        stick.OnDrag(new() { Position = new(-60, 80), Dragging = true });
        Run(1);
        AssertNear(new(-1.2f, 0, 1.6f), hero.Position, within: .2f);

        stick.OnPointerUp(new());
        Until(() => Collision.Range(hero.Position, whirl.AttackRange, foe), 2);
        Assert.True(whirl.Enabled);
    }

    [Fact]
    public void A_slow_does_not_bring_back_a_speed_that_was_worked_out_anew_meanwhile()
    {
        CreatureBehaviour foe = Put("이슬방울", Team.Outside, 3);
        // Select is taken back so that the skill is not played again, which would slow the foe
        // anew and blur the check.
        Use<BlizzardBehaviour>("서리안개", foe, ("감속", .5), ("지속시간", 1.0)).Select = false;
        Until(() => foe.Properties!.Double("공격속도") == .5);
        // Written in the middle of the slow. When that ends after 1.0 s, the .8 must stand and not
        // be replaced by the old 1.0, while the untouched speed of movement returns to 2.0.
        foe.Properties!["공격속도"] = .8;
        Run(1.1);
        Assert.Equal((.8, 2.0), (foe.Properties.Double("공격속도"), foe.Properties.Double("이동속도")));
    }

    [Theory]
    [InlineData("회오리베기")]
    [InlineData("돌진")]
    public void Who_falls_in_the_midst_of_it_moves_again_once_he_is_revived(string key)
    {
        Foe(1.8f);
        var skill = Caster<SkillInterval>(key);
        Until(() => Hits.Count > 0);
        Kill(skill.Owner);
        Run(1);
        skill.Owner.Restore();
        skill.Owner.FSM!.Transition("홀드");
        skill.Owner.FSM.Transition("시작");
        // Clears the cooldown left by the interrupted play. The hits from before the death are
        // dropped as well, as they would fulfil the last condition at once.
        skill.ResetSkillTime();
        Hits.Clear();
        Until(() => Hits.Count > 0, 3);
    }

    [Fact]
    public void A_dash_takes_the_enemies_in_turn_and_stops_when_none_is_left()
    {
        CreatureBehaviour first = Foe(1.8f), second = Foe(4.5f, 3);
        var dash = Caster<ChargeBehaviour>("돌진");
        Until(() => Hits.Count == 2);
        Assert.Equal([first, second], Hits.Select(hit => hit.Target));
        // The second enemy stands at z = 3, so a forward direction with a clear share of Z shows
        // that the dash has turned from the first to him.
        Assert.True(dash.Owner.Forward.Z > .3f);
        Kill(first);
        Kill(second);
        Until(() => !dash.Enabled, .65);
        Vector3 stopped = dash.Owner.Position;
        Run(.3);
        AssertNear(stopped, dash.Owner.Position);
    }
}
