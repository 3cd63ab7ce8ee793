using System.Numerics;
using Brix;
using Brix.IdleGame;
using Engine;
using Engine.Backend;
using Battlefield = Brix.IdleGame.Blackboard.Field;

namespace Game.Tests.World;

public sealed class LifeSignTests : PartyTest
{
    private CreatureBehaviour monster;

    public LifeSignTests()
    {
        Brix.IdleGame.Blackboard.Initialize();
        Scenes.LoadAlone("Fight", () => LifeSigns.Compose());
        monster = Brix.Q5.Manager.Instance.SpawnMonster("이슬방울", 1, null, Vector3.UnitX, Quaternion.Identity)!;
        monster.Properties!["생명력"] = 200L;
        monster.Properties["생명력_최대"] = 200L;
        monster.OnField = true;
    }

    private HPBar Bar => HPBar.Find(monster)!;

    [Theory]
    [InlineData(50, .25f, true)]
    [InlineData(200, 1, false)]
    [InlineData(250, 1, false)]
    [InlineData(0, 0, false)]
    [InlineData(-9, 0, false)]
    public void A_bar_is_shown_while_life_is_neither_full_nor_gone(long life, float share, bool shown)
    {
        Hit("100");
        Assert.Equal((true, .5f, 1f), (Bar.Show, Bar.up.Value, Bar.down.Value));
        Frame(3);
        HPBar bar = Bar;

        Hit($"0 + {life}".Replace("+ -", "- "));
        Assert.Equal(share, bar.Value);
        Frame(70);

        Assert.Equal(shown, bar.Show);
    }

    [Fact]
    public void No_bar_lies_behind_what_hangs_over_the_fight()
    {
        Camera camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<FieldCamera>().Object.Get<Camera>()!;
        float chip = Screen.Height;
        HPBar.Uncovered = () => new(0, 0, Screen.Width, chip);
        Frame(2);
        float usual = camera.WorldToScreen(monster.Position + Vector3.UnitY * monster.Data.height).Y;
        Assert.Equal(usual, camera.WorldToScreen(Bar.Transform.Position).Y, 1f);

        chip = usual - 40;
        Frame();

        Assert.InRange(camera.WorldToScreen(Bar.Transform.Position).Y, chip - 30, chip - 1);
        HPBar.Uncovered = null;
        Frame();
        Assert.Equal(usual, camera.WorldToScreen(Bar.Transform.Position).Y, 1f);
    }

    [Fact]
    public void A_creature_keeps_one_bar_in_its_teams_colour_until_it_is_released()
    {
        Give("""{"CreatureID":"A"}""");
        Player.OnInitialized();
        Player.character!.Restore();
        HPBar bar = Bar;
        monster.OnField = false;
        monster.OnField = true;

        Assert.Equal((bar, 2), (Bar, HPBar.HPBars!.ActiveObjects.Count));
        Assert.Same(Content.Sprite("world/progress_fill_coral"), bar.bar.Fill);
        Assert.Same(Content.Sprite("world/progress_fill_leaf"), HPBar.Find(Player.Creature!)!.bar.Fill);

        monster.Release();
        Assert.Equal([Player.Creature!], HPBar.Dic.Keys);
        Assert.Equal([Player.Creature!], Battlefield.BuffTargets.Keys);

        Scenes.LoadAlone("Next", () => { });
        Frame();
        Player.character.Restore();
        Assert.Null(HPBar.HPBars);
        Assert.Empty(Battlefield.BuffTargets);
    }

    [Fact]
    public void A_bosss_bar_is_large_and_serves_others_in_their_usual_size()
    {
        monster.Release();
        monster = Spawn(Brix.Q5.Manager.Instance.Bosses.Keys.First());
        HPBar bar = Bar;
        Assert.True(bar.Transform.LocalScale.X > 1);

        monster.Release();
        Frame(2);
        for (int i = 0; i < 100 && bar != HPBar.Find(monster); i++) monster = Spawn("이슬방울");
        Assert.Equal((bar, Vector3.One), (Bar, Bar.Transform.LocalScale));

        static CreatureBehaviour Spawn(string name)
        {
            CreatureBehaviour made =
                Brix.Q5.Manager.Instance.SpawnMonster(name, 1, null, Vector3.UnitX, Quaternion.Identity)!;
            made.OnField = true;
            return made;
        }
    }

