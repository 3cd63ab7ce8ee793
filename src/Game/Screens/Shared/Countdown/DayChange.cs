using Engine;

namespace Brix;

/// <summary>Tells a screen that stands open over midnight when the rules have begun the new day.</summary>
public sealed class DayChange : Component
{
    private static readonly string[] path = ["User", "데이터_갱신", "일일"];

    private long day;

    public SceneEvent onNewDay { get; } = new();

    /// <summary>The last day that the rules have begun.</summary>
    private static long Begun =>
        Web.Timer.TotalLocalDays(Player.User.Dictionary("데이터_갱신").Long("일일"));

    protected override void OnEnabled()
    {
        day = Begun;
        DataUpdateEvent.Add(Tell, path);
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(Tell, path);

    /// <summary>The server may write the same day again, as with every answer to a screen that asks it.</summary>
    private void Tell(object? _)
    {
        if (Begun == day) return;
        day = Begun;
        onNewDay.Raise();
    }
}
