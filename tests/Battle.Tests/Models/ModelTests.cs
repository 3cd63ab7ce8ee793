/*
 * Checks the figure of a creature: how its clips drive skills, how it turns, what it wears and how
 * its material effects end. Make builds the figure from a template, and the tests either hand it
 * to a controller or use it alone. The effects run on scene time, so the step counts decide what
 * is seen: 60 steps make about one second. What an effect or a state changes on the figure has to
 * be put back when it ends, which several tests check by comparing with the look before.
 */
using System.Numerics;
using Brix;
using Brix.IdleGame;
using Engine;

namespace Battle.Tests;

public sealed class ModelTests : CreatureTest
{
    [Fact]
    public void The_moments_of_the_model_that_it_has_now_drive_the_skill()
    {
        CreatureBehaviour hero = Fighter(Team.A, 0, Skill()), foe = Dummy(Team.Outside, 1.2f);
        Model old = Make(), model = Make();
        hero.Controller.Model = old;
        hero.Controller.Model = model;
        Step();
        // The replaced model still plays its attack, but its moments must no longer reach the
        // hero, so the foe keeps 100 life. The same clip on the current model lands one blow.
        old.Object.GetBelow<IAnimation>()!.Play(Clips.Attack);
        Step(40);
        Assert.Equal((100, "스킬", null), (Life(foe), hero.State, old.Object.Parent));

        hero.Controller.Animation(Clips.Attack);
        Step(40);
        Assert.Equal(90, Life(foe));
        hero.Team = new(Team.B);
        Assert.Equal([TeamLayer.TeamBLayer], model.Renderers.Select(renderer => renderer.Object.Layer));
    }

