/*
 * Covers the skills that strike or shoot: the pace of swings, stuns, volleys, cooldowns, the fan
 * of coins and what happens when a skill throws. Most tests let a caster from SkillTest fight a
 * foe that stands still, and work out the pace from the times kept in Hits. Others drive a
 * behaviour by hand through Enabled, Impact, Immediate or UpdateSkillTime, to reach states that a
 * normal fight would not show reliably.
 */
using System.Numerics;
using Brix;
using Brix.IdleGame;

namespace Battle.Tests.Skills;

public sealed class AttackTests : SkillTest
{
    [Theory]
    [InlineData("근접공격", 1.0, 1, .44)]
    [InlineData("근접공격", 2.0, 1, .22)]
    [InlineData("근접공격", 2.0, 1, .22, true)] // through the stick of the player
    [InlineData("별마법탄", .5, 1, .88)]
    [InlineData("뚜껑휘두르기", .5, 1, .88)]
    [InlineData("세갈래화살", .5, 3, .88)]
    public void Swings_follow_each_other_at_the_attack_speed(string key, double speed, int hitsEach, double apart,
        bool withStick = false)
    {
        CreatureBehaviour striker = Caster<SkillBehaviour>(key).Owner;
        striker.Properties!["공격속도"] = speed;
        if (withStick) StickFor(striker);
        Foe(1.8f);
        Until(() => Hits.Count > 4 * hitsEach);
        // Compares the first hit of the fifth swing with the first hit of all, which spans four
        // gaps. With three arrows a swing that is index 12. The expected gap is .44 s divided by
        // the attack speed, so .5 gives .88.
        Assert.Equal(apart, (Hits[4 * hitsEach].Time - Hits[0].Time) / 4, .025);
    }

    [Theory]
    [InlineData("근접공격")]
    [InlineData("별마법탄")]
    [InlineData("뚜껑휘두르기")]
    [InlineData("세갈래화살")]
    public void A_waiting_stun_ends_the_chain_of_swings(string key)
    {
        CreatureBehaviour striker = Caster<SkillBehaviour>(key).Owner;
        Foe(1.8f);
        Run(.1);
        // Asked for in the middle of a swing, so the stun has to wait for its turn. It must come
        // within .5 s although an enemy is still in reach.
        striker.Controller.Transition("스턴", 1f);
        Until(() => striker.State == "스턴", .5);
        BrixPoolManager.ManagerObjectPool stars = BrixPoolManager.SpawnManagers["Effects/Stun"];
        // The pool counts the stars in use: one while the stun lasts, none after it. A count left
        // at 1 would mean an effect that was never given back.
        Assert.Equal(1, stars.refCount);
        Until(() => striker.State != "스턴", 1.1);
        Assert.Equal(0, stars.refCount);
    }

    [Fact]
    public void Lightning_strikes_between_the_swings_and_leaves_their_clip_alone()
    {
        CreatureBehaviour hero = Caster<SkillBehaviour>("근접공격").Owner;
        Foe(1.8f);
        Until(() => Hits.Count == 2);
        hero.GetSkill("번개").behaviour!.Select = true;
        Until(() => Hits.Count == 8);
        // Of the eight hits one is the lightning and seven are swings. Their gaps must stay at .44
        // s, also across the moment when the lightning struck.
        Assert.Equal(1, Hits.Count(hit => hit.Skill == "번개"));
        double[] swings = [.. Hits.Where(hit => hit.Skill == "근접공격").Select(hit => hit.Time)];
        Assert.All(swings.Zip(swings.Skip(1)), pair => Assert.Equal(.44, pair.Second - pair.First, .025));
        Assert.Equal("스킬", hero.State);
    }

    [Fact]
    public void A_sweep_hits_everybody_ahead_once_and_nobody_behind()
    {
        CreatureBehaviour[] foes = [Foe(1.6f), Foe(1.2f, 1.6f), Foe(-1.9f)];
        Caster<AreaAttackBehaviour>("뚜껑휘두르기");
        Run(.45);
        Assert.Equal([1, 1, 0], foes.Select(HitsOn));
    }

    [Fact]
    public void A_volley_goes_through_its_list_and_begins_it_anew_with_each_play()
    {
        var volley = Caster<ProjectilesBehaviour>("세갈래화살");
        CreatureBehaviour foe = Foe(5);
        // The list holds three shots. Five impacts give 0, 1, 2, 0, 1; the next play starts over
        // and gives 0, which makes 012010.
        foreach (int impacts in (int[])[5, 1])
        {
            volley.Target = foe;
            volley.Enabled = true;
            for (int i = 0; i < impacts; i++) volley.Impact();
            volley.Enabled = false;
        }
        Assert.Equal("012010", string.Concat(IProjectile.Projectiles.Select(shot => shot.Object.Name)));
    }

    [Fact]
    public void A_fireball_whose_target_fell_takes_the_nearest_is_thrown_once_and_outlives_its_caster()
    {
        var fireball = Caster<FireballBehaviour>("화염구");
        CreatureBehaviour first = Foe(3), far = Foe(-20);
        // The caster has begun but not yet thrown. With the first target dead, the fireball has to
        // go to the one who is left, 20 behind.
        Run(.2);
        Kill(first);
        Until(() => IProjectile.Projectiles.Count == 1);
        // A second impact within the same play must not throw another one.
        fireball.Impact();
        Assert.Single(IProjectile.Projectiles);
        Kill(fireball.Owner);
        Run(3);
        // The loss of 300 is a blow of strength 3, landed after the death of the caster.
        Assert.Equal(Life - 300, LifeOf(far));
    }

