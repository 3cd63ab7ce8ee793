using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// The battlefield's named virtual cameras, of which one is active, and what the main camera sees through them.
/// </summary>
public sealed class Cameras : Component
{
    private const long Never = -1;
    private const float Sight = 1000;

    private readonly Plane[] planes = new Plane[6];
    private Vector3[] lastActivePositions = [];
    private long planesFrame = Never;

    public static Cameras? Instance { get; private set; }

    /// <summary>Known by their index, or by the names of their objects.</summary>
    public required List<VirtualCamera> cameras { get; init; }

    public int Count => cameras.Count;
    public IReadOnlyList<VirtualCamera> VirtualCameras => cameras;

    /// <summary>For each camera, where the main camera last stood while that one was live.</summary>
    public IReadOnlyList<Vector3> LastActivePositions => lastActivePositions;

    /// <summary>
    /// The sides of what the main camera sees, worked out anew in every frame and after every confinement.
    /// </summary>
    public Plane[] FrustumPlanes
    {
        get
        {
            if (planesFrame != Clock.Frame) Cache.MainCamera?.Planes(planes);
            planesFrame = Clock.Frame;
            return planes;
        }
    }

    /// <summary>The point of the ground at which the first camera last looked; none without one.</summary>
    public Vector3? ScreenPivot
    {
        get
        {
            if (cameras is not [var first, ..]) return null;
            Vector3 from = lastActivePositions[0];
            VectorExtention.CutPlaneY(from, from + first.Transform.Forward * Sight, 0, out Vector3 point);
            return point;
        }
    }

    public VirtualCamera? Find(string name) => cameras.Find(camera => camera.Object.Name == name);

    /// <summary>Makes it the only active camera, and returns what it followed before.</summary>
    public Transform? Active(VirtualCamera camera, Transform? follow)
    {
        Transform? previous = camera.Follow;
        camera.Object.Active = true;
        camera.Follow = follow;
        foreach (VirtualCamera other in cameras)
            if (other != camera) other.Object.Active = false;
        return previous;
    }

    public Transform? Active(int index, Transform? follow) => Active(cameras[index], follow);

    public Transform? Active(string name, Transform? follow) =>
        Find(name) is { } camera ? Active(camera, follow) : null;

    public void OnConfiner(Transform main)
    {
        planesFrame = Never;
        int live = VirtualCamera.Live is { } camera ? cameras.IndexOf(camera) : -1;
        if (live >= 0) lastActivePositions[live] = main.Position;
    }

    protected override void OnCreated()
    {
        Instance = this;
        lastActivePositions = [.. cameras.Select(camera => camera.Transform.Position)];
        CameraConfiner.OnConfiner += OnConfiner;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
        CameraConfiner.OnConfiner -= OnConfiner;
    }

    internal static void Reset() => Instance = null;
}
