/*
 * Converts board directions between a way of four, a way of eight, a one-cell step on the grid and
 * a 3D vector. All of it rests on the numbering: both enums run clockwise from the left, so a way
 * of four doubled is the same way of eight, and the odd ways of eight are the diagonals. The step
 * tables throw for whatever they don't list, while RotationClockwise wraps any number into the
 * four ways.
 */
using Brix;

namespace MapDesign;

/// <summary>The four ways on the board grid, clockwise from the left; y grows upwards.</summary>
public enum Direction { Left, Top, Right, Bottom, Max }

/// <summary>The eight ways on the board grid, clockwise from the left.</summary>
public enum Direction8W { Left, LT, Top, RT, Right, RB, Bottom, LB, Max }

/// <summary>Turning and converting board directions.</summary>
public static partial class Extention
{
    private static ArgumentException Invalid => new("Invalid direction");

    /// <summary>Turns by so many quarters; a negative count turns back.</summary>
    public static Direction RotationClockwise(this Direction direction, int clock) =>
        (Direction)(((int)direction + clock) & 3);

    /// <summary>
    /// Right is 2 and becomes 4, Right of the eight. As unsigned, a negative value is huge, so one
    /// compare refuses it together with Max.
    /// </summary>
    public static Direction8W To8Way(this Direction direction) =>
        (uint)direction < 4 ? (Direction8W)((int)direction * 2) : throw Invalid;

    /// <summary>The diagonal between two directions.</summary>
    public static Direction8W To8WayInner(this Direction from, Direction to) => from == to ? from.To8Way() : from switch
    {
        Direction.Left => to == Direction.Top ? Direction8W.LT : Direction8W.LB,
        Direction.Top => to == Direction.Right ? Direction8W.RT : Direction8W.LT,
        Direction.Right => to == Direction.Bottom ? Direction8W.RB : Direction8W.RT,
        Direction.Bottom => to == Direction.Left ? Direction8W.LB : Direction8W.RB,
        _ => throw Invalid,
    };

    /// <summary>
    /// Bottom is 6 and gives 3. Max is even too, so only the range check keeps its 8 from becoming
    /// 4.
    /// </summary>
    public static Direction To4Way(this Direction8W direction) =>
        (uint)direction < 8 && ((int)direction & 1) == 0 ? (Direction)((int)direction / 2) : throw Invalid;

    public static Vector2Int ToVector2Int(this Direction direction) => direction.To8Way().ToVector2Int();

    public static Vector2Int ToVector2Int(this Direction8W direction) => direction switch
    {
        Direction8W.Left => new(-1, 0),
        Direction8W.LT => new(-1, 1),
        Direction8W.Top => new(0, 1),
        Direction8W.RT => new(1, 1),
        Direction8W.Right => new(1, 0),
        Direction8W.RB => new(1, -1),
        Direction8W.Bottom => new(0, -1),
        Direction8W.LB => new(-1, -1),
        _ => throw Invalid,
    };

    /// <summary>
    /// Only the eight one-cell steps pass; a zero or longer vector throws.
    /// </summary>
    public static Direction8W To8Way(this Vector2Int unit) => unit switch
    {
        (-1, 0) => Direction8W.Left,
        (-1, 1) => Direction8W.LT,
        (0, 1) => Direction8W.Top,
        (1, 1) => Direction8W.RT,
        (1, 0) => Direction8W.Right,
        (1, -1) => Direction8W.RB,
        (0, -1) => Direction8W.Bottom,
        (-1, -1) => Direction8W.LB,
        _ => throw Invalid,
    };

    public static System.Numerics.Vector3 ToVector3(this Direction direction)
    {
        Vector2Int unit = direction.ToVector2Int();
        return new(unit.X, unit.Y, 0);
    }

    public static Direction ToDirection(this Vector2Int unit) => unit switch
    {
        (0, -1) => Direction.Bottom,
        (-1, 0) => Direction.Left,
        (0, 1) => Direction.Top,
        (1, 0) => Direction.Right,
        _ => throw Invalid,
    };

    /// <summary>
    /// The unsigned compare refuses negative coordinates along with those past the end. Math.Max is
    /// there for a negative size, which would turn huge as well and let nearly every position in.
    /// </summary>
    public static bool IsInMap(this Vector2Int position, Vector2Int size) =>
        (uint)position.X < (uint)Math.Max(size.X, 0) && (uint)position.Y < (uint)Math.Max(size.Y, 0);
}
