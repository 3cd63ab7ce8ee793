using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>The states that the component sheet leaves out: cells, marks, bars and tabs as screens use them.</summary>
public sealed class States : IEntry
{
    public string Name => "states";
    public (int Width, int Height) Size => (1080, 1300);

    public void Build(SceneObject canvas) =>
        Sheet(
            SubTabs(SubTab("전체"), SubTab("무기"), SubTab("방패"), SubTab("망토").Holding(Dot())),
            Items(6, 158,
                Cell(3, "weapon_iron", level: "Lv.12"),
                Cell(5, "artifact_compass", level: "+7", count: "3"),
                Cell(6, "cloak_night", tag: "새"),
                Cell(4, "weapon_moon", owned: false),
                Chosen(Cell(8, "artifact_acorn", level: "Lv.99", count: "128", tag: "장착")),
                Cell(0)),
            Items(8, 118,
                [.. Look.Grades.Select((_, i) => Cell(i + 1, "gear_stone", count: $"{i * 12 + 1}", size: 118))]),
            Line(16,
                Column(12,
                    Bar(BarColor.Gold, .7f),
                    Bar(BarColor.Leaf, .02f),
                    Bar(BarColor.Coral, 1),
                    Bar(BarColor.Sky, 0))
                    .GrowX(),
                Column(12, SliderBar(0), SliderBar(.6f), SliderBar(1)).GrowX()),
            Line(16,
                Primary(null, Icon("gem", 56), Heading("300", Look.Color.TextOnGold)).GrowX(),
                Secondary(null, Icon("gold", 56), Heading("12,480B", Look.Color.GoldText)).GrowX(),
                Off(Primary(null, Icon("gem", 56), Heading("300"))).GrowX()),
            Line(16,
                Switch(true),
                Switch(),
                Tag("Lv.3"),
                TagGold("2배"),
                Tag("S", Look.Grades[5].Color),
                SignButton("reset"),
                Close(),
                SignButton("settings").Holding(Dot())),
            Line(16, Tooltip("모험에서 얻는 골드가 늘어나요. 영지의 대장간을 올리면 더 커져요.").GrowX(), Bubble("여기는 내가 맡을게!\n먼저 가요.")))
        .Cover().Under(canvas);

    internal static SceneObject Chosen(SceneObject cell)
    {
        cell.Get<ItemCell>()!.Chosen = true;
        return cell;
    }

    private static SceneObject Off(SceneObject button) => button.With<Button>(b => b.Interactable = false);
}
