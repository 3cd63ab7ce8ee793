/*
 * Builds the skill bar and ties its controls to one SkillPlay, which the square, the toggles, the
 * slots and Auto all work on. The preset square unfolds a panel of toggles; picking one, going
 * back or pressing beside it folds the panel again. Unfold keeps the panel, the back key and the
 * look of the auto square in step, so the panel should be shown or hidden only through it.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>The dock's skill bar: the preset, whose square unfolds the others, five skills, and auto.</summary>
internal sealed class SkillBarFixture : Fixture
{
    private static float Side => Look.Layout("skillRow").Height;

    public override void Install(MainScreen main)
    {
        // The choice is inset by the square's side plus one gap, so it lies over the slots and
        // Auto but leaves the square free to fold it again.
        SceneObject part = Line(Look.Space.Gap,
            Square(Row(), Number("").Center().Get(out Label number), "화면/글/프리셋")
                .Named("Preset").Clickable().Get(out Button square),
            SkillSlots(Side, out SkillActive[] slots).Aligned(.5f, .5f).GrowX().Get(out SceneObject row),
            AutoSquare().Get(out Toggle auto),
            Panel(PresetLine(out Toggle[] presets))
                .Named("Choice").Cover(new(Side + Look.Space.Gap, 0, 0, 0)).Hidden().Get(out SceneObject choice))
            .Named("Skills");

        SkillPlay bar = part.Choosing(presets, slots);
        bar.auto = auto;
        // Presets count from 0 but are shown from 1.
        bar.onLoaded.Bind(preset => number.Text = $"{preset + 1}");
        bar.onClickDisable.Bind(() => EditPreset(bar.SkillPreset));
        auto.Changed.Bind(on => bar.Auto = on);
        CanvasGroup autoLook = auto.Object.Add<CanvasGroup>();
        // Going back folds the choice, and so does turning to something else.
        BackKey back = square.Object.Add<BackKey>(key => key.Enabled = false);
        // The square is the opener, so a press on it is left to its own click. Otherwise the press
        // would fold the choice and the click would unfold it again.
        choice.Add(new PressBeside { Opener = square.Object, Leave = () => Unfold(false) });
        square.Clicked.Bind(() =>
        {
            if (HeroSkills.OwnsAny) Unfold(!choice.Active);
            else Toast.Refuse(Words.Of("설명/스킬_없음"));
        });
        foreach ((int index, Toggle preset) in presets.Index())
        {
            // Bound to the click and not to a change, so pressing the preset that is already in
            // use folds the choice too.
            preset.Clicked.Bind(() => Unfold(false));
            preset.Clicked.Bind(() => bar.onPicked.Raise(index));
        }
        foreach ((int index, SkillActive slot) in slots.Index())
        {
            // SkillActive ignores UpdateCoolTime while it has no cooltime image, so the shade must
            // be there before a skill is put into the slot.
            slot.cooltime = Cooldown(slot.icon);
            slot.Object.Clickable(() => bar.OnSelectSkill(index)).InRuns();
        }
        Q5.Field.Instance!.onCreated.Bind(bar.SetField);
        PointAtAuto(bar, auto);
        DimAtEntrances(row);
        part.Under(main.SkillBar);

        void Unfold(bool open)
        {
            choice.Active = open;
            // Who has chosen by key goes on from the square.
            if (!open && EventSystem.Current is { ShowFocus: true, Focus: null } events) events.Focus = square;
            back.Enabled = open;
            // Its rim would show round the corners of the choice.
            autoLook.Alpha = open ? 0 : 1;
        }
    }

    /// <summary>While a boss makes his entrance nobody plays a skill.</summary>
    private static void DimAtEntrances(SceneObject slots)
    {
        CanvasGroup look = slots.Add<CanvasGroup>();
        // The scene is looked for among inactive ones too, as it may be hidden at this point.
        // Without one the slots keep their full alpha.
        Scenes.FindAny<BossScene>(inactive: true)?.onShown.Bind(shown => look.Alpha = shown ? .4f : 1);
    }

    /// <summary>
    /// Auto begins off, and the first skill would never be seen: a cursor comes with it until the player has used Auto.
    /// </summary>
    private static void PointAtAuto(SkillPlay bar, Toggle auto)
    {
        // False from the start for a player who has a skill equipped and knows Auto. Otherwise
        // loads with empty presets pass by, and the first one with a skill uses up the wait, even
        // if Auto is on and no cursor comes.
        bool awaited = !AnyEquipped() || !Options.KnowsAuto;
        BrixObject? cursor = null;
        bar.onLoaded.Bind(_ =>
        {
            if (!awaited || !AnyEquipped()) return;
            awaited = false;
            if (!bar.Auto) cursor = Stickers.PointAt(auto.Object);
        });
        auto.Changed.Bind(_ =>
        {
            cursor?.Release();
            cursor = null;
        });

        // An empty slot can be stored as "", so a preset with entries may still hold no skill; the
        // length decides.
        static bool AnyEquipped() => Enumerable.Range(0, HeroSkills.Presets)
            .Any(preset => HeroSkills.Preset(preset).OfType<string>().Any(skill => skill.Length > 0));
    }

    private static SceneObject Square(SceneObject frame, SceneObject sign, string caption) =>
        Column(0,
            frame.Cover(),
            Line(0, sign).Aligned(.5f, .5f).Height(60),
            Small("").Center().Unbroken().Saying("String/" + caption)).Aligned(.5f, .5f).Size(Side);

    private static SceneObject AutoSquare()
    {
        SceneObject frames = Layers(
            Well().Cover(),
            RowOn().Cover().Get(out SceneObject lit));
        SceneObject part = Square(frames, Icon("auto", 56), "화면/버튼/자동").Named("Auto");
        part.Add<HitArea>();
        part.Add<FocusRim>();
        part.Add(new ToggleLook { TextOn = Look.Color.TextMain, TextOff = Look.Color.TextOff });
        part.Add<ToggleInteractable>(t =>
        {
            t.ShownOn = lit;
            t.Sound = "toggle";
        });
        return part;
    }

    private static Image Cooldown(Image icon)
    {
        // The shade starts disabled, and SkillActive enables it while a cooldown runs or the owner
        // is dead. It also gets the skill's own sprite there, so it darkens just the icon's shape.
        Icon("skill_empty").Cover().Named("Cooldown").Under(icon.Object).Get(out Image shade);
        shade.Fill = FillMode.Counterclockwise;
        shade.Paint = Look.Color.Night0.WithAlpha(.72f);
        shade.Enabled = false;
        return shade;
    }
}
