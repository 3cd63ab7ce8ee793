/*
 * Checks how controllers choose skills and targets. Fighters carry their skills in the order
 * given, and the tests address them by that index: Skill makes one without a cooldown, Waiting one
 * with it. Select decides whether a skill may be chosen by itself, UpdateSkillTime starts its
 * cooldown and ResetSkillTime ends it.
 */
using Brix.IdleGame;

namespace Battle.Tests;

public sealed class BrainTests : CreatureTest
{
    [Fact]
    public void A_picked_skill_with_a_cooldown_stays_picked_and_else_the_last_ready_one_wins()
    {
        // Skill 3 is immediate and so is passed over: the last ready one is 2.
        CreatureBehaviour hero = Fighter(Team.A, 0, Skill(), Waiting(), Waiting(), Waiting(immediate: true));
        int Pick(int focus)
        {
            hero.FocusSkill = hero.Skills[focus];
            return hero.Skills.IndexOf(hero.Controller.AutoSelect());
        }

        // Skill 0 has no cooldown, so focusing it leaves the choice open and 2 wins; skill 1 has
        // one and is kept.
        Assert.Equal((2, 1), (Pick(0), Pick(1)));
        ((IInterval)SkillOf(hero, 1)).UpdateSkillTime();
        // Skill 1 is cooling down now, so the focus no longer holds it.
        Assert.Equal(2, Pick(1));
        SkillOf(hero, 0).Select = false;
        SkillOf(hero, 2).Select = false;
        // With 0 and 2 switched off, the focused skill is returned even while it cools down.
        Assert.Equal(1, Pick(1));
    }

    [Fact]
    public void A_skill_used_by_hand_cuts_the_basic_attack_short_but_no_other()
    {
        CreatureBehaviour hero = Fighter(Team.A, 0, Skill(2), Waiting(), Waiting(), Waiting(range: .1f));
        // Switched off for one step, so that the hero begins with the basic attack; afterwards
        // they are allowed again.
        foreach (int index in (int[])[1, 2, 3]) SkillOf(hero, index).Select = false;
        Dummy(Team.Outside, 1.2f);
        Step();
        foreach (int index in (int[])[1, 2, 3]) SkillOf(hero, index).Select = true;

        // The foe at 1.2 is beyond this skill's range of 0.1. The next refusal comes from the
        // cooldown instead.
        Assert.False(hero.Controller.PlaySkill(hero.Skills[3]));
        ((IInterval)SkillOf(hero, 1)).UpdateSkillTime();
        Assert.False(hero.Controller.PlaySkill(hero.Skills[1]));
        ((IInterval)SkillOf(hero, 1)).ResetSkillTime();
        Assert.True(hero.Controller.PlaySkill(hero.Skills[1]));
        // Skill 1 is running now, and only the basic attack gives way.
        Assert.False(hero.Controller.PlaySkill(hero.Skills[2]));
        Assert.Equal([false, true, false, false], hero.Skills.Select(skill => skill.behaviour!.Enabled));
        Assert.NotNull(SkillOf(hero, 1).Target);
    }

    [Fact]
    public void An_immediate_skill_runs_its_moments_in_one_call_and_is_never_aimed_at_a_friend()
    {
        CreatureBehaviour hero = Fighter(Team.A, 0, Skill(), Waiting(immediate: true)), foe = Dummy(Team.Outside, 2);
        List<eSkillEvent> moments = [];
        foreach (eSkillEvent moment in Enum.GetValues<eSkillEvent>())
            SkillOf(hero, 1).AddSkillEvent(moment, () => moments.Add(moment));

        // The hero is passed as the target, yet the foe takes the 10 damage. No step follows, so
        // all moments must come within this call.
        hero.Controller.ImmediateSkill(hero);

        Assert.Equal((100, 90), (Life(hero), Life(foe)));
        Assert.Equal("Enable Attack Attack Impact Interacted Disable", string.Join(' ', moments));
    }

    /// <summary>
    /// The heal reaches 3. A healthy friend at 4 is left alone and one at 6 is followed. With equal
    /// injuries the friend goes before the hero, and someone at 0 life is not tended at all.
    /// </summary>
    [Theory]
    [InlineData(100, 100, 2, 2, "nobody")]
    [InlineData(100, 100, 9, 6, "hero")]
    [InlineData(100, 100, 2, 6, "friend")]
    [InlineData(100, 100, 2, 4, "nobody")] // at rest it lets the healthy stray by 1
    [InlineData(60, 40, 9, 2, "friend")]
    [InlineData(40, 40, 2, 2, "friend")]
    [InlineData(90, 0, 2, 2, "hero")]
    public void A_healer_tends_the_most_injured_and_else_keeps_up_with_its_own_hero(
        long heroLife, long friendLife, float heroAt, float friendAt, string chosen)
    {
        ProbeData heal = Skill(3, flag: SkillData.Flag.Buff);
        heal.ForFriends = true;
        CreatureBehaviour healer = Fighter<HealerController>(Team.B, 0, heal, Skill(3));
        // The friend stands on the other side of the healer, and the foe nearer than both, so a
        // heal that ignored teams would choose the foe.
        CreatureBehaviour hero = Dummy(Team.B, heroAt, kind: CreatureData.Hero),
            friend = Dummy(Team.B, -friendAt, kind: "friend"), foe = Dummy(Team.Outside, 1, 1);
        (hero.Properties!["생명력"], friend.Properties!["생명력"]) = (heroLife, friendLife);

        CreatureBehaviour? target = healer.Controller.GetNearTarget(SkillOf(healer));

        Assert.Equal(chosen, target == hero ? "hero" : target?.Data.name ?? "nobody");
        Assert.Same(foe, healer.Controller.GetNearTarget(SkillOf(healer, 1)));
        // Healthy companions are only followed: the heal counts as in range just when somebody is
        // hurt.
        Assert.Equal(Math.Min(heroLife, friendLife) < 100, healer.Controller.CheckAttackRange(SkillOf(healer), target));
    }

    private ProbeData Waiting(bool immediate = false, float range = 2)
    {
        ProbeData skill = Skill(range);
        skill.Waits = true;
        skill.Immediate = immediate;
        return skill;
    }
}
