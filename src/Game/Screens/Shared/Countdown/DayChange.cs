using Engine;

namespace Brix;

/// <summary>Tells a screen that stands open over midnight when the rules have begun the new day.</summary>
public sealed class DayChange : Component
{
    private static readonly string[] path = ["User", "데이터_갱신", "일일"];

    public SceneEvent onNewDay { get; } = new();

    protected override void OnEnabled() => DataUpdateEvent.Add(Tell, path);

    protected override void OnDisabled() => DataUpdateEvent.Remove(Tell, path);

    private void Tell(object? _) => onNewDay.Raise();
}
