using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>The skill page: preset tabs, all skills, and below them a skill's detail or a preset's editor.</summary>
internal sealed partial class SkillsDoor() : PageDoor("Skills", "Character", 2, "화면/탭/스킬")
{
    private const int Columns = 8, WideColumns = 6, StarCount = 5;
    private const float Tile = 104, Star = 21, LevelHeight = 32, CellHeight = Tile + 36, PanelHeight = 620;

    /// <summary>Room for the rim of the chosen cell.</summary>
    private const float BelowTile = 10;

    /// <summary>The wide column has room for three rows of larger cells.</summary>
    private const float WideScale = 1.45f, WideCellHeight = 220;

    public override string[] Dots => ["Char/Skill", "Guide/User/스킬", "Guide/User/스킬슬롯"];

    public override SceneObject Build()
    {
        SceneObject page = Column(Look.Space.Gap,
            Line(Look.Space.Gap,
                PresetLine(out Toggle[] presets).GrowX().Get(out ToggleGroup group).Get(out SceneObject presetLine),
                Chip(
                    Icon("skill_stone", 56),
                    Heading("").Unbroken().Right().AtLeast(160).Counting("User/스킬_강화석")).TellingOf("스킬_강화석")),
            Cells(Columns, CellHeight, Look.Space.Tight, SceneObject.Template(SkillCell).Get(out SkillLevel first))
                .Named("List").Get(out GridLayout grid),
            Layers(
                Detail(out SkillInfo info),
                Editor(out SkillEquip editor, out Button confirm).Hidden()).Height(PanelHeight));

        group.AllOff();
        SkillList list = page.Add(new SkillList { skillGroup = group, skill = first });
        page.Add(new NewSkillFirst { List = list });
        foreach ((int index, Toggle preset) in presets.Index()) preset.Changed.Bind(on => Turn(index, on));
        list.onAllOffPreset.Bind(() =>
        {
            editor.Object.Active = false;
            info.Object.Active = true;
        });
        info.onShown.Bind((skill, _) => list.Mark(skill));
        info.onEquipped.Bind(ShowOnBar);
        editor.onUpdatedSlot.Bind(ShowOnBar);
        confirm.Clicked.Bind(() =>
        {
            PresetInUse.Tell(Array.IndexOf(presets, group.On));
            list.AllOff();
        });
        presetLine.Add(new PresetInUse { Marks = [.. presets.Select(MarkOfUse)], Presets = presets });
        presetLine.Find("Caption")!.Dotted("Char/Skill/Slot");
        presets[0].Object.Dotted("Guide/User/스킬슬롯");
        return page.Shaped(wide =>
        {
            grid.Columns = wide ? WideColumns : Columns;
            grid.Cell = grid.Cell with { Y = wide ? WideCellHeight : CellHeight };
        });

        static void ShowOnBar() => MainScreen.Instance?.SkillBar.GetBelow<SkillPlay>()?.UpdateSkills();

        void Turn(int preset, bool on)
        {
            if (on)
            {
                info.Object.Active = false;
                list.Mark("");
                editor.SelectedGroup(preset);
            }
            else list.CheckAllOffPreset();
        }
    }

    private static SceneObject MarkOfUse(Toggle preset)
    {
        SceneObject mark = Sign("check", Look.Clay("leaf").Shade).Named("InUse").Pin(0, 0, -4, -4);
        preset.Object.Holding(mark);
        return mark;
    }

    private static SceneObject SkillCell()
    {
        SceneObject face = Column(BelowTile,
            Layers(
                Cell(0, "skill_empty", size: Tile).Get(out ItemCell cell),
                Tag("").Height(LevelHeight).Pin(.5f, 1).Fitted(height: false).Hidden()
                    .Get(out SceneObject tag).Get(out Label level)).Aligned(.5f, .5f),
            Line(0, [.. Enumerable.Range(0, StarCount).Select(i => Icon("star_0", Star).Named($"{i}"))])
                .Aligned(.5f, .5f).Get(out SceneObject stars),
            Small("").Center().Unbroken().Pin(.5f, 0, 0, Tile + BelowTile - 4).Fitted().Hidden().Get(out Label opens));

        SceneObject part = Layers(face.Size(Tile, CellHeight).Pin(.5f, .5f))
            .Shaped(wide => face.Transform.LocalScale = new(wide ? WideScale : 1));

        cell.Frame.Enabled = false;
        cell.Picture.Object.Size(Tile * 1.06f).Pin(.5f, .5f);
        tag.Padded(new(Look.Space.Tight, 0)).Get<Graphic>()!.Hit = false;
        SkillLevel row = part.Add(new SkillLevel { level = stars });
        row.onIsLevelUp.Bind(raised =>
        {
            tag.Active = raised;
            level.Text = Numbers.Level(HeroSkills.Level(part.Name));
        });
        row.onAcquired.Bind(learnt =>
        {
            cell.Picture.Sprite = SpriteAtlasLoader.GetSprite(part.Name);
            cell.Picture.Grey = learnt ? 0 : .5f;
        });
        row.onChosen.Bind(chosen => cell.Chosen = chosen);
        return part.Clickable(Open).Dotted("Char/Skill/Get/{Name}", "Skill/{Name}")
            .Requiring("Player/{Name}/조건", Unlock);

        void Unlock(bool open)
        {
            int from = open ? 0 : HeroSkills.OpensAt(part.Name);
            cell.Owned = open;
            opens.Text = Numbers.Level(from);
            opens.Object.Active = from > 0;
            stars.Active = from == 0;
        }

        void Open()
        {
            SkillList list = part.GetUp<SkillList>(inactive: true)!;
            list.AllOff();
            list.Object.GetBelow<SkillInfo>(inactive: true)!.Initialize(row);
        }
    }
}
