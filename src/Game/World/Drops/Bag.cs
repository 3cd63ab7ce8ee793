using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// What a fallen monster leaves: it is thrown up, lies for a second where it lands, and flies to the hero. More than a
/// few would hide the fight.
/// </summary>
public sealed class Bag : BrixObject
{
    private const float Up = 150, Aside = 50, FlightSpeed = 3, ShortestFlight = .25f, LongestFlight = .5f;

    private static readonly Wait lying = new Wait.Seconds(1);

    private ThrownBody rb = null!;
    private Routine? rest;
    private TweenPosition flight = null!;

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

    /// <summary>Does nothing while it flies.</summary>
    public void FaceToPlayer()
    {
        if (rb.Kinematic) return;
        rb.UseGravity = false;
        rb.Kinematic = true;
        rb.Velocity = Vector3.Zero;
        Vector3 from = Transform.Position, to = Player.Creature!.Collider.Bounds.Center;
        flight.SeValues(from, to);
        onFaceToPlayer.Raise(Math.Clamp((to - from).GetXZ().Length() / FlightSpeed, ShortestFlight, LongestFlight));
    }

    public override void Release()
    {
        rb.UseGravity = true;
        rb.Kinematic = false;
        rb.Velocity = Vector3.Zero;
        base.Release();
    }

    // He walks on meanwhile.
    protected override void OnFrame(float delta)
    {
        if (flight.Enabled && Player.Creature is { } hero) flight.To = hero.Collider.Bounds.Center;
    }

    protected override void OnCreated()
    {
        rb = Object.Get<ThrownBody>()!;
        flight = Object.Get<TweenPosition>()!;
        rb.Landed.Bind(layer =>
        {
            if (layer != BlackboardQ5.Layer.Field) return;
            onFieldCollsion.Raise();
            if (rest is not { Done: false }) rest = Run(Rest());
        });
    }

    /// <summary>With the hero down it waits for the field's end.</summary>
    private IEnumerator<Wait?> Rest()
    {
        yield return lying;
        if (Player.Creature is { IsDead: false }) FaceToPlayer();
    }
}
