/*
 * Checks how a Joystick takes a hero's steering over from his own controller and gives it back.
 * The constructor builds a fighter with one plain and one immediate skill, and a stick whose arrow
 * and knob hang under one scene object. The tests feed pointer events by hand and call Step where
 * time has to pass. Drag counts from the pressed point, so it needs an OnPointerDown at that same
 * point before it.
 */
using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Battle.Tests;

public sealed class JoystickTests : CreatureTest
{
    private static readonly Vector2 pressed = new(200, 300);

    private readonly CreatureBehaviour hero;
    private readonly Joystick stick;

    public JoystickTests()
    {
        // Range 9 covers the foe at distance 5 in the second test, which is too far for the plain
        // skill with range 1.
        ProbeData lightning = Skill(9);
        lightning.Immediate = true;
        lightning.Waits = true;
        hero = Fighter(Team.A, 0, Skill(), lightning);
        SceneObject surface = new("Surface", rect: true), whole = new("Stick", surface, rect: true);
        RectTransform Part(string name) => new SceneObject(name, whole, rect: true).Rect!;
        stick = surface.Add(new Joystick
        {
            joytick = whole.Rect!,
            arraw = Part("Arrow"),
            handle = Part("Knob"),
            Target = hero.Controller,
        });
    }

    [Fact]
    public void Beyond_its_threshold_the_hero_walks_past_every_enemy_until_it_is_let_go()
    {
        CreatureBehaviour foe = Dummy(Team.Outside, 1.3f);
        stick.OnPointerDown(new() { Position = pressed });
        // At 49 the knob follows the finger, but there is no arrow yet and the hero stands. At 80
        // the knob is held at 50, and up on the screen becomes +Z on the field.
        Drag(0, 49);
        Assert.Equal((new Vector2(0, 49), false, "정지"),
            (stick.handle.AnchoredPosition, stick.arraw.Object.Active, hero.State));
        Drag(0, 80);
        Assert.Equal(
            (new Vector2(0, 50), true, Vector3.UnitZ),
            (stick.handle.AnchoredPosition, stick.arraw.Object.Active, stick.Forward));

        Step(60);
        Assert.Equal(("이동", 100), (hero.State, Life(foe)));
        Assert.InRange(hero.Position.Z, 1.7f, 2.1f);
        // As after a skill, or on the next field.
        hero.FSM!.Transition("정지");
        // The stick is still held, so a state set from elsewhere has to give way to walking within
        // two steps.
        Step(2);
        Assert.Equal("이동", hero.State);

        stick.OnPointerUp(new());
        Step(60);
        Assert.Equal(("스킬", false), (hero.State, stick.joytick.Object.Active));
    }

    [Theory]
    [InlineData(true, 90)]
    [InlineData(false, 100)]
    public void Without_auto_move_he_stays_and_immediate_skills_follow_the_setting(bool autoSkill, long foeLife)
    {
        // With the setting on, one blow of 10 leaves 90 life while the hero stays in the same
        // state.
        BattleHost.AutoSkill = () => autoSkill;
        stick.AutoMove = false;
        CreatureBehaviour foe = Dummy(Team.Outside, 5);
        Step(5);
        Assert.Equal(("정지", foeLife), (hero.State, Life(foe)));

        stick.OnPointerDown(new() { Position = pressed });
        Drag(0, 80);
        Step(5);
        Assert.Equal("이동", hero.State);
        stick.OnPointerUp(new());
        Assert.Equal("정지", hero.State);
    }

    [Fact]
    public void It_gives_the_brain_back_while_it_is_off_and_forgets_a_released_creature()
    {
        var state = (IControllerOwner)hero.FSM!.FindState("정지")!;
        stick.Object.Active = false;
        Assert.Same(hero.Controller, state.Controller);
        stick.Target = hero.Controller;
        Assert.Same(stick, state.Controller);

        hero.Controller.Transition("홀드");
        stick.OnPointerDown(new() { Position = pressed });
        Assert.False(stick.joytick.Object.Active);
        CreatureBehaviour next = Fighter(Team.A, 3, Skill());
        stick.Target = next.Controller;
        // The stick has moved on to the next creature, so the hero's release must not touch
        // Target. The release of the current target clears LastTarget too.
        hero.Release();
        Assert.Same(next.Controller, stick.Target);
        next.Release();
        Assert.Equal((null, null), (stick.Target, stick.LastTarget));
    }

    private void Drag(float x, float y) =>
        stick.OnDrag(new() { Position = pressed + new Vector2(x, y), Dragging = true });
}
