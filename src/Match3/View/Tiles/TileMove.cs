using System.Numerics;
using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>
/// Tells an effect the way from its object to where the board is moving that: a swap's other
/// cell, a booster's, a hint's.
/// </summary>
public sealed class TileMove : Component
{
    /// <summary>Cells a second; with 0 no duration is told.</summary>
    public float speed { get; set; }
    public RangeFloat durationRange { get; set; } = new(0, float.PositiveInfinity);

    /// <summary>Waits for <see cref="Move()"/> instead of moving when it is handed out.</summary>
    public bool manualMove { get; set; }

    public SceneEvent<float> onDuration { get; } = new();
    public SceneEvent<Vector3, Vector3> onMove { get; } = new();

    public void Move() => Move((Vector3)Blackboard.Current!.FieldPosition, Blackboard.MoveToPosition);

    public void Move(Vector3 from, Vector3 to)
    {
        Transform.Position = from;
        onMove.Raise(from, to);
        if (speed > 0) onDuration.Raise(durationRange.Clamp(((to - from) with { Z = 0 }).Length() / speed));
    }

    protected override void OnCreated() => this.View().onInitialized.Bind(() =>
    {
        if (!manualMove) Move();
    });
}
