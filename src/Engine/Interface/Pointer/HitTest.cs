using System.Numerics;
using Brix;

namespace Engine;

/// <summary>Finds the interface elements under any point of the window, whether a pointer is there or not.</summary>
public static class HitTest
{
    private static readonly List<SceneObject> Hits = [];

    /// <summary>The topmost element at the point: the one drawn last.</summary>
    public static SceneObject? At(Vector2 screen)
    {
        All(screen, Hits);
        SceneObject? top = Hits.Count > 0 ? Hits[0] : null;
        Hits.Clear();
        return top;
    }

    /// <summary>All elements at the point, the topmost first.</summary>
    public static void All(Vector2 screen, List<SceneObject> hits)
    {
        hits.Clear();
        IReadOnlyList<Canvas> canvases = Canvas.InDrawOrder();
        for (int i = 0; i < canvases.Count; i++)
        {
            if (canvases[i].RayAt(screen) is { } ray) Collect(canvases[i].Object, ray, hits);
        }
        hits.Reverse();
    }

    /// <summary>
    /// Whether the pointer would find the element, or something in it, at its middle: nothing lies over it.
    /// </summary>
    public static bool IsOnTop(SceneObject element) => At(MiddleOf(element))?.IsWithin(element) == true;

    /// <summary>Where the middle of an element is seen in the window.</summary>
    public static Vector2 MiddleOf(SceneObject element) =>
        element.GetUp<Canvas>() is { } canvas && element.Rect is { } rect
            ? canvas.ToScreen(rect.ToWorld(new(rect.Rect.Center, 0)))
            : default;

    /// <summary>Where an element is seen in the window.</summary>
    public static Rect AreaOf(SceneObject element)
    {
        if (element.GetUp<Canvas>() is not { } canvas || element.Rect is not { } rect) return default;
        Rect own = rect.Rect;
        Vector2 low = canvas.ToScreen(rect.ToWorld(new(own.X, own.Y, 0))),
            high = canvas.ToScreen(rect.ToWorld(new(own.XMax, own.YMax, 0)));
        return Rect.FromEdges(low.X, low.Y, high.X, high.Y);
    }

    /// <summary>
    /// A point of the window in an element's own coordinates; none when the element is seen from its edge.
    /// </summary>
    public static Vector2? ToElement(SceneObject element, Vector2 screen) =>
        element.GetUp<Canvas>(inactive: true)?.RayAt(screen) is { } ray ? ray.On(element) : null;

    private static void Collect(SceneObject element, in PointerRay ray, List<SceneObject> hits)
    {
        if (!element.Active || element.Group is { Enabled: true, Hit: false }) return;
        bool clips = false;
        Vector2? point = null;
        for (int i = 0; i < element.Components.Count; i++)
        {
            Component part = element.Components[i];
            if (!part.Enabled) continue;
            if (part is ClipArea) clips = true;
            else if (part is Graphic { Hit: true } graphic
                && (point ??= ray.On(element)) is { } at && graphic.Contains(at))
            {
                if (hits.Count == 0 || hits[^1] != element) hits.Add(element);
            }
        }
        if (clips && !((point ?? ray.On(element)) is { } inside && element.Rect!.Rect.Contains(inside))) return;
        List<SceneObject> children = element.ChildList;
        for (int i = 0; i < children.Count; i++) Collect(children[i], ray, hits);
    }
}

/// <summary>The line of sight through a point of the window.</summary>
public readonly record struct PointerRay(Vector3 From, Vector3 To)
{
    /// <summary>Where it meets an element's plane, in the element's own coordinates.</summary>
    public Vector2? On(SceneObject element)
    {
        if (!Matrix4x4.Invert(element.Transform.LocalToWorld, out Matrix4x4 toLocal)) return null;
        Vector3 from = Vector3.Transform(From, toLocal), to = Vector3.Transform(To, toLocal);
        float depth = from.Z - to.Z;
        if (MathF.Abs(depth) < 1e-9f) return null;
        Vector3 at = from + (to - from) * (from.Z / depth);
        return new(at.X, at.Y);
    }
}
