using System.Numerics;

namespace Engine;

/// <summary>A point that flies, falls, bounces on the ground and comes to rest: bags, coins and the like.</summary>
public sealed class ThrownBody : Component
{
    public const float Gravity = 9.81f;

    // Slower than this it neither bounces nor slides on.
    private const float RestSpeed = .3f;

    private static readonly List<ThrownBody> All = [], Moving = [];
    private Ground? landedOn;

    public float Mass { get; set; } = 1;
    public bool UseGravity { get; set; } = true;

    /// <summary>Moved by others only.</summary>
    public bool Kinematic { get; set; }

    /// <summary>The share of the speed that is left after a bounce.</summary>
    public float Bounce { get; set; } = .4f;

    /// <summary>
    /// The share of the speed along the ground that a bounce takes away, or a tenth of a second of sliding.
    /// </summary>
    public float Friction { get; set; } = .4f;

    /// <summary>At rest until it is pushed.</summary>
    public bool Sleeping { get; private set; }

    /// <summary>Raised at every landing with the layer of what it fell on.</summary>
    public SceneEvent<int> Landed { get; } = new();

    public Vector3 Velocity
    {
        get;
        set
        {
            field = value;
            Sleeping = false;
        }
    }

    /// <summary>Degrees a second about x, y and z of the world.</summary>
    public Vector3 AngularVelocity
    {
        get;
        set
        {
            field = value;
            Sleeping = false;
        }
    }

    /// <summary>Pushes it for the length of one step.</summary>
    public void AddForce(Vector3 force)
    {
        if (!Kinematic) Velocity += force * (Clock.FixedStep / Mass);
    }

    internal static void MoveAll(float step)
    {
        // A landing may bring in and take away others.
        Moving.AddRange(All);
        foreach (ThrownBody body in Moving)
            if (body.EnabledInHierarchy) body.Move(step);
        Moving.Clear();
    }

    protected override void OnEnabled() => All.Add(this);
    protected override void OnDisabled() => All.Remove(this);

    private void Move(float step)
    {
        if (Kinematic || Sleeping) return;
        if (UseGravity) Velocity -= new Vector3(0, Gravity * step, 0);
        Vector3 from = Transform.Position, to = from + Velocity * step;
        if (AngularVelocity != Vector3.Zero)
            Transform.Rotation = Quaternion.Normalize(Rotations.Euler(AngularVelocity * step) * Transform.Rotation);

        Ground? ground = Velocity.Y <= 0 ? Below(from.Y, to.Y) : null;
        if (ground is null)
        {
            if (to.Y > from.Y) landedOn = null;
            Transform.Position = to;
            return;
        }
        Transform.Position = to with { Y = ground.Transform.Position.Y };
        Land(ground, step);
    }

    private void Land(Ground ground, float step)
    {
        bool slides = -Velocity.Y < RestSpeed;
        float left = 1 - Math.Clamp(slides ? Friction * step * 10 : Friction, 0, 1);
        Velocity = new(Velocity.X * left, slides ? 0 : -Velocity.Y * Bounce, Velocity.Z * left);
        AngularVelocity *= left;
        if (slides && Velocity.Length() < RestSpeed)
        {
            Velocity = Vector3.Zero;
            AngularVelocity = Vector3.Zero;
            Sleeping = true;
        }
        if (landedOn == ground) return;
        landedOn = ground;
        try { Landed.Raise(ground.Object.Layer); }
        catch (Exception e) { Log.Error(e, Object); }
    }

    private static Ground? Below(float from, float to)
    {
        Ground? highest = null;
        foreach (Ground ground in Ground.All)
        {
            float y = ground.Transform.Position.Y;
            if (y <= from + 1e-4f && y >= to && !(highest?.Transform.Position.Y > y)) highest = ground;
        }
        return highest;
    }
}