    [Fact]
    public void A_cooldown_runs_from_the_start_of_the_play_and_tells_of_it()
    {
        var lightning = Caster<SatelliteAttackBehaviour>("번개");
        List<float> told = [];
        lightning.onUpdatedSkillTime += () => told.Add(lightning.IntervalLerp);
        lightning.Immediate(Foe(3), 8);
        // Half of the cooldown is left after 4.5 s, so the whole is 9 s. It is not ready at 8.9 s
        // and ready at 9.05 s.
        Run(4.5);
        Assert.Equal(.5, lightning.IntervalLerp, .001);
        Run(4.4);
        Assert.False(lightning.IsReady);
        Run(.15);
        Assert.Equal((true, 0), (lightning.IsReady, lightning.IntervalLerp));

        lightning.UpdateSkillTime();
        lightning.ResetSkillTime();
        lightning.Properties["인터벌"] = 0.0;
        lightning.UpdateSkillTime();
        // The listener is called at changes and not at each step: 1 from Immediate, 1 from
        // UpdateSkillTime, 0 from the reset, and 0 from the last update because an interval of
        // zero leaves nothing to wait for.
        Assert.Equal([1, 1, 0, 0], told);
        Assert.True(lightning.IsReady);
    }

    /// <summary>
    /// A count of 0 still throws one coin straight ahead, which hits and stuns, but the amount paid
    /// is 0. Further coins go in turn to either side, so an even number leaves one side with a coin
    /// more.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 0f })]
    [InlineData(4, new[] { 0f, -15, 15, -30 })]
    [InlineData(5, new[] { 0f, -15, 15, -30, 30 })]
    public void Coins_fly_in_a_fan_and_are_paid_for(int count, float[] degrees)
    {
        List<int> paid = [];
        BattleHost.MoneyThrow = (_, coins) => paid.Add(coins);
        ((MoneyThrowData)SkillCatalogue.Find("돈던지기")).angleRange = new(30, 30);
        CreatureBehaviour foe = Foe(4);
        Use<MoneyThrowBehaviour>("돈던지기", foe, ("갯수", count));

        IEnumerable<Vector3> ways = Flying<Projectile>().Select(coin => coin.Goal - coin.Transform.Position);
        // Z is negated because a growing turn about Y leads from +X towards -Z.
        Assert.Equal(degrees, ways.Select(way => MathF.Round(float.RadiansToDegrees(MathF.Atan2(-way.Z, way.X)))));
        Assert.Equal([count], paid);
        Run(1);
        Assert.Equal((degrees.Length, "스턴"), (HitsOn(foe), foe.State));
    }

    [Fact]
    public void The_fan_of_coins_widens_with_their_number()
    {
        var skill = Caster<MoneyThrowBehaviour>("돈던지기");
        var data = (MoneyThrowData)skill.Data;
        Assert.Equal((3, 3, 18), (skill.Properties.Int("갯수"), data.minCount, data.maxCount));
        // Grows evenly from 55 at 3 coins to 85 at 18, so by 2 degrees a coin: 6 coins give 55 + 3
        // * 2 = 61. Numbers outside that range are held at its ends, as 0 and 30 show.
        Assert.Equal([55, 55, 61, 85, 85], new[] { 0, 3, 6, 18, 30 }.Select(count => MathF.Round(data.Fan(count))));
    }

    [Theory]
    [InlineData("근접공격")]
    [InlineData("화염구")]
    [InlineData("회오리베기")]
    [InlineData("돌진")]
    [InlineData("뚜껑휘두르기")]
    [InlineData("꽃바람")]
    [InlineData("달빛부메랑")]
    [InlineData("달빛각성")]
    public void A_failing_skill_is_logged_and_the_fight_goes_on(string key)
    {
        SkillBehaviour failing = Caster<SkillBehaviour>(key);
        SkillInteraction.Applied += (skill, _) =>
        {
            if (skill.Name == key) throw new InvalidOperationException("broken");
        };
        CreatureBehaviour foe = Foe(1.8f);
        if (failing.IsImmediate) failing.Immediate(foe, 9);
        // A second caster whose skill is sound; his hits show that the failure next to him does
        // not stop the loop.
        Caster<SkillBehaviour>("별마법탄", -4);
        Run(1.5);
        Assert.Contains("broken", TakeLog()[0]);

        failing.Select = false;
        failing.Owner.FocusSkill = default;
        // Switches off a play that has no interval, while one that has it must come to its own end
        // within the next 3 s.
        failing.Enabled &= failing is IInterval;
        Run(3);
        Assert.False(failing.Enabled);
        Assert.Equal("정지", failing.Owner.State);
        Assert.InRange(Hits.Count(hit => hit.Skill == "별마법탄"), 8, 10);
        // Drops what the failing skill has logged since the first look, as Dispose fails on lines
        // that are left.
        TakeLog();
    }
}
