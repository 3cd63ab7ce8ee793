namespace Engine;

/// <summary>Squares of one size in rows of at most <see cref="Columns"/>; every row stands in the middle, the last one too.</summary>
public sealed class FlowLayout : LayoutGroup
{
    public float Side { get; set; }
    public float Spacing { get; set; }
    public int Columns { get; set; } = 1;

    protected override LayoutAsk MeasureItems(int axis)
    {
        float length = Length(axis == 0 ? Math.Min(Columns, items.Count) : (items.Count + Columns - 1) / Columns);
        return new(length, length, 0, false);
    }

    public override void Arrange(int axis)
    {
        for (int i = 0; i < items.Count; i++)
        {
            (int row, int column) = Math.DivRem(i, Columns);
            float start = axis == 0 ? (Room(0) - Length(Math.Min(Columns, items.Count - row * Columns))) / 2 : 0;
            Place(items[i], axis, Margins.Before(axis) + start + (axis == 0 ? column : row) * (Side + Spacing), Side, keeps: false);
        }
    }

    private float Length(int count) => MathF.Max(0, count * (Side + Spacing) - Spacing);
}
