using Engine;

namespace Brix;

/// <summary>The way into the arena, which shows how long the season still runs.</summary>
public sealed class ArenaButton : Component
{
    public required Label TiemrTxt { get; init; }

    protected override void OnStarted() => TiemrTxt.Object.CountingDown(ArenaWeek.End, format: RemainText.Left);
}
