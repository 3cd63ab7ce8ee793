using Engine;

namespace Brix.Match3;

/// <summary>
/// The one door through which the board is changed from outside. An action is named, runs at the start of the next
/// board frame and is recorded there, so that a board can be played again.
/// </summary>
public static partial class Action
{
    /// <summary>Every action by name. It is handed its data and gives back its result.</summary>
    public static Dictionary<string, Func<object?, object?>> Actions { get; } = new()
    {
        ["TransformTiles"] = TransformTiles,
        ["SpawnHierarchyObjects"] = SpawnHierarchyObjects,
        ["SwapBegin"] = SwapBegin,
        ["SwapEnd"] = SwapEnd,
        ["DoublcClick"] = DoublcClick,
        ["ReleaseTile"] = ReleaseTile,
        ["DestroyTile"] = DestroyTile,
        ["SpawnTile"] = SpawnTile,
        ["SpawnProjectile"] = SpawnProjectile,
        ["Explosion"] = Explosion,
        ["Hammer"] = Hammer,
        ["Shuffle"] = Shuffle,
    };

    /// <summary>Schedules an action for the next frame. While a recording plays, nobody else acts.</summary>
    public static void Method(string method, object? data, Action<object?>? result = null)
    {
        if (Record.Play) return;
        if (!Actions.TryGetValue(method, out Func<object?, object?>? action))
            throw new ArgumentException($"Match3: there is no action \"{method}\".", nameof(method));
        if (Timer.Current is not { } clock)
            throw new InvalidOperationException($"Match3: \"{method}\" needs a board in play.");
        bool breeding = Blackboard.Current?.Breeding == true;
        clock.onUpdateAction += frame =>
        {
            Record.AddRecord(frame, breeding, method, data);
            Blackboard.breeding = breeding;
            object? value = action(data);
            result?.Invoke(value);
            Blackboard.breeding = false;
        };
    }

    /// <summary>Whether an action means a place on the board, be it a hole. Else it is refused.</summary>
    private static bool IsOnBoard(object? position, string action)
    {
        if (position is Vector2Int at && Extentions.IsInField(at)) return true;
        Log.Warn($"Match3: \"{action}\" is refused, since {position ?? "nothing"} is no place on the board.");
        return false;
    }

    private static Cell? FindCell(object? position, string action) =>
        IsOnBoard(position, action) ? Field.GetSafeCell((Vector2Int)position!) : null;

    private static Cell? FindCell(int index, string action) =>
        (uint)index < (uint)Field.Cells.Length ? Field.Cells[index] : FindCell(null, action);
}
