using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// Shows a diorama whole inside a free part of the window, whatever shape that has, and follows a figure a little.
/// It looks straight down the game's z axis, with a pitch whose sine is 0.6.
/// </summary>
public sealed class FieldCamera : Component
{
    /// <summary>What must fit, in field units: the diorama with all that stands on it. It rests on the lower edge of the free part.</summary>
    private static readonly Vector2 Box = new(15.3f, 11.6f);
    private const float BelowMiddle = 5.84f;

    private const float SinPitch = .6f, CosPitch = .8f, Distance = 60, Reach = .5f, Share = .1f, FollowSeconds = .6f;
    private Camera camera = null!;
    private Vector3 follow;

    /// <summary>The field's middle in the world.</summary>
    public Vector3 Middle { get; set; }

    /// <summary>Tells the free part of the window in its pixels, from the lower left corner; none is all of it.</summary>
    public Func<Rect>? Free { get; set; }

    /// <summary>The camera leans towards it a little, by half a unit at most.</summary>
    public Transform? Target { get; set; }

    /// <summary>Window pixels for one px of the pictures.</summary>
    public float Scale { get; private set; } = 1;

    protected override void OnCreated()
    {
        camera = Object.Get<Camera>() ?? Object.Add<Camera>();
        camera.Far = Distance * 2;
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Asin(SinPitch));
    }

    protected override void OnLateFrame(float delta)
    {
        Vector3 lean = Target == null ? default : (Target.Position - Middle) * Share;
        float far = lean.Length();
        if (far > Reach) lean *= Reach / far;
        follow = Vector3.Lerp(follow, lean, MathF.Min(1, delta / FollowSeconds));
        Place();
    }

    /// <summary>Puts the camera in its place at once.</summary>
    public void Place()
    {
        Rect free = Free?.Invoke() ?? new(0, 0, Screen.Width, Screen.Height);
        float perUnit = MathF.Min(free.Width / Box.X, free.Height / Box.Y);
        Scale = perUnit / PictureSpace.PixelsPerUnit;
        camera.Size = Screen.Height / perUnit / 2;
        var seenAt = new Vector2(free.Center.X, free.Y + BelowMiddle * perUnit);
        Vector2 aside = (new Vector2(Screen.Width, Screen.Height) / 2 - seenAt) / perUnit;
        Vector3 up = new(0, CosPitch, SinPitch), forward = new(0, -SinPitch, CosPitch);
        Transform.Position = Middle + follow + Vector3.UnitX * aside.X + up * aside.Y - forward * Distance;
    }
}
