/*
 * Works out the cell size of the GridLayout on the same object from the width of its own
 * rectangle. At the start it settles the canvas layout first, because that width is read right
 * after, and then UpdateCellSize goes to Fill or, with FitMin, to Shrink. ManualUpdate leaves that
 * call to others.
 */
using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Sizes the cells of a grid so that a row fills the width, or only shrinks them until it fits.</summary>
public sealed class DynamicCellSize : Component
{
    [Flags]
    public enum Setting { FitMin = 16, PreserveAspect = 32, ManualUpdate = 64 }

    public Setting setting { get; set; }

    public void UpdateCellSize()
    {
        GridLayout grid = Object.Get<GridLayout>()
            ?? throw new InvalidOperationException($"{Object.Path}: cells can only be sized beside a GridLayout.");
        float width = Object.Rect!.Rect.Width;
        if (setting.HasFlag(Setting.FitMin)) Shrink(grid, width);
        else Fill(grid, width);
    }

    protected override void OnStarted()
    {
        if (setting.HasFlag(Setting.ManualUpdate)) return;
        Object.GetUp<Canvas>()?.SettleLayout();
        UpdateCellSize();
    }

    private void Fill(GridLayout grid, float width)
    {
        // Gaps and margins come off first: a width of 320 with 3 columns, gaps of 10 and no
        // margins gives cells of 100.
        float cell =
            (width - grid.Spacing.X * (grid.Columns - 1) - grid.Margins.Left - grid.Margins.Right) / grid.Columns;
        grid.Cell = new(cell, setting.HasFlag(Setting.PreserveAspect) ? grid.Cell.Y * cell / grid.Cell.X : grid.Cell.Y);
    }

    private void Shrink(GridLayout grid, float width)
    {
        Margins margins = grid.Margins;
        // Three cells of 100 with gaps of 10 need 320; a width of 240 gives .75, so cells of 75.
        // The shrunk values overwrite the grid's own, so a later call never enlarges them again.
        float scale =
            width / (grid.Cell.X * grid.Columns + grid.Spacing.X * (grid.Columns - 1) + margins.Left + margins.Right);
        if (scale >= 1) return;
        Vector2 by = new(scale, setting.HasFlag(Setting.PreserveAspect) ? scale : 1);
        grid.Cell *= by;
        grid.Spacing *= by;
        grid.Margins = new(
            Whole(margins.Left * by.X), Whole(margins.Top * by.Y),
            Whole(margins.Right * by.X), Whole(margins.Bottom * by.Y));
    }

    private static float Whole(float length) => MathF.Truncate(length);
}
