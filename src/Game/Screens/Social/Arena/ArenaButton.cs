using Engine;

namespace Brix;

/// <summary>The way into the arena, which shows how long the season still runs.</summary>
public sealed class ArenaButton : Component
{
    public Label TiemrTxt { get; set; } = null!;

    protected override void OnStarted() => TiemrTxt.Object.CountingDown(ArenaWeek.End);
}
