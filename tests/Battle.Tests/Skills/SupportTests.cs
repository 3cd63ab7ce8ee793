/*
 * Casts support skills on a test field and checks the buffs, healing, revival and summons that
 * follow. The tests put creatures down, make a skill with Caster or Use, move time on with Run or
 * Until, and compare values on both sides of a deadline. Hooks on Blackboard.Field and BattleHost
 * are set before the cast, because what they report starts with it.
 */
using Brix;
using Brix.IdleGame;

namespace Battle.Tests.Skills;

public sealed class SupportTests : SkillTest
{
    /// <summary>
    /// Rounding to six decimals lets a buff that was added and taken back as fractions compare
    /// equal to 0.
    /// </summary>
    private static double Buff(CreatureBehaviour creature) => Math.Round(creature.Properties!.Double("버프_공격력"), 6);

    /// <summary>
    /// The value monster is expected of both the tamed and the summoned creature, and the foe must
    /// stay at 0. The count told sums the notices of caster and companions: 포근한노래 reaches caster
    /// and partner, so 2.
    /// </summary>
    [Theory]
    [InlineData("달빛각성", 10, .3, 0, 0, 1)]
    [InlineData("포근한노래", 8, .15, .15, 0, 2)]
    [InlineData("펄펄함성", 10, 0, .2, 0, 1)]
    public void A_buff_reaches_its_own_and_is_given_back(
        string key, double seconds, double own, double mate, double monster, int told)
    {
        CreatureBehaviour partner = Put("D", Team.A, -2), tamed = Put("이슬방울", Team.A, -4),
            summoned = Put("등불정령", Team.A, -6), foe = Foe(30);
        SkillBehaviour skill = Caster<SkillBehaviour>(key);
        int notices = 0;
        Blackboard.Field.BuffTargets[skill.Owner] = (_, _, _) => notices++;
        foreach (CreatureBehaviour target in (CreatureBehaviour[])[partner, tamed, summoned])
            Blackboard.Field.BuffTargets[target] = Blackboard.Field.BuffTargets[skill.Owner];
        CreatureBehaviour[] all = [skill.Owner, partner, tamed, summoned, foe];

        Assert.True(skill.Immediate(foe, 1));
        // Stops .1 short of the end, then goes .1 past it: a buff of 10 seconds must stand at 9.9
        // and be gone at 10.1.
        Run(seconds - .1);
        Assert.Equal([own, mate, monster, monster, 0], all.Select(Buff));
        Run(.2);
        Assert.Equal([0, 0, 0, 0, 0], all.Select(Buff));
        Assert.Equal(skill is BerserkerBehaviour ? 0 : told, notices);

        // No time passes between this cast and the check, so the caster's death itself must end
        // the buffs.
        skill.Immediate(foe, 1);
        Kill(skill.Owner);
        Assert.Equal([0, 0, 0, 0, 0], all.Select(Buff));
    }

    [Fact]
    public void The_team_heal_waits_for_a_wound_and_passes_over_who_fell_meanwhile()
    {
        CreatureBehaviour hurt = Put("D", Team.A, -2), falling = Put("F", Team.A, 2);
        var heal = Caster<HealingAoEBehaviour>("회복");
        Assert.False(heal.IsReady);
        hurt.Properties!["생명력"] = 1L;
        Until(() => heal.Enabled);
        // Falls after the skill has begun but before the heal lands, so the heal must look again
        // at who is alive. The wounded one goes from 1 to 18_001, a heal of 18_000.
        Kill(falling);
        Run(1);
        Assert.Equal((18_001, 0), (LifeOf(hurt), LifeOf(falling)));
    }

    [Fact]
    public void The_last_one_standing_revives_the_hero_once()
    {
        CreatureBehaviour hero = Put("Player", Team.A, -2), partner = Put("D", Team.A, 2);
        var revival = Caster<SacrificeBehaviour>("다시일어나요");
        Kill(hero, -42);
        Assert.False(revival.IsReady);
        Kill(partner);
        Run(1);
        Assert.Equal((300, true, "정지", true), (LifeOf(hero), hero.OnField, hero.State, partner.IsDead));

        Kill(hero);
        Run(2);
        Assert.True(hero.IsDead);

        // The next field.
        foreach (CreatureBehaviour member in (CreatureBehaviour[])[revival.Owner, hero])
        {
            // Restore, hold and start together renew the spent revival. The partner stays dead, so
            // the owner is still the last one standing when the hero falls again.
            member.Restore();
            member.FSM!.Transition("홀드");
            member.FSM.Transition("시작");
        }
        Kill(hero);
        Assert.True(hero.IsDead);
        Run(1);
        Assert.False(hero.IsDead);
    }

