using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

internal sealed partial class SkillsDoor
{
    private const float SlotHeight = 196, SlotPicture = 112, SlotWords = 72, Choice = 84, Mark = 40;

    private static SceneObject Editor(out SkillEquip panel, out Button confirm)
    {
        SceneObject part = Panel(
            Cells(HeroSkills.Slots, SlotHeight, Look.Space.Gap, [.. Enumerable.Range(0, HeroSkills.Slots).Select(Slot)])
                .Named("Slots").Get(out SceneObject slots),
            Well(
                Column(Look.Space.Tight,
                    Small("", Look.Color.TextMain).Center().Get(out Label hint),
                    Cells(Columns, Choice, 4, SceneObject.Template(OwnedSkill).Get(out SceneObject first))
                        .Named("Owned")).GrowX()).Aligned(.5f, 0).Padded(new(Look.Space.Gap, Look.Space.Tight)).Grow(),
            Line(Look.Space.Gap,
                Small(Words.Of("설명/스킬_목록")).GrowX(),
                Primary(Words.Of("화면/버튼/확인")).Named("Confirm").Size(ActionWidth, ActionHeight).Get(out confirm)))
            .Named("Editor");

        panel = part.Add(new SkillEquip { slots = slots, skill = first, explanation = hint });
        panel.onFilled.Bind(slot => Swell.Play(slot.Find("아이콘")!, "equip"));
        panel.onFull.Bind(() => Toast.Refuse(Words.Of("설명/스킬_가득")));
        return part;
    }

    private static SceneObject Slot(int index)
    {
        SceneObject part = Well(
            Layers(
                Picture("skill_empty").Get(out Image place),
                Caption(Look.Color.TextOff).Get(out Label condition)).Cover().Get(out SceneObject vacant),
            Picture("skill_empty").Named("아이콘").Get(out SceneObject icon),
            Caption(Look.Color.TextMain).Heavy().Named("이름").Get(out SceneObject name),
            Sign("minus", Look.Color.Dot).Pin(1, 0, 8, -8).Get(out SceneObject remove)).Named($"{index}");

        part.Clickable(() => part.GetUp<SkillEquip>()!.DeleteSlot(index)).Get(out ButtonInteractable button);
        button.disableObject = vacant;
        button.onInteractable.Bind(filled => icon.Active = name.Active = remove.Active = filled);
        button.Interactable = false;
        part.WhenLocked(() =>
            Toast.Show(condition.Enabled ? Unlocking(condition) : part.GetUp<SkillEquip>()!.explanation.Text));
        return part.Requiring(HeroSkills.SlotConditions, Unlock, condition);

        void Unlock(bool open)
        {
            place.Sprite = SpriteAtlasLoader.GetSprite(open ? "빈스킬" : "잠금스킬");
            condition.Enabled = !open;
            part.GetUp<SkillEquip>()?.Explain();
        }

        static SceneObject Picture(string key) => Icon(key, SlotPicture).Pin(.5f, 0, 0, Look.Space.Tight);

        static SceneObject Caption(Color color) => Small("", color).Center().AlongBottom(4, SlotWords, 4);
    }

    private static SceneObject OwnedSkill()
    {
        SceneObject part = Layers(
            Icon("skill_empty", Choice + Look.Space.Tight).Pin(.5f, .5f).Get(out Image icon),
            Sign("check", Look.Clay("leaf").Shade).Named("장착").Pin(1, 0, -4, -4));
        part.Add(new NamedPicture { Image = icon });
        return part.Clickable(() => part.GetUp<SkillEquip>()!.SelectSkill(part));
    }

    /// <summary>A small round mark on a corner.</summary>
    private static SceneObject Sign(string icon, Color color) =>
        Layers(
            Icon("look/ui/badge", Mark + 4).Pin(.5f, .5f).With<Image>(i => i.Paint = color),
            Icon(icon, Mark * .6f).Pin(.5f, .5f)).Size(Mark);

    /// <summary>Shows the picture that its object is named after.</summary>
    private sealed class NamedPicture : Component
    {
        public required Image Image { get; init; }

        protected override void OnStarted() => Image.Sprite = SpriteAtlasLoader.GetSprite(Object.Name);
    }
}
