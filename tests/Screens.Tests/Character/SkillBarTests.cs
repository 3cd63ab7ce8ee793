using Brix;
using Brix.IdleGame;
using Engine;
using static Play.SteppedGame;

namespace Game.Tests.Screens.Character;

public sealed class SkillBarTests : HeroPageTest
{
    private const string Skilled = """
        {"LV": 40, "스테이지": {"현재": "00000005", "오픈": "00000006"},
         "스킬": {"화염구": {"LV": 0}, "회오리베기": {"LV": 0}, "번개": {"LV": 0}, "돌진": {"LV": 0}},
         "스킬슬롯": [["번개", "화염구", "회오리베기"], ["회오리베기", "화염구", "번개", "돌진"], ["돌진"]]}
        """;

    private static string Chosen => Player.Controller!.SelectSkill().data!.Name;

    private static string[] Selected =>
        [.. Player.Creature!.Skills.Where(skill => skill.behaviour!.Select).Select(skill => skill.data!.Name)];

    [Fact]
    public void Auto_takes_the_first_ready_slot_and_without_it_only_what_was_pressed_is_used()
    {
        Begin(Skilled);
        Assert.NotNull(Cursor());
        CreatureBehaviour hero = Player.Creature!;
        Assert.Equal("근접공격", Chosen);
        hero.FocusSkill = hero.GetSkill("회오리베기");
        Assert.Equal("회오리베기", Chosen);
        hero.FocusSkill = default;

        Tap("Auto");
        Assert.True(hero.GetSkill("번개").behaviour is { IsImmediate: true, IsReady: true });
        foreach (string expected in (string[])["화염구", "회오리베기"])
        {
            Assert.Equal(expected, Chosen);
            ((IInterval)hero.GetSkill(expected).behaviour!).UpdateSkillTime();
        }
        Assert.Equal("근접공격", Chosen);
        Tap("Auto");
        Play.Restart();
        Assert.Equal((false, null), (Bar.auto!.IsOn, Cursor()));

        static SelectableEvent? Cursor() => Bar.auto!.Object.GetBelow<SelectableEvent>();
    }

    [Fact]
    public void Presets_are_switched_in_the_dock_and_by_the_field()
    {
        Begin(Skilled);
        List<int> dropped = [];
        Bar.onChangeSkill.Add(dropped.Add);
        Tap("Preset", "Choice/1");
        Pass(30);
        Tap("Preset", "Choice/2");
        Assert.Equal([2], dropped);
        Assert.Equal(["근접공격", "돌진"], Selected);
        Action[] folds =
        [
            () => Tap("Choice/2"), () => PressKey(Key.Escape), () => Tap("Preset"),
            () => Drag(new(540, 1300), new(540, 1300)),
        ];
        foreach (Action fold in folds)
        {
            Pass(30);
            Play.DoubleClick("Preset");
            Assert.True(IsLive("Choice/2"));
            Pass(30);
            fold();
            Assert.Equal((false, false), (IsLive("Choice/2"), DialogWindow.Instance!.Object.Active));
        }

        Options.SetSideSkillPreset(SkillPresetType.Quest, 1, 0);
        (string, string)[] fields = [("01000100", "번개"), ("02010000", "돌진"), ("01000100", "번개"), ("00000005", "돌진")];
        foreach ((string field, string first) in fields)
        {
            Bar.SetField(field);
            Assert.Equal(first, Bar.skills[0].Skill);
            Assert.Contains(first, Selected);
        }
        // The detail of the field that is fought on chooses too.
        Bar.SetField("01000100");
        Options.SetSideSkillPreset(SkillPresetType.Quest, 1, 2);
        Assert.Equal("돌진", Bar.skills[0].Skill);
        Bar.SetField("00000005");

        // A quest without a choice of its own follows the stages, also while its detail is open.
        Play.Set("스테이지/오픈", "0000000A");
        Play.Open("Quests");
        foreach ((int preset, string skill) in (ReadOnlySpan<(int, string)>)[(0, "번개"), (2, "돌진")])
        {
            Options.스킬프리셋 = preset;
            Assert.Equal(skill, Doors.Get<QuestInfo>("Quests").skill.skills[0].Skill);
        }
        Play.Restart();
        Assert.Equal((2, "돌진"), (Options.스킬프리셋, Bar.skills[0].Skill));
    }