    [Fact]
    public void A_summon_borrows_its_owners_strength_and_the_cooldown_waits_for_its_end()
    {
        List<(CreatureBehaviour Creature, string Key)> added = [];
        BattleHost.AddCreature = (creature, key) => added.Add((creature, key));
        var skill = Use<SalamanderBehaviour>("등불정령", Foe(2), ("인터벌", 1.0), ("지속시간", 3.0));
        (CreatureBehaviour sprite, string key) = Assert.Single(added);
        Assert.Equal(("Salamander", Team.A, 50), (key, sprite.Team.team, sprite.Properties!.Long("공격력")));
        AssertNear(new(0, 0, -1 - sprite.Data.radius), sprite.Position);

        // With a duration of 3 and an interval of 1, the sprite lives at 2.9 and is dead at 3.1.
        // The skill is ready at 4.1 and not before the sprite's end, so the interval counts from
        // that end and not from the cast.
        Run(2.9);
        Assert.Equal((false, false), (sprite.IsDead, skill.IsReady));
        Run(.2);
        Assert.Equal((true, false), (sprite.IsDead, skill.IsReady));
        Run(1);
        Assert.True(skill.IsReady);

        skill.Immediate(skill.Owner, 1);
        Assert.False(added[^1].Creature.IsDead);
        Kill(skill.Owner);
        Assert.True(added[^1].Creature.IsDead);
    }

    [Fact]
    public void Who_is_put_away_at_his_summons_end_has_died_and_leaves_no_obstacle()
    {
        CreatureBehaviour? sprite = null;
        BattleHost.AddCreature = (creature, _) => sprite = creature;
        CreatureBehaviour owner = Use<SalamanderBehaviour>("등불정령", Foe(2)).Owner;
        int deaths = 0;
        owner.AddEvent(CreatureTrigger.DeadTrigger, _ => deaths++);
        // The owner's death ends the sprite, whose handler releases the owner while that death is
        // still being handled. The death must still be told once, and both must leave the crowd,
        // hence crowd - 2.
        sprite!.AddEvent(CreatureTrigger.DeadTrigger, _ => owner.Release());
        int crowd = Engine.Crowd.Active.Agents.Count;
        Kill(owner);
        Assert.Equal((1, crowd - 2), (deaths, Engine.Crowd.Active.Agents.Count));
    }

    [Fact]
    public void Totems_stand_in_a_fan_until_the_last_is_gone_or_their_owner_is_restored()
    {
        CreatureBehaviour[] Totems() =>
            [.. Creatures.List.Where(creature => creature.Data.name == "꼬마장승" && !creature.IsDead)];
        List<CreatureBehaviour> added = [];
        BattleHost.AddCreature = (creature, _) => added.Add(creature);
        var skill = Caster<TotemBehaviour>("꼬마장승", 10);
        CreatureBehaviour foe = Foe(20);
        skill.Immediate(foe, 0);
        CreatureBehaviour[] totems = Totems();
        Assert.Equal(totems, added);
        AssertNear(new(3.1f, 0, -1.56f), totems[0].Position);
        AssertNear(new(4.9f, 0, -1.56f), totems[1].Position);
        Assert.All(totems, totem =>
            Assert.Equal((Life / 2, 60, "정지"), (LifeOf(totem), totem.Properties!.Long("공격력"), totem.State)));

        // One remaining totem keeps the skill on and its interval whole at 1. The interval may run
        // only once the second has fallen; .002 allows for the time until the check.
        Kill(totems[0]);
        Run(3);
        Assert.Equal((true, 1), (skill.Enabled, skill.IntervalLerp));
        Kill(totems[1]);
        Until(() => !skill.Enabled, 2);
        Assert.Equal(1, skill.IntervalLerp, .002);

        skill.Immediate(foe, 0);
        skill.Owner.Restore();
        Assert.Equal((0, false), (Totems().Length, skill.Enabled));

        // Whoever hears of the first one's death puts the others away.
        skill.ResetSkillTime();
        skill.Immediate(foe, 0);
        totems = Totems();
        totems[0].AddEvent(CreatureTrigger.DeadTrigger, _ => totems[1].Release());
        // Ending the skill kills the first totem, whose handler releases the second in the middle
        // of the clearing, so the clearing must bear a totem that is already gone.
        skill.Enabled = false;
        Assert.Equal((0, false), (Totems().Length, skill.Enabled));
    }
}
