using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// Shows a diorama whole inside a free part of the window, whatever shape that has, and follows a figure a little; or
/// comes close and follows it all the way. It steers the virtual camera of its object, and without one a camera of its
/// own. It looks straight down the game's z axis, with a pitch whose sine is 0.6.
/// </summary>
public sealed class FieldCamera : Component
{
    /// <summary>
    /// What must fit, in field units: the diorama with all on it. It rests on the lower edge of the free part.
    /// </summary>
    private static readonly Vector2 Box = new(15.3f, 11.6f);
    private const float BelowMiddle = 5.5f;

    /// <summary>What must fit when the sky counts more than the front: from who stands there to the clouds.</summary>
    private const float FrontBelow = 3.7f, SkyAbove = 7.8f;

    private const float SinPitch = .6f, CosPitch = .8f, Distance = 60, Reach = .5f, Share = .1f, FollowSeconds = .6f;
    private const float GlideSeconds = .1f, CloseFeetAt = .32f;

    private static readonly Quaternion Pitch = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Asin(SinPitch));

    private Camera? camera;
    private VirtualCamera? steered;
    private Vector3 follow;
    private Vector2 window;
    private Rect free;
    private float closeness, hidden, zoom = 1;

    /// <summary>The field's middle in the world.</summary>
    public Vector3 Middle { get; set; }

    /// <summary>
    /// Tells the free part of the window in its pixels, from the lower left corner; none is all of it. A change glides.
    /// </summary>
    public Func<Rect>? Free { get; set; }

    /// <summary>
    /// The camera leans towards it, by half a unit at most unless it follows. A virtual camera brings its own.
    /// </summary>
    public Transform? Target { get; set; }

    /// <summary>
    /// Above 1 the camera comes that much closer, and what stands at the back reaches out of the free part. A change
    /// glides.
    /// </summary>
    public float Zoom { get; set; } = 1;

    /// <summary>
    /// Whether the sky stays in the free part when the camera comes closer, and the front reaches out instead.
    /// </summary>
    public bool KeepsSky { get; set; }

    /// <summary>
    /// How much of the foot of <see cref="Free"/> is hidden, in pixels. Who is followed closely doesn't stand there.
    /// </summary>
    public Func<float>? HiddenFoot { get; set; }

    /// <summary>Whether it keeps its target in the middle, instead of the diorama.</summary>
    public bool Follows { get; set; }

    /// <summary>From where to where in x the window can reach when the diorama is shown whole.</summary>
    public RangeFloat WholeView { get; private set; }

    /// <summary>
    /// Lets any camera look at a point as fields are seen, moved so many units to the right and up in its picture.
    /// </summary>
    public static void Aim(Transform camera, Vector3 point, Vector2 aside)
    {
        Vector3 up = new(0, CosPitch, SinPitch), forward = new(0, -SinPitch, CosPitch);
        camera.LocalRotation = Pitch;
        camera.Position = point + Vector3.UnitX * aside.X + up * aside.Y - forward * Distance;
    }

    /// <summary>Puts the camera in its place at once.</summary>
    public void Place() => Glide(1);

    protected override void OnCreated()
    {
        steered = Object.Get<VirtualCamera>();
        if (steered is null) camera = Object.Get<Camera>() ?? Object.Add<Camera>();
        camera?.Far = Distance * 2;
        Transform.LocalRotation = Pitch;
    }

    protected override void OnEnabled() => window = default;

    protected override void OnLateFrame(float delta)
    {
        follow = Vector3.Lerp(follow, Lean(), MathF.Min(1, delta / FollowSeconds));
        // The picture keeps up with a window that is being resized.
        bool sameWindow = window == new Vector2(Screen.Width, Screen.Height);
        Glide(sameWindow ? 1 - MathF.Exp(-Clock.UnscaledDelta / GlideSeconds) : 1);
    }

    private Vector3 Lean()
    {
        if ((steered?.Follow ?? Target) is not { Object.Alive: true } target) return default;
        Vector3 way = target.Position - Middle, lean = way * Share;
        float far = lean.Length();
        if (far > Reach) lean *= Reach / far;
        return Vector3.Lerp(lean, way, closeness);
    }

    private void Glide(float share)
    {
        window = new(Screen.Width, Screen.Height);
        Rect goal = Free?.Invoke() ?? new(Vector2.Zero, window);
        if (goal.Width <= 0 || goal.Height <= 0)
            goal = free.Width > 0 ? free : new(Vector2.Zero, Vector2.Max(window, Vector2.One));
        free = new(Vector2.Lerp(new(free.X, free.Y), new(goal.X, goal.Y), share),
            Vector2.Lerp(free.Size, goal.Size, share));
        hidden = float.Lerp(hidden, HiddenFoot?.Invoke() ?? 0, share);
        zoom = float.Lerp(zoom, Zoom, share);
        closeness = float.Lerp(closeness, Follows ? 1 : 0, share);

        float whole = MathF.Min(free.Width / Box.X, free.Height / Box.Y), perUnit = whole * zoom;
        if (KeepsSky) perUnit = MathF.Min(perUnit, free.Height / (FrontBelow + SkyAbove));
        WholeView = new(Middle.X - free.Center.X / whole - Reach,
            Middle.X + (window.X - free.Center.X) / whole + Reach);

        float size = window.Y / perUnit / 2;
        camera?.Size = size;
        steered?.Lens = new(size, Far: Distance * 2, Mode: LensMode.Orthographic);

        float middle = BelowMiddle * perUnit;
        if (KeepsSky) middle = MathF.Min(middle, free.Height - SkyAbove * perUnit);
        float feet = float.Lerp(hidden, free.Height, CloseFeetAt);
        var seenAt = new Vector2(free.Center.X, free.Y + float.Lerp(middle, feet, closeness));
        Aim(Transform, Middle + follow, (window / 2 - seenAt) / perUnit);
    }
}
