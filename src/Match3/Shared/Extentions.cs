using System.Numerics;
using MapDesign;

namespace Brix.Match3;

/// <summary>
/// Conversions between cell indexes, cells, fixed-point positions and what is drawn, all for the board in play.
/// </summary>
public static partial class Extentions
{
    public static int ToFieldIndex(Vector2Int position) => position.Y * Field.Width + position.X;
    public static Vector2Int ToTilePosition(int index) => ToTilePosition(index, Field.Width);
    public static Vector2Int ToTilePosition(int index, int width) => new(index % width, index / width);
    public static Vector2Int ToTilePosition(Direction direction) => direction.ToVector2Int();
    public static Position ToPosition(Direction direction) => (Position)direction.ToVector2Int();

    public static bool IsInField(Vector2Int position) => position.IsInMap(Field.Size);

    /// <summary>The middle of the cell.</summary>
    public static Position ToFieldPosition(Vector2Int v) => Position.Center(v);

    public static Position ToFieldPosition(int index) => Position.Center(ToTilePosition(index));
    public static Vector2 ToFieldVector(int index) => ToFieldVector(ToTilePosition(index));
    public static Vector2 ToFieldVector(Vector2Int position) => new(position.X + .5f, position.Y + .5f);

    public static Vector2 ScreenToFieldPosition(Matrix4x4 worldToFieldMatrix, Vector3 screen)
    {
        Vector3 point = Vector3.Transform(Blackboard.View.ScreenToWorld(screen), worldToFieldMatrix);
        return new(point.X, point.Y);
    }

    /// <summary>
    /// The cells that lie within any of the extents around a cell, each once, in the order they are first met.
    /// Extents before <paramref name="start"/> are left out.
    /// </summary>
    public static int[] ToIndexs(Vector2Int pivot, int start, ReadOnlySpan<Vector2Int> extents)
    {
        var cells = new List<int>();
        var seen = new HashSet<int>();
        for (int i = start; i < extents.Length; i++)
        {
            Vector2Int extent = extents[i];
            int right = Math.Min(Field.Width - 1, pivot.X + extent.X),
                top = Math.Min(Field.Height - 1, pivot.Y + extent.Y);
            for (int y = Math.Max(0, pivot.Y - extent.Y); y <= top; y++)
                for (int x = Math.Max(0, pivot.X - extent.X); x <= right; x++)
                    if (seen.Add(y * Field.Width + x)) cells.Add(y * Field.Width + x);
        }
        return [.. cells];
    }

    /// <summary>
    /// The cells of an area that begins at a cell; with <paramref name="minusApply"/> it may extend to the left or
    /// down.
    /// </summary>
    public static int[] ToIndexs(Vector2Int pivot, Vector2Int area, bool fieldIn, int fieldWidth, bool minusApply)
    {
        if (!minusApply && (area.X <= 0 || area.Y <= 0)) return [];
        var cells = new List<int>();
        Vector2Int step = new(area.X > 0 ? 1 : -1, area.Y > 0 ? 1 : -1);
        for (int y = 0; y != area.Y; y += step.Y)
            for (int x = 0; x != area.X; x += step.X)
            {
                Vector2Int position = pivot + new Vector2Int(x, y);
                if (!fieldIn || IsInField(position)) cells.Add(position.Y * fieldWidth + position.X);
            }
        return [.. cells];
    }

    /// <summary>The part of a rectangle (its corner, then its size) that lies on the board.</summary>
    public static (Vector2Int Position, Vector2Int Size) FieldClamp(Vector2Int position, Vector2Int size)
    {
        Vector2Int low = new(Math.Max(position.X, 0), Math.Max(position.Y, 0));
        Vector2Int high = new(Math.Min(position.X + size.X, Field.Width), Math.Min(position.Y + size.Y, Field.Height));
        return (low, high - low);
    }
}