    /// <summary>
    /// The distance of the foe picks the state: at 9 the hero has to walk, at 1.2 he can use his
    /// skill at once. The stun is set by hand.
    /// </summary>
    [Theory]
    [InlineData("이동", 9)]
    [InlineData("스킬", 1.2f)]
    [InlineData("스턴", 9)]
    public void Whatever_a_state_does_to_the_figure_ends_with_it(string state, float foe)
    {
        CreatureBehaviour hero = Fighter(Team.A, 0, Skill());
        hero.Controller.Model = Make();
        hero.Properties!["이동속도"] = 3.0;
        hero.FSM!.Transition("홀드");
        string[] before = Look();

        Dummy(Team.Outside, foe);
        hero.Controller.Transition("시작");
        Step(5);
        if (state == "스턴") hero.Controller.Transition(state, 1f);
        Assert.Equal(state, hero.State);
        hero.Controller.Animation(Clips.Attack);
        // The attack clip is cut short here, so its traces have to be cleared by leaving the state
        // and not by the clip's end.
        hero.FSM.Transition("홀드");
        Step();
        Assert.Equal(before, Look());

        string[] Look() =>
        [
            $"{hero.Controller.Model!.Puppet.Clip?.Name} {hero.Controller.PlayAnimation!.GetSpeed(Clips.Idle)}",
            .. Appearance.Of(hero.Object),
        ];
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_turned_figure_stays_upright_and_its_sockets_change_sides(float side)
    {
        Model model = Make();
        model.Transform.EulerAngles = new(0, 90 * side, 0);
        Step();

        Vector3 shield = model.SocketTransform("방패")!.Position;
        // A yaw of 90 puts the shield at positive X, -90 at negative X. Z stays 0 because the
        // figure remains flat to the viewer and is mirrored, not turned.
        Assert.Equal((side < 0, (int)side, 0f), (model.Puppet.FacesLeft, MathF.Sign(shield.X), shield.Z));
        Assert.Equal(218.4f / 56 / 2, model.KeySockets["top"].Position.Y, 1e-3f);
    }

    [Fact]
    public void A_skin_takes_gear_or_a_template_and_can_be_hidden()
    {
        Model model = Make();
        SkinRenderer weapon = model.GetSkinRenderer("무기")!;
        List<object?> told = [];
        model.onSkinMesh += (_, content) => told.Add(content);
        SceneObject torch = SceneObject.Template("Torch", _ => { });

        model.SetSkinMesh("무기", torch, Color.White);
        // A template hangs under the renderer as a child and hides the skin itself, so IsShow is
        // false. A skin given by name removes that child again.
        Assert.Equal((false, 1), (model.IsShow("무기"), weapon.Object.Children.Count));
        model.SetSkinMesh("무기", "weapon_iron", Color.Black);
        Assert.Equal((true, 0, Color.Black), (model.IsShow("무기"), weapon.Object.Children.Count, weapon.Worn?.Color));
        model.Show("무기", false);
        Assert.False(model.IsShow("무기") || model.IsShow("날개"));
        // Show changes only visibility and tells nobody, so two calls of SetSkinMesh leave two
        // entries.
        Assert.Equal([torch, "weapon_iron"], told);
    }

    [Fact]
    public void A_flash_is_not_restarted_and_a_dissolved_figure_stays_hidden_until_its_next_life()
    {
        Model model = Make();
        MaterialEffectOwner effects = model.Object.Get<MaterialEffectOwner>()!;
        effects.MatcapEffect();
        Step(6);
        // The flash is still visible after 6 steps, so one restarted here would also be visible 5
        // steps later. It must be gone by then, which proves that the second call left the first
        // one running.
        effects.MatcapEffect();
        Assert.InRange(model.Puppet.Flash.A, .01f, .5f);
        Step(5);
        Assert.Equal(Color.Clear, model.Puppet.Flash);

        effects.DissolveEffect();
        Step(14);
        Assert.InRange(model.Puppet.Dissolve, .3f, .7f);
        Step(20);
        Assert.False(model.Renderers[0].Enabled);
        // Turning the effects off is what brings a dissolved figure back; time alone leaves it
        // hidden.
        effects.Enabled = false;
        Assert.Equal((true, 0), (model.Renderers[0].Enabled, model.Puppet.Dissolve));
    }

    [Fact]
    public void Each_custom_effect_is_restored_once_at_its_time_or_when_it_is_cut_short()
    {
        Model model = Make();
        MaterialEffectOwner effects = model.Object.Get<MaterialEffectOwner>()!;
        List<string> restored = [];
        effects.AlphaFadeIn(.5f, BlackboardQ5.ShaderPropertyTintColor, isMatcap: true);
        effects.SetCustom(_ => { }, _ => restored.Add("short"), 1);
        effects.SetCustom(material => material.Matcap = new Color(0, 0, 1), _ => restored.Add("long"), 3);

        // 15 steps are a quarter of a second, half of the fade of .5. After 60 more, 1.25 seconds
        // have passed: the effect of 1 second is over and the one of 3 is not.
        Step(15);
        Assert.Equal(.5f, model.Puppet.Color.A, .01f);
        Step(60);
        Assert.Equal(["short"], restored);
        Assert.Equal(new Color(0, 0, 1), model.Puppet.Color);
        effects.AlphaFadeIn(9, BlackboardQ5.ShaderPropertyTintColor, isMatcap: false);
        // Switching the object off cuts the long effect and the fade of 9 seconds short. The 180
        // steps that follow outlast the long effect's own time, so a second restore would show up
        // in the list.
        model.Object.Active = false;
        model.Object.Active = true;
        Step(180);
        Assert.Equal(["short", "long"], restored);
        Assert.Equal((Color.White, Color.Clear), (model.Puppet.Color, model.Puppet.Flash));
        effects.MatcapEffect();
        Assert.Equal(1, model.Puppet.Color.A);
    }

    private static Model Make() =>
        SceneObject.Blueprint("Model", root => ModelTemplate.Build(root, "hero_sleepy", .5f)).Get<Model>()!;
}
