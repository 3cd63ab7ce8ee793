using Brix.Server;
using Engine;

namespace Brix.Match3;

/// <summary>
/// The moves that the player may still make: his counter without the swaps that are not charged yet.
/// With none, the board takes no input.
/// </summary>
public sealed class MovesLeft : Component
{
    private static readonly string[] board = ["User", "매치3"];

    public required Level level { get; init; }

    /// <summary>The number has changed, or something else of the player's board has.</summary>
    public SceneEvent<long> onChanged { get; } = new();

    public static long Counter => Owned("이동횟수");

    /// <summary>As many come by themselves.</summary>
    public static long Most => BlackboardNet.BoardMoves(Tables.Of("Match3"), Player.User.Dictionary("매치3"));

    /// <summary>When the next ones come, if there is room for them.</summary>
    public static long RefillAt => BlackboardNet.BoardRefillAt(Web.Timer.Epoch);

    public long Count => Math.Max(0, Counter - level.UnsentSwaps - (Controller.Instance?.QueuedSwaps ?? 0));

    /// <summary>How many come then.</summary>
    public long Refill => Math.Clamp(
        BlackboardNet.BoardRefill(Tables.Of("Match3"), Player.User.Dictionary("매치3"), RefillAt),
        0, Math.Max(0, Most - Count));

    /// <summary>One of the counters that are saved with the player's board.</summary>
    public static long Owned(string name) => Player.User.Dictionary("매치3").Long(name);

    public void Refresh()
    {
        if (Controller.Instance is { Started: true } input) input.Enabled = Count > 0;
        // A swap that turns out to be wrong would let the number flicker.
        if (Controller.Instance is not { QueuedSwaps: > 0 }) onChanged.Raise(Count);
    }

    protected override void OnEnabled()
    {
        DataUpdateEvent.Add(OnData, board);
        Refresh();
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(OnData, board);

    private void OnData(object? value) => Refresh();
}