    [Fact]
    public void An_empty_slot_leads_to_the_editor_of_the_preset_that_the_field_uses()
    {
        Begin(Skilled);
        Options.SetSideSkillPreset(SkillPresetType.Quest, 1, 2);
        foreach ((string field, string kept) in ((string, string)[])[("01000100", "돌진"), ("00000005", "번개")])
        {
            Bar.SetField(field);
            Tap("Slots/4");
            SkillEquip editor = Doors.Get<SkillEquip>("Skills");
            Assert.True(editor.Holds(kept) && !editor.Holds(kept == "돌진" ? "번개" : "돌진"), field);
            // The lesson about trials is due, and takes no key that was meant for the page.
            Pass(60);
            PressKey(Key.Escape);
        }

        Play.Set("스테이지/오픈", "0000000A");
        Play.Open("Quests");
        Tap("Quests/Slots/4");
        Assert.True(Doors.Get<SkillEquip>("Skills").Holds("번개"));
    }

    [Fact]
    public void Skills_pressed_while_the_hero_plays_another_are_used_after_it_in_turn()
    {
        Begin(Skilled, fights: true);
        Tap("Preset", "Choice/1");
        Engine.Image[] cooldowns = [.. Bar.skills.Take(4).Select(slot => slot.cooltime!)];
        for (int i = 0; i < 200 && !cooldowns[0].Enabled; i++) Tap("Slots/0");
        Tap("Slots/1", "Slots/3", "Slots/2");
        // Lightning waits for nobody.
        Assert.Equal([true, false, true, false], cooldowns.Select(shade => shade.Enabled));
        GamePlay.Until(() => cooldowns[1].Enabled, "the second skill", 240);
        GamePlay.Until(() => cooldowns[3].Enabled, "the third skill", 240);
    }

    [Fact]
    public void A_pressed_skill_is_used_at_its_new_level_and_its_slot_shows_the_cooldown_to_its_end()
    {
        Begin(Skilled, fights: true);
        Play.Set("스킬/화염구/LV", 2L);
        Engine.Image shade = Bar.skills[1].cooltime!;
        for (int i = 0; i < 200 && !shade.Enabled; i++) Tap("Slots/1");
        Assert.InRange(shade.Enabled ? shade.FillAmount : 0, .9f, 1);
        Assert.Equal(3.4, Bar.skills[1].SkillBehaviour!.Properties.Double("피해", 0), 3);
        GamePlay.Pass(60);
        Assert.InRange(shade.FillAmount, .5f, .95f);
        Tap("Preset", "Choice/2");
        Assert.False(shade.Enabled);
        Pass(30);
        Tap("Preset", "Choice/0");
        Assert.InRange(shade.Enabled ? shade.FillAmount : 0, .3f, .95f);
        ((IInterval)Bar.skills[1].SkillBehaviour!).UpdateSkillTime();
        Assert.Equal(1, shade.FillAmount);
        GamePlay.Until(() => !shade.Enabled, "the cooldown's end", 600);
    }

    [Fact]
    public void Who_would_heal_while_nobody_is_hurt_is_told()
    {
        Begin("""{"LV": 40, "스킬": {"회복": {"LV": 0}}, "스킬슬롯": [["회복"]]}""", fights: true);
        Tap("Slots/0");
        Assert.Equal("지금은 다친 동료가 없어요.", Toasted);
    }

    [Fact]
    public void While_the_hero_is_down_all_his_skills_are_dark()
    {
        Begin(Skilled, fights: true);
        Player.Creature!.OnDeadTrigger();
        Pass(2);
        Assert.Equal([1, 1, 1], Shades());
        Tap("Preset", "Choice/1");
        Pass(2);
        Assert.Equal([1, 1, 1, 1], Shades());
        GamePlay.Until(() => !Player.Creature.IsDead && Shades() is [], "his return", 1800);

        static float[] Shades() =>
            [.. Bar.skills.Select(slot => slot.cooltime!).Where(shade => shade.Enabled).Select(s => s.FillAmount)];
    }
}
