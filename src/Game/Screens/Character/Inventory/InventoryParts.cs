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
    /// <param name="make">Makes the list's behaviour from the blueprint of a cell.</param>
    public static SceneObject ItemList<T>(
        string dots, Action<InventoryItem, bool> chosen, Func<InventoryItem, T> make, out T list)
        where T : Inventory
    {
        SceneObject grid =
            Cells(Columns, InventoryHeight, RoomForRims).Padded(new(RoomForRims, RoomForRims, RoomForRims, 0));
        grid.Holding(InventoryCell(chosen: chosen, group: grid.Add<ToggleGroup>()).Get(out InventoryItem cell));
        SceneObject scroll = Scroll(0, grid);
        list = scroll.Add(make(cell));
        list.onCellMade.Bind(made => made.Object.Dotted(dots + "/{Name}", GuideDot(made.ID)));
        list.onFocus.Bind(Reveal);
        return scroll;
    }

    /// <summary>A short list fills the wide column with larger cells, four in a row.</summary>
    /// <param name="otherwise">The size of the cells where there is no such room.</param>
    public static void Arrange(Inventory list, bool roomy, float otherwise = 1)
    {
        const int RoomyColumns = 4;
        const float Larger = 1.2f, Beside = 64;
        float scale = roomy ? Larger : otherwise, more = CellSize * (scale - 1);
        GridLayout grid = list.item.Object.Parent!.Get<GridLayout>()!;
        grid.Columns = roomy ? RoomyColumns : Columns;
        grid.Stretch = false;
        grid.Spread = true;
        // A narrower place would squeeze a cell that is drawn smaller already.
        grid.Cell = new(CellSize + MathF.Max(0, more), InventoryHeight + more);
        float beside = roomy ? Beside : RoomForRims;
        grid.Margins = new(beside, RoomForRims, beside, 0);
        foreach (InventoryItem cell in list.items)
        {
            cell.frame!.Transform.LocalScale = new(scale);
            cell.copies!.Object.Width(CellSize * scale);
            cell.Object.Aligned(.5f, 0).Padded(new(0, more / 2, 0, 0));
            cell.Object.With<VerticalLayout>(l =>
            {
                l.Fill = false;
                l.Spacing = 4 + more / 2;
            });
        }
    }

    /// <summary>
    /// The upper half of a detail panel: the item, its name, the way to its neighbours, and what it gives.
    /// </summary>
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
