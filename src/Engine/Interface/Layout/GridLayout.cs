using System.Numerics;

namespace Engine;

/// <summary>Children in cells of one size, row by row.</summary>
public sealed class GridLayout : LayoutGroup
{
    /// <summary>Cells in a row; 0 takes as many as fit.</summary>
    public int Columns { get; set; }
    public Vector2 Cell { get; set; } = new(100);
    public Vector2 Spacing { get; set; }

    /// <summary>Cells grow or shrink so that a row of <see cref="Columns"/> fills the width.</summary>
    public bool Stretch { get; set; }

    /// <summary>
    /// Cells keep their width and stand apart so that a row of <see cref="Columns"/> fills the width.
    /// </summary>
    public bool Spread { get; set; }

    protected override LayoutAsk MeasureItems(int axis)
    {
        int count = axis == 0 ? Math.Max(1, Columns) : (items.Count + RowLength - 1) / RowLength;
        float length = Length(axis, count);
        return axis == 0 && (Stretch || Spread) ? new(0, length, 0, false) : new(length, length, 0, false);
    }

    public override void Arrange(int axis)
    {
        int row = RowLength, count = axis == 0 ? row : (items.Count + row - 1) / row;
        float cell = Size(axis), step = cell + Gap(axis);
        float start = Margins.Before(axis)
            + (axis == 0 && (Stretch || Spread) ? 0 : MathF.Max(0, Room(axis) - Length(axis, count)) * AlignOn(axis));
        for (int i = 0; i < items.Count; i++)
            Place(items[i], axis, start + (axis == 0 ? i % row : i / row) * step, cell, keeps: false);
    }

    private int RowLength =>
        Columns > 0 ? Columns : Math.Max(1, (int)((Room(0) + Spacing.X + .01f) / (Cell.X + Spacing.X)));

    private float Gap(int axis) =>
        axis == 1
            ? Spacing.Y
            : Spread && Columns > 1 ? MathF.Max(0, (Room(0) - Cell.X * Columns) / (Columns - 1)) : Spacing.X;

    private float Size(int axis) =>
        axis == 1 ? Cell.Y : Stretch && Columns > 0 ? (Room(0) - Spacing.X * (Columns - 1)) / Columns : Cell.X;

    private float Length(int axis, int count) =>
        count == 0 ? 0 : count * (axis == 0 ? Cell.X : Cell.Y) + (count - 1) * (axis == 0 ? Spacing.X : Spacing.Y);
}
