namespace Engine;

/// <summary>A level floor without end at its object's height, on which thrown things land.</summary>
public sealed class Ground : Component
{
    internal static List<Ground> All { get; } = [];

    protected override void OnEnabled() => All.Add(this);
    protected override void OnDisabled() => All.Remove(this);
}
