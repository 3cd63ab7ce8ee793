using Engine;

namespace Brix;

/// <summary>Gives red-dot rules their life, in their order.</summary>
public sealed class Notifies : Component
{
    public required Notify[] notifies { get; init; }

    protected override void OnCreated() => Array.ForEach(notifies, rule => rule.Initialize());

    protected override void OnEnabled() => Array.ForEach(notifies, rule => rule.Enable());

    protected override void OnStarted() => Array.ForEach(notifies, rule => rule.Begin());

    protected override void OnDisabled() => Array.ForEach(notifies, rule => rule.Disable());

    protected override void OnDestroyed() => Array.ForEach(notifies, rule => rule.End());
}
