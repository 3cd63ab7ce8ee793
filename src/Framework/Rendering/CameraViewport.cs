using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// While it is the topmost of its kind, the main camera fills only a part of the window, shows only some layers, and
/// takes canvases along.
/// </summary>
public class CameraViewport : OrderEvent
{
    private Camera? mainCamera;
    private Rect oldRect;
    private int oldMask;

    /// <summary>In parts of the window, from the lower left corner.</summary>
    public Rect rect { get; set; } = new(0, 0, 1, 1);

    /// <summary>One bit for each layer.</summary>
    public int cullingMask { get; set; }
    public Canvas?[] overlayToRenderCamera { get; set; } = [];

    /// <summary>Takes the place of an interface element.</summary>
    public void SetRect(RectTransform rt)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rt.WorldCorners(corners);
        Vector2 window = new(Screen.Width, Screen.Height);
        Vector2 low = new Vector2(corners[0].X, corners[0].Y) / window;
        Vector2 high = new Vector2(corners[2].X, corners[2].Y) / window;
        rect = new(low, high - low);
        if (mainCamera.Alive()) mainCamera.Viewport = rect;
    }

    public override void OnTopOrder()
    {
        if (mainCamera.Alive())
        {
            oldRect = mainCamera.Viewport;
            oldMask = mainCamera.CullingMask;
            mainCamera.Viewport = rect;
            mainCamera.CullingMask = cullingMask;
            Show(CanvasMode.Camera, mainCamera);
        }
        base.OnTopOrder();
    }

    public override void OnReleaseOrder()
    {
        if (mainCamera.Alive())
        {
            mainCamera.Viewport = oldRect;
            mainCamera.CullingMask = oldMask;
            Show(CanvasMode.Overlay, null);
        }
        base.OnReleaseOrder();
    }

    protected override void OnEnabled()
    {
        mainCamera = Cache.MainCamera;
        base.OnEnabled();
    }

    private void Show(CanvasMode mode, Camera? by)
    {
        foreach (Canvas? canvas in overlayToRenderCamera)
            if (canvas.Alive())
            {
                canvas.Camera = by;
                canvas.Mode = mode;
            }
    }
}
