/*
 * Compares the board's counters, positions and colour table with what the stacks in the cells
 * show, and returns a text for the first difference or null. Find takes the counters first, then
 * the cells one by one, then the sum of all stacks, and looks for matches last, because FindMatch
 * needs the colours of all cells. It reads the one board in play and holds only at rest, as
 * falling objects alone already count as a fault.
 */
using Brix;
using Brix.Match3;

namespace Boards;

/// <summary>
/// What must hold whenever a board has come to rest.
/// Looks only at objects, cells and tiles and computes everything anew.
/// </summary>
public static class RestCheck
{
    /// <summary>The first thing that is wrong; none when all is well.</summary>
    public static string? Find()
    {
        List<Brix.Match3.Object> objects = [.. Field.Instance!.Objects];
        if (Brix.Match3.Object.ActiveObject != objects.Count)
            return $"{Brix.Match3.Object.ActiveObject} objects live, but {objects.Count} are listed";
        if (Brix.Match3.Object.StayObject != objects.Count)
            return $"{Brix.Match3.Object.StayObject} of {objects.Count} objects rest";
        if (Brix.Match3.Object.FallingObject != 0) return $"{Brix.Match3.Object.FallingObject} objects fall";

        int[] colors = new int[Field.Width * Field.Height];
        int standing = 0;
        for (int index = 0; index < colors.Length; index++)
        {
            // A hole keeps colour 0, which FindMatch takes for no colour.
            if (Field.Cells[index] is not { } cell) continue;
            var stack = new List<Brix.Match3.Object>();
            // Prev leads downwards, so stack[0] is the top object; CheckStack and ShownColor rely
            // on this order.
            for (Brix.Match3.Object? obj = cell.TopObject; obj is not null; obj = obj.Prev) stack.Add(obj);
            standing += stack.Count;
            if (CheckStack(stack, index) is { } fault) return fault;
            colors[index] = ShownColor(stack);
            if (Colors.Current[index] != colors[index])
                return $"cell {index} offers colour {Colors.Current[index]}, its stack shows {colors[index]}";
            if (stack.Count > 0 && CanStillFall(cell, stack[0]))
                return $"{stack[0].TileKey} of cell {index} stands above a free cell";
        }
        standing += objects.Count(obj => obj is Group); // stands in no cell: its members do
        // Catches an object that is listed but stands in no cell, or one that is reached from two
        // cells.
        if (standing != objects.Count) return $"{objects.Count} objects are listed, {standing} stand in cells";
        return FindMatch(colors);
    }

    private static string? CheckStack(List<Brix.Match3.Object> stack, int index)
    {
        for (int i = 0; i < stack.Count; i++)
        {
            Brix.Match3.Object obj = stack[i];
            // A cell measures 4096 units, and objects rest at its middle, those with a Size at its
            // corner. On a width of 9, index 11 is column 2, row 1: x = 10240 and y = 6144, or
            // 8192 and 4096 for a Size tile. Both divide back to (2, 1).
            int middle = obj.Tile.HasPropertyData(Tile.Property.Name.Size) ? 0 : 2048;
            int x = index % Field.Width * 4096 + middle, y = index / Field.Width * 4096 + middle;
            if (obj.FieldPosition.intX != x || obj.FieldPosition.intY != y
                || obj.TilePosition != new Vector2Int(x / 4096, y / 4096))
                return $"{obj.TileKey} of cell {index} is at {obj.FieldPosition}, {obj.TilePosition}";
            // Layers must fall strictly from top to bottom, so two objects of the same layer in
            // one cell are a fault too.
            if (i > 0 && stack[i - 1].Tile.Layer <= obj.Tile.Layer)
                return $"{obj.TileKey} of cell {index} lies under {stack[i - 1].TileKey}, whose layer is not higher";
            if (obj.Fsm.lockState && !obj.ReleaseTrigger) return $"{obj.TileKey} of cell {index} rests, but is locked";
        }
        return null;
    }

    private static int ShownColor(List<Brix.Match3.Object> stack)
    {
        // The search ends at the first tile with a colour or with the flag 차폐; a flagged tile of
        // colour 0 thus hides the colours beneath it.
        foreach (Brix.Match3.Object obj in stack)
            if (obj.Tile.Color != 0 || obj.Tile.IsFlag(Tile.Flag.차폐)) return obj.Tile.Color;
        return 0;
    }

    /// <summary>
    /// The lower cell counts as free when it is empty, since null &gt;= 5 is false, or when its top
    /// tile has a layer under 5. Without a lower neighbour nothing can fall.
    /// </summary>
    private static bool CanStillFall(Cell cell, Brix.Match3.Object top) =>
        top.Tile.Layer >= 5 && !top.Tile.IsFlag(Tile.Flag.고정) && !top.Tile.HasPropertyData(Tile.Property.Name.Size)
        && cell.neighborhoods[6] is { } below && !(below.TopObject?.Tile.Layer >= 5);

    private static string? FindMatch(int[] colors)
    {
        // Steps are index offsets from the lowest, leftmost cell: on a width of 9 the square is 0,
        // 1, 9, 10. Longer lines need no shape of their own, as each contains a line of three.
        int w = Field.Width;
        (int Wide, int High, int[] Steps)[] shapes =
            [(3, 1, [0, 1, 2]), (1, 3, [0, w, 2 * w]), (2, 2, [0, 1, w, w + 1])];
        for (int index = 0; index < colors.Length; index++)
            foreach ((int wide, int high, int[] steps) in shapes)
            {
                // Keeps a shape from running on into the next row: on a width of 9, three cells
                // from column 7 would need column 9.
                if (colors[index] == 0 || index % w + wide > w || index / w + high > Field.Height) continue;
                // IsOpen takes cell and top object for granted, so it may run only after the
                // colours agree: a colour other than 0 means that both exist.
                if (Array.TrueForAll(steps, step => colors[index + step] == colors[index])
                    && Array.Exists(steps, step => IsOpen(index + step)))
                    return $"a match of colour {colors[index]} is left at cell {index}";
            }
        return null;
    }

    // Where covers lie over every cell of a match, they keep it.
    private static bool IsOpen(int index) =>
        Field.Cells[index]!.TopObject!.Tile is var tile && (tile.Layer == 5 || tile.IsFlag(Tile.Flag.동반자살));
}
