namespace Engine;

/// <summary>
/// Squares of one size in rows of at most <see cref="Columns"/>; the rows are about equally long, and each stands in
/// the middle.
/// </summary>
public sealed class FlowLayout : LayoutGroup
{
    public float Side { get; set; }
    public float Spacing { get; set; }
    public int Columns { get; set; } = 1;

    private int Rows => (items.Count + Columns - 1) / Columns;
    private int InRow => Rows == 0 ? 0 : (items.Count + Rows - 1) / Rows;

    protected override LayoutAsk MeasureItems(int axis)
    {
        float length = Length(axis == 0 ? InRow : Rows);
        return new(length, length, 0, false);
    }

    public override void Arrange(int axis)
    {
        for (int i = 0; i < items.Count; i++)
        {
            (int row, int column) = Math.DivRem(i, InRow);
            float start = axis == 0 ? (Room(0) - Length(Math.Min(InRow, items.Count - row * InRow))) / 2 : 0;
            Place(
                items[i], axis, Margins.Before(axis) + start + (axis == 0 ? column : row) * (Side + Spacing),
                Side, keeps: false);
        }
    }

    private float Length(int count) => MathF.Max(0, count * (Side + Spacing) - Spacing);
}
