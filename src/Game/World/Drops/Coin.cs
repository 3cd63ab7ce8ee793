using System.Numerics;
using Engine;

namespace Brix;

/// <summary>A coin that bursts steeply upward, in any direction.</summary>
public sealed class Coin : BrixObject
{
    private const float Force = 30;

    private ThrownBody rigidbody = null!;

    public override void Initialize()
    {
        base.Initialize();
        Vector2 tilt = SharedRandom.ForShow.PointOfDisc(), aim = SharedRandom.ForShow.PointOfDisc();
        Transform.Rotation = Rotations.Euler(45 + 35 * MathF.Abs(tilt.X), 180 * tilt.Y, 0);
        Vector2 degrees = new(-70 - 15 * MathF.Abs(aim.X), 180 * aim.Y);
        rigidbody.AddForce(Vector2.DegreesToRadians(degrees).AngleToNormal() * Force);
    }

    public override void Release()
    {
        base.Release();
        rigidbody.Velocity = Vector3.Zero;
        rigidbody.AngularVelocity = Vector3.Zero;
    }

    protected override void OnCreated() => rigidbody = Object.Get<ThrownBody>()!;
}
