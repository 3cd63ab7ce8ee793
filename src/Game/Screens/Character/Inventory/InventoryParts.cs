using Brix.Kit;
using Brix.Server;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>What the pages of equipment and of artifacts both are made of.</summary>
internal static class InventoryParts
{
    public const int Columns = 6;
    public const float RoomForRims = 12;

    private const float PortraitSize = 196;

    /// <summary>The scrolling cells of one part.</summary>
    /// <param name="dots">The red-dot path below which each item has its own.</param>
    /// <param name="chosen">Hears a cell and whether it is chosen now.</param>
    public static SceneObject ItemList<T>(InventoryIndex part, string dots, Action<InventoryItem, bool> chosen, out T list)
        where T : Inventory, new()
    {
        SceneObject grid = Cells(Columns, InventoryHeight, RoomForRims).Padded(new(RoomForRims, RoomForRims, RoomForRims, 0));
        grid.Holding(InventoryCell(chosen: chosen, group: grid.Add<ToggleGroup>()).Get(out InventoryItem cell));
        SceneObject scroll = Scroll(0, grid);
        list = scroll.Add<T>(l => (l.equipIndex, l.item) = (part, cell));
        list.onCellMade.Bind(made => made.Object.Dotted(dots + "/{Name}", GuideDot(made.ID)));
        list.onFocus.Bind(Reveal);
        return scroll;
    }

    /// <summary>The upper half of a detail panel: the item, its name, the way to its neighbours, and what it gives.</summary>
    public static SceneObject Portrait(Action<int> next, SceneObject about, out InventoryItem cell, out Label name) =>
        Line(Look.Space.Edge,
            InventoryCell(size: PortraitSize).Get(out cell),
            Column(0,
                Line(Look.Space.Tight,
                    Text("", TextKind.Number).Unbroken().GrowX().Get(out name),
                    SignButton("prev", () => next(-1)).Named("Previous"),
                    SignButton("next", () => next(1)).Named("Next")),
                about).Height(PortraitSize).GrowX());

    public static void Reveal(InventoryItem? cell) => cell?.Object.Get<Selectable>()!.Revealed();

    /// <summary>Lit while the guide asks for something of this item.</summary>
    public static string GuideDot(int id) =>
        $"Guide/User/인벤토리/{BlackboardNet.InventoryString(id)}/{BlackboardNet.ItemIndex(id)}";
}
