using System.Numerics;

namespace Engine;

/// <summary>
/// Where a canvas lies: over everything, in front of its camera, or in the world like any other thing.
/// </summary>
public enum CanvasMode { Overlay, Camera, World }

/// <summary>
/// The root of a piece of interface. It fills the window, one unit being as many pixels as its scaler says;
/// everything below it is drawn in the order of the tree, later ones on top.
/// </summary>
public sealed partial class Canvas : Component
{
    private static readonly List<Canvas> Shown = [];

    public CanvasMode Mode
    {
        get;
        set
        {
            field = value;
            if (EnabledInHierarchy) UseRenderer();
        }
    }

    /// <summary>Canvases with a higher order lie on top; those that cameras show lie below all others.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Shows the canvas unless it is an overlay; the main camera when none is set.</summary>
    public Camera? Camera { get => field.OrNull() ?? Camera.Main; set; }

    /// <summary>How far in front of its camera the canvas stands.</summary>
    public float Distance { get; set; } = 10;

    /// <summary>Pixels of the window for one unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>The enabled canvases, the topmost last.</summary>
    public static IReadOnlyList<Canvas> InDrawOrder()
    {
        // PERF: sorts in place, and only what has moved; most frames find the list in order.
        for (int i = 1; i < Shown.Count; i++)
        {
            for (int at = i; at > 0 && IsAbove(Shown[at - 1], Shown[at]); at--)
                (Shown[at - 1], Shown[at]) = (Shown[at], Shown[at - 1]);
        }
        return Shown;
    }

    /// <summary>The line of sight through a point of the window; none without a camera that shows the canvas.</summary>
    public PointerRay? RayAt(Vector2 screen)
    {
        if (Mode == CanvasMode.Overlay) return new PointerRay(new(screen, -1000), new(screen, 1000));
        if (Camera is not { } camera) return null;
        (Vector3 from, Vector3 direction) = camera.ScreenToRay(screen);
        return new PointerRay(from, from + direction);
    }

    /// <summary>Where a point of the world is seen in the window.</summary>
    public Vector2 ToScreen(Vector3 world)
    {
        Vector3 seen = Mode == CanvasMode.Overlay ? world : Camera?.WorldToScreen(world) ?? default;
        return new(seen.X, seen.Y);
    }

    protected override void OnEnabled()
    {
        if (Object.Rect is null)
            throw new InvalidOperationException($"{Object.Path}: a canvas needs an object with a rectangle.");
        Shown.Add(this);
        Place();
        UseRenderer();
        JoinLoop();
    }

    protected override void OnDisabled() => Shown.Remove(this);

    private static bool IsAbove(Canvas a, Canvas b) =>
        a.Mode == CanvasMode.Overlay == (b.Mode == CanvasMode.Overlay)
            ? a.SortingOrder > b.SortingOrder
            : a.Mode == CanvasMode.Overlay;

    /// <summary>Fits the canvas to the window, and to its camera.</summary>
    private void Place()
    {
        if (Mode == CanvasMode.World) return;
        Vector2 window = new(Screen.Width, Screen.Height);
        Scale = Object.Get<CanvasScaler>()?.Scale(window) ?? 1;
        RectTransform rect = Object.Rect!;
        rect.SizeDelta = window / Scale;
        if (Mode == CanvasMode.Overlay)
        {
            rect.LocalScale = new(Scale);
            rect.LocalRotation = Quaternion.Identity;
            rect.LocalPosition = new(window * rect.Pivot, 0);
        }
        else if (Camera is { } camera)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            camera.ViewCorners(Distance, corners);
            rect.LocalScale = new(Vector3.Distance(corners[0], corners[1]) / rect.SizeDelta.Y);
            rect.Rotation = camera.Transform.Rotation;
            rect.Position = corners[0] + (corners[3] - corners[0]) * rect.Pivot.X
                + (corners[1] - corners[0]) * rect.Pivot.Y;
        }
    }
}
