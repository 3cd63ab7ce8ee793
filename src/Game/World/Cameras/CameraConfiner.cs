using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// Before each picture, moves the main camera so that the lower edge of its view meets the ground inside a box.
/// </summary>
public sealed class CameraConfiner : Component
{
    private const int LowerLeft = 0, LowerRight = 3;

    private readonly Vector3[] inCorners = new Vector3[4], outCorners = new Vector3[4];
    private Camera? camera;

    /// <summary>Raised with the camera's transform after each correction.</summary>
    public static event Action<Transform>? OnConfiner;

    public static CameraConfiner? Instance { get; private set; }

    public Vector3 center { get; set; }

    /// <summary>Only x and z count.</summary>
    public Vector3 size { get; set; } = Vector3.One;

    public void CalculateFrustumCorners(Camera camera)
    {
        camera.ViewCorners(camera.Far, outCorners);
        Vector3 depth = camera.Transform.Forward * (camera.Far - camera.Near);
        for (int i = 0; i < inCorners.Length; i++)
            inCorners[i] = camera.Orthographic ? outCorners[i] - depth : camera.Transform.Position;
    }

    public void Confiner(Camera drawing)
    {
        if (drawing != camera) return;
        CalculateFrustumCorners(drawing);
        if (!MeetsGround(LowerLeft, out Vector3 left) || !MeetsGround(LowerRight, out Vector3 right)) return;
        Vector3 low = center - size / 2 - Vector3.Min(left, right),
            high = Vector3.Max(left, right) - (center + size / 2);
        drawing.Transform.Position += (Vector3.Max(low, Vector3.Zero) - Vector3.Max(high, Vector3.Zero)) with { Y = 0 };
        OnConfiner?.Invoke(drawing.Transform);
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnStarted()
    {
        camera = Cache.MainCamera;
        OnEnabled();
    }

    protected override void OnEnabled()
    {
        // Before all else, so that bubbles are placed for the corrected camera.
        if (camera is not null) CameraEvent.AddEvent(Confiner, order: -1);
    }

    protected override void OnDisabled() => CameraEvent.RemoveEvent(Confiner);

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    internal static void Reset()
    {
        Instance = null;
        OnConfiner = null;
    }

    private bool MeetsGround(int corner, out Vector3 point) =>
        VectorExtention.CutPlaneY(inCorners[corner], outCorners[corner], 0, out point);
}
