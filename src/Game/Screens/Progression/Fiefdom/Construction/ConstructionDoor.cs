using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.UI.FiefdomParts;

namespace Brix.UI;

/// <summary>
/// The construction list as it looks: a row for each building, with its next step along the lower edge.
/// </summary>
internal sealed class ConstructionDoor() : Door(Id, DoorKind.Popup)
{
    public const string Id = "Construction";

    private const float ListHeight = 1500, PortraitSize = 168;

    public override SceneObject Build()
    {
        SceneObject popup = Popup(Word("건설목록"),
            Rows(out BuildingArchitectureItem row).AsHighAsContent(ListHeight).RoomForDots());
        popup.Add(new BuildingPopup { Template = row });
        return popup;
    }

    /// <summary>The list by itself, for whoever has a <see cref="BuildingPopup"/> fill it.</summary>
    public static SceneObject Rows(out BuildingArchitectureItem row) =>
        Scroll(12, SceneObject.Template(BuildingRow).Get(out row));

    private static SceneObject BuildingRow()
    {
        SceneObject row = Panel().With<Image>(i => i.Sprite = Content.Sprite("look/ui/row"))
            .Padded(new(Look.Space.RowPad, Look.Space.Gap));
        var parts = new ArchitectureParts(row, inList: true, PortraitSize);
        parts.Item.Rim = RowOn().Cover().Hidden();
        return row.DottedForStep("{Name}").Holding(
            parts.Item.Rim,
            Line(Look.Space.RowPad,
                parts.Portrait,
                Column(4,
                    parts.About,
                    parts.Step.Height(Look.Space.Touch)).GrowX()));
    }
}
