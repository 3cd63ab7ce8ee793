using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Places of interface elements in the window, and small changes of transforms.</summary>
public static class TransformExtention
{
    /// <summary>Where the element's pivot is seen, in pixels from the lower left corner.</summary>
    public static Vector2 ToScreenPoint(this RectTransform element, Canvas canvas) => canvas.ToScreen(element.Position);

    /// <summary>The element in pixels from the upper left corner of the window, y down.</summary>
    public static Rect ToScreenRect(this RectTransform element, Canvas canvas)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        element.WorldCorners(corners);
        Vector2 lowerLeft = canvas.ToScreen(corners[0]),
            upperLeft = canvas.ToScreen(corners[1]), upperRight = canvas.ToScreen(corners[2]);
        return new(upperLeft.X, Screen.Height - upperLeft.Y, upperRight.X - lowerLeft.X, upperRight.Y - lowerLeft.Y);
    }

    /// <summary>Half the width and height that an orthographic camera shows, in units.</summary>
    public static Vector2 Orthographic(this Camera camera) =>
        new(camera.Size * Screen.Width / Screen.Height, camera.Size);

    /// <summary>
    /// Whether a touch of the element's own place would reach it, something in it, or one of the others.
    /// </summary>
    public static bool RaycastCheck(
        this RectTransform element, Canvas canvas, params ReadOnlySpan<SceneObject> others) =>
        RaycastRectTranform(element.ToScreenPoint(canvas)) is { Object: var hit }
        && (hit.IsWithin(element.Object) || others.Contains(hit));

    /// <summary>The topmost element at a point of the window.</summary>
    public static RectTransform? RaycastRectTranform(Vector2 screen) => HitTest.At(screen)?.Rect;

    public static void SetLocalPositionXY(this Transform transform, Vector2 at) =>
        transform.LocalPosition = new(at, transform.LocalPosition.Z);

    public static void SetPositionXY(this Transform transform, Vector2 at) =>
        transform.Position = new(at, transform.Position.Z);

    /// <summary>
    /// The names from below the root down to the transform, joined with slashes; without a root, from the top.
    /// </summary>
    public static string HierarchyPath(this Transform? transform, Transform? root = null)
    {
        if (transform is null || transform == root) return "";
        string above = transform.Parent.HierarchyPath(root);
        return above.Length == 0 ? transform.Object.Name : $"{above}/{transform.Object.Name}";
    }
}
