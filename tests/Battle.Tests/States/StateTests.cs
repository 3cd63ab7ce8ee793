/*
 * Drives creatures through standing, walking, skills, stun, hold and death, one step at a time.
 * Fighter and Dummy put creatures on the field, and Striking gives a hero already in the middle of
 * a blow. Events sent through Controller obey its rules for waiting and refusal, while those sent
 * to FSM go straight to the graph, which some tests use to cut a skill short.
 */
using Brix.IdleGame;
using Engine;

namespace Battle.Tests;

public sealed class StateTests : CreatureTest
{
    [Fact]
    public void A_creature_walks_into_range_strikes_and_goes_on_to_the_next()
    {
        CreatureBehaviour hero = Fighter(Team.A, 0, Skill(hit: "#생명력 = 0"));
        CreatureBehaviour near = Dummy(Team.Outside, 3), far = Dummy(Team.Outside, -6);
        Step();
        Assert.Equal("이동", hero.State);
        Step(60);
        Assert.Equal(("스킬", near), (hero.State, SkillOf(hero).Target));
        Assert.InRange(hero.Position.X, 1.5f, 1.65f);

        // Impact lands the blow, whose expression sets the target's life to 0, and Attacked ends
        // it. The hero then stands until later steps turn him to the far one at x = -6.
        hero.Controller.Impact();
        hero.Controller.Attacked();
        Assert.Equal(("정지", "죽음", false), (hero.State, near.State, near.OnField));
        Step(10);
        Assert.True(hero.Forward.X < -.9f);

        far.Controller.TryDead();
        Step();
        Assert.Equal("정지", hero.State);
    }

    [Fact]
    public void One_who_comes_no_nearer_to_his_target_turns_to_the_nearest()
    {
        CreatureBehaviour hero = Fighter(Team.A, 0, Skill()), fleeing = Dummy(Team.Outside, 4);
        // At this speed the hero cannot catch up with a target that walks away to x = 99.
        hero.Properties!["이동속도"] = .1;
        fleeing.Controller.Destination = new(99, 0, 0);
        Step();
        CreatureBehaviour near = Dummy(Team.Outside, 0, 1.2f);
        // The near one is only 1.2 away, close enough to strike, so still walking after 30 steps
        // shows that the hero keeps to his first target for a while. Within 20 more he must have
        // given it up.
        Step(30);
        Assert.Equal("이동", hero.State);
        Step(20);
        Assert.Same(near, SkillOf(hero).Target);
    }

    [Fact]
    public void One_who_is_stunned_on_his_way_stops_and_then_walks_on()
    {
        CreatureBehaviour hero = Fighter(Team.A, 0, Skill());
        Dummy(Team.Outside, 9);
        Step();
        hero.Controller.Transition("스턴", .5f);
        Assert.Equal("스턴", hero.State);
        // Half a second of stun is 30 steps, so 33 leave a few for walking on.
        Step(33);
        Assert.Equal("이동", hero.State);
    }

    [Fact]
    public void One_that_cannot_walk_waits()
    {
        CreatureBehaviour post = Fighter(Team.A, 0, Skill());
        post.Properties!["이동속도"] = 0.0;
        Dummy(Team.Outside, 3);
        Step(5);
        Assert.Equal("정지", post.State);
    }

    [Fact]
    public void During_a_skill_only_the_last_event_waits_and_stop_is_dropped()
    {
        CreatureBehaviour hero = Striking();
        List<string> told = [];
        // The blow is still under way, so hold is put in reserve; stun then replaces it, and
        // hold's callback never runs. Stop neither runs nor pushes stun out. Attacked ends the
        // blow and lets the stun begin.
        hero.Controller.Transition("홀드", () => told.Add("hold"));
        hero.Controller.Transition("스턴", .5f, () => told.Add("stun"));
        hero.Controller.Transition("정지", () => told.Add("stop"));
        Assert.Equal(("스킬", true), (hero.State, hero.Controller.HasReservedEvent));

        hero.Controller.Attacked();
        Assert.Equal("스턴", hero.State);
        Assert.Equal(["stun"], told);
        Step(29);
        Assert.Equal("스턴", hero.State);
        Step(2);
        Assert.NotEqual("스턴", hero.State);
    }