    [Theory]
    [InlineData("#생명력 + 1200", "plus 1,200")]
    [InlineData("#생명력 - 120", "plain -120")]
    [InlineData("#생명력 - Role(1.0, 120, 1, 치명타)", "critical -120")]
    [InlineData("#생명력 + Role(1.0, 120, 1, 치명타)", "plus 120")]
    [InlineData("#생명력", "plain ")]
    public void A_change_of_life_becomes_a_text(string formula, string text)
    {
        List<string> told = [];
        Numeric numeric = new SceneObject("Number").Add<Numeric>(n => n.roles.Add(new("치명타")));
        numeric.onText.Bind(number => told.Add("plain " + number));
        numeric.onPlusText.Bind(number => told.Add("plus " + number));
        numeric.roles[0].onText.Bind(number => told.Add("critical " + number));

        Hit(formula);
        numeric.Show();

        Assert.Equal([text], told);
    }

    [Theory]
    [InlineData("#생명력 - 60", false, "60"), InlineData("#생명력 - 60", true, "-60")]
    [InlineData("#생명력 - Role(1.0, 60, 1, 치명타)", false, "60")]
    public void What_is_dealt_is_told_as_it_is_and_what_the_party_suffers_with_a_minus(
        string formula, bool ours, string told)
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<FieldCamera>();
        if (ours) monster.Team = BlackboardQ5.Layer.Player;
        using SkillInteraction blow = new(
            SkillCatalogue.Find("화염구")!, [new DataOperation("#생명력", formula)], monster.Interaction, null);

        blow.Interact(monster.Transform, monster);
        Frame(2);

        Assert.Equal(told.Length, Letters());
    }

    [Theory]
    [InlineData(true, "+120")]
    [InlineData(false, "+60+60")]
    public void Healing_that_reaches_several_of_a_team_at_once_is_told_once(bool together, string told)
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<FieldCamera>();
        CreatureBehaviour other =
            Brix.Q5.Manager.Instance.SpawnMonster("이슬방울", 1, null, -Vector3.UnitX, Quaternion.Identity)!;
        other.Properties!["생명력"] = 1L;
        if (!together) other.Team = BlackboardQ5.Layer.Player;
        other.OnField = true;
        using SkillInteraction healing = new(
            SkillCatalogue.Find("회복")!, [new DataOperation("#생명력", "#생명력 + 60")], monster.Interaction, null);

        healing.Interact(monster.Transform, monster);
        healing.Interact(monster.Transform, other);
        Frame(2);

        Assert.Equal(told.Length, Letters());
    }

    [Fact]
    public void Each_buff_has_an_icon_for_its_own_time()
    {
        Sprite moon = SpriteAtlasLoader.Sprites["달빛각성"] = Content.Sprite("look/icons/skill_moon");
        void Buff(string skill, float steps) =>
            Battlefield.OnBuff(monster, SkillCatalogue.Find(skill)!, monster, steps * Clock.DefaultStep);

        Buff("화염구", 9);
        Buff("달빛각성", 2.5f);
        Buff("달빛각성", 5.5f);
        Frame(2);
        Assert.Equal([moon, moon], Bar.bar.Icons);
        Frame();
        Assert.Equal([null, moon], Bar.bar.Icons);
        Buff("달빛각성", .5f);
        Assert.Equal([moon, moon], Bar.bar.Icons);

        Bar.Clear();
        Buff("달빛각성", 9);
        Frame(5);
        Assert.Equal([moon], Bar.bar.Icons);
    }

    /// <summary>How many are drawn; each has its outline.</summary>
    private static int Letters() => ((Recording)Graphics.Device).Batches
        .Where(batch => batch.Material == Material.Text).Sum(batch => batch.Vertices.Length / 8);

    /// <summary>The monster does it to itself.</summary>
    private void Hit(string life)
    {
        Interaction blow = monster.Interaction;
        blow.Action([new DataOperation("#생명력", life)], monster.Interactor);
    }
}
