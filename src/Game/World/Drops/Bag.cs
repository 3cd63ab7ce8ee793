using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// What a fallen monster leaves: it is thrown up, lies where it lands, and flies to the hero when the field is won.
/// </summary>
public sealed class Bag : BrixObject
{
    private const float Up = 150, Aside = 50, FlightSpeed = 3, ShortestFlight = .25f, LongestFlight = .5f;

    private ThrownBody rb = null!;

    /// <summary>It has touched the field.</summary>
    public SceneEvent onFieldCollsion { get; } = new();

    /// <summary>Its tween is aimed at the hero, and is to be played in so many seconds.</summary>
    public SceneEvent<float> onFaceToPlayer { get; } = new();

    public override void Initialize()
    {
        base.Initialize();
        Transform.Rotation = Rotations.Euler(-90, 0, SharedRandom.ForShow.Range(0, 360));
        Vector2 aside = SharedRandom.ForShow.PointOfDisc() * Aside;
        rb.AddForce(new(aside.X, Up, aside.Y));
    }

    public void FaceToPlayer()
    {
        rb.UseGravity = false;
        rb.Kinematic = true;
        rb.Velocity = Vector3.Zero;
        Vector3 from = Transform.Position, to = Player.Creature!.Collider.Bounds.Center;
        Object.Get<TweenPosition>()!.SeValues(from, to);
        onFaceToPlayer.Raise(Math.Clamp((to - from).GetXZ().Length() / FlightSpeed, ShortestFlight, LongestFlight));
    }

    public override void Release()
    {
        rb.UseGravity = true;
        rb.Kinematic = false;
        rb.Velocity = Vector3.Zero;
        base.Release();
    }

    protected override void OnCreated()
    {
        rb = Object.Get<ThrownBody>()!;
        rb.Landed.Bind(layer =>
        {
            if (layer == BlackboardQ5.Layer.Field) onFieldCollsion.Raise();
        });
    }
}
