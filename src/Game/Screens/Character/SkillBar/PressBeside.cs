using Engine;

namespace Brix;

/// <summary>On something that lies over other things: a press beside it and its opener takes it away.</summary>
internal sealed class PressBeside : Component
{
    public required SceneObject Opener { get; init; }
    public required Action Leave { get; init; }

    protected override void OnLateFrame(float delta)
    {
        if (!Input.Down) return;
        SceneObject? at = HitTest.At(Input.Position);
        if (at is null || !at.IsWithin(Object) && !at.IsWithin(Opener)) Leave();
    }
}
