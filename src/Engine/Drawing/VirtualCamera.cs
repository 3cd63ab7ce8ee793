using System.Numerics;

namespace Engine;

/// <summary>Whether a lens replaces the camera's kind of view.</summary>
public enum LensMode { AsCamera, Orthographic, Perspective }

/// <param name="Dutch">Degrees by which the picture is tilted.</param>
public readonly record struct Lens(
    float Size = 5, float FieldOfView = 60, float Near = .1f,
    float Far = 1000, float Dutch = 0, LensMode Mode = default);

/// <summary>
/// A place to look from. The main camera takes over placement and lens of the enabled one with the highest priority,
/// the one enabled last among equals, right before it draws.
/// </summary>
public sealed class VirtualCamera : Component
{
    private static readonly List<VirtualCamera> Cameras = [];

    /// <summary>The one in force; none leaves the main camera to itself.</summary>
    public static VirtualCamera? Live
    {
        get
        {
            VirtualCamera? live = null;
            foreach (VirtualCamera camera in Cameras)
                if (live == null || camera.Priority >= live.Priority) live = camera;
            return live;
        }
    }

    public int Priority { get; set; }
    public Lens Lens { get; set; } = new(Size: 5);

    /// <summary>What the component that steers this camera keeps in sight.</summary>
    public Transform? Follow { get; set; }

    internal void Aim(Camera? camera)
    {
        if (camera == null) return;
        camera.Transform.Position = Transform.Position;
        camera.Transform.Rotation =
            Transform.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Lens.Dutch * MathF.PI / 180);
        camera.Size = Lens.Size;
        camera.FieldOfView = Lens.FieldOfView;
        camera.Near = Lens.Near;
        camera.Far = Lens.Far;
        if (Lens.Mode != LensMode.AsCamera) camera.Orthographic = Lens.Mode == LensMode.Orthographic;
    }

    protected override void OnEnabled() => Cameras.Add(this);
    protected override void OnDisabled() => Cameras.Remove(this);

    internal static void Reset() => Cameras.Clear();
}
