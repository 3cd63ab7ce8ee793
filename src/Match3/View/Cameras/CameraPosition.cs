/*
 * Sets the camera's X and Y from Field.Center plus the offset and keeps its Z, at start or
 * whenever InitPosition is called, and records the result in initPosition.
 */
using System.Numerics;
using MapDesign;

namespace Brix.Match3;

/// <summary>Puts the camera over the middle of the board.</summary>
public sealed class CameraPosition : CameraTransform
{
    public Vector2 offset { get; set; }
    public bool setPositionOnStart { get; set; } = true;

    public Vector3 Position => new(Field.Center + offset, Transform.Position.Z);

    public override void InitPosition() => Transform.Position = initPosition = Position;

    protected override void OnStarted()
    {
        if (setPositionOnStart) InitPosition();
    }
}