    [Fact]
    public void What_waits_for_a_skill_that_is_cut_short_goes_with_it()
    {
        CreatureBehaviour hero = Striking();
        hero.Controller.Transition("스턴", 1f);
        // Goes past the controller, which would only reserve the hold until the blow is over.
        hero.FSM!.Transition("홀드");
        hero.Controller.Transition("시작");
        Step();
        Assert.Equal(("스킬", false), (hero.State, hero.Controller.HasReservedEvent));
    }

    [Fact]
    public void Who_is_held_or_will_be_after_his_blow_begins_no_skill()
    {
        ProbeData thunder = Skill(2);
        thunder.Immediate = true;
        CreatureBehaviour hero = Striking(thunder), foe = Creatures.List.Single(creature => creature != hero);
        List<long> lives = [];
        // Three rounds: hold is in reserve, hold has begun, hold is over. The foe's life is set
        // back to 100 in each, so an entry shows that round's damage alone, and only the last may
        // fall to 80.
        foreach (Action next in (Action[])[
            () => hero.Controller.Transition("홀드"), hero.Controller.Attacked, () => hero.Controller.Transition("시작")])
        {
            next();
            foe.Properties!["생명력"] = 100L;
            hero.Controller.ImmediateSkill(foe);
            hero.Controller.PlaySkill(hero.Skills[1]);
            lives.Add(Life(foe));
        }
        Assert.Equal([100, 100, 80], lives);
    }

    [Fact]
    public void A_skill_cut_short_by_hold_is_off_and_leaving_hold_makes_every_skill_ready()
    {
        ProbeData slow = Skill();
        // Waits keeps the second skill enabled after its start, so there is something for hold to
        // interrupt.
        slow.Waits = true;
        CreatureBehaviour hero = Striking(slow);
        Assert.True(SkillOf(hero, 1).Enabled);

        hero.FSM!.Transition("홀드");
        Assert.False(SkillOf(hero, 1).Enabled || SkillOf(hero, 1).IsReady);
        hero.Controller.Transition("시작");
        Assert.True(SkillOf(hero, 1).IsReady);
    }

    [Fact]
    public void A_veto_keeps_alive_and_the_dead_take_only_hold_and_stay_off_the_field()
    {
        CreatureBehaviour hero = Striking();
        // Kept in a variable because the same delegate is needed again to take the check away.
        Func<bool> veto = () => false;
        hero.Controller.AddDeadCheck(veto, true);
        hero.Controller.TryDead();
        Assert.Equal("스킬", hero.State);

        hero.Controller.AddDeadCheck(veto, false);
        hero.Controller.Transition("스턴", 1f, () => Assert.Fail("A reservation must go with the skill."));
        hero.Controller.TryDead();
        hero.Controller.Transition("시작", () => Assert.Fail("The dead take no such event."));
        hero.Controller.Transition("홀드");
        Assert.Equal("홀드", hero.State);
        // Leaving hold must not bring the dead back, even when the event goes straight to the
        // graph. The only agent left in the crowd is the foe.
        hero.FSM!.Transition("시작");
        Assert.Equal((true, false), (hero.IsDead, hero.OnField));
        Assert.Single(Crowd.Active.Agents);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_failing_skill_is_logged_and_its_creature_fights_on(bool immediate)
    {
        ProbeData broken = Skill();
        broken.Waits = true;
        broken.Immediate = immediate;
        CreatureBehaviour hero = Fighter(Team.A, 0, Skill(), broken);
        // Throws after updating the skill time. The failure must end this skill alone, so the
        // plain one at index 0 is enabled afterwards. Distinct allows the same entry to be logged
        // more than once in the three steps.
        SkillOf(hero, 1).OnAttack = () =>
        {
            ((IInterval)SkillOf(hero, 1)).UpdateSkillTime();
            throw new InvalidOperationException("broken");
        };
        Dummy(Team.Outside, 1.2f);
        Step(3);

        Assert.Equal(["InvalidOperationException: broken"], TakeLog().Distinct());
        Assert.Equal((true, false), (SkillOf(hero).Enabled, SkillOf(hero, 1).Enabled));
    }

    /// <summary>
    /// One step with a foe at 1.2 is enough to start the blow. The plain skill has index 0, so
    /// those passed in begin at 1.
    /// </summary>
    private CreatureBehaviour Striking(params ProbeData[] more)
    {
        CreatureBehaviour hero = Fighter(Team.A, 0, [Skill(), .. more]);
        Dummy(Team.Outside, 1.2f);
        Step();
        return hero;
    }
}
