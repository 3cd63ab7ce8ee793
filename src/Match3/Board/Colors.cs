using MapDesign;

namespace Brix.Match3;

/// <summary>
/// The colours that the cells offer for a match, one number a cell, 0 for none. Every decision about matches reads this
/// plane instead of the objects.
/// </summary>
public static partial class Colors
{
    /// <summary>Shapes of a match; greater ones are resolved first.</summary>
    public enum Match
    {
        None,
        _3,
        _2x2,
        /// <summary>Four upright.</summary>
        _1x4,
        /// <summary>Four level.</summary>
        _4x1,
        /// <summary>Two lines that cross.</summary>
        _3x3,
        _5,
    }

    private static int[] current = [];

    public static int[] Current => current;

    public static void Initialize(int size) => current = new int[size];
    public static void Destroy() => current = [];

    public static void SetColor(int index, int color) => current[index] = color;

    public static void SetSafeColor(Vector2Int position, int color)
    {
        int index = position.Y * Field.Width + position.X;
        if ((uint)index < (uint)current.Length) current[index] = color;
    }

    public static int GetSafeColor(Vector2Int position) => GetSafeColor(position.X, position.Y);

    private static int GetSafeColor(int x, int y) =>
        (uint)x < (uint)Field.Width && (uint)y < (uint)Field.Height ? current[y * Field.Width + x] : 0;

    /// <summary>
    /// Whether the colour would complete a line of three or a square in that cell. The cell's own colour does not
    /// count.
    /// </summary>
    public static bool CheckMatch(int color, Vector2Int pivot) => CheckMatch(color, pivot, Direction8W.Max);

    /// <summary>The same for a tile that comes in that direction: the cell it leaves still shows its colour.</summary>
    public static bool CheckMatch(int color, Vector2Int pivot, Direction8W move)
    {
        if (color == 0) return false;
        int left = move == Direction8W.Right ? 0 : Arm(color, pivot, -1, 0);
        int right = move == Direction8W.Left ? 0 : Arm(color, pivot, 1, 0);
        int up = move == Direction8W.Bottom ? 0 : Arm(color, pivot, 0, 1);
        int down = move == Direction8W.Top ? 0 : Arm(color, pivot, 0, -1);
        if (left + right >= 2 || up + down >= 2) return true;
        // One neighbour on each axis at most: the square they could close has one more corner.
        if (left + right == 0 || up + down == 0) return false;
        return GetSafeColor(pivot.X + (left > 0 ? -1 : 1), pivot.Y + (up > 0 ? 1 : -1)) == color;
    }

    private static int Arm(int color, Vector2Int pivot, int x, int y)
    {
        if (GetSafeColor(pivot.X + x, pivot.Y + y) != color) return 0;
        return GetSafeColor(pivot.X + 2 * x, pivot.Y + 2 * y) == color ? 2 : 1;
    }

    /// <summary>The cells of all lines through the pivot, when one of them has three.</summary>
    public static IEnumerable<int> CheckMatch3AndIndexes(Vector2Int pivot, int color)
    {
        var arms = new Combination(pivot);
        arms.Measure(color, Direction8W.Max);
        return arms.l + arms.r > 1 || arms.t + arms.b > 1 ? arms.Cells() : [];
    }
}
