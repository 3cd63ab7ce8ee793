/*
 * Lays out all enabled canvases once a frame and draws them as trees of elements. The first canvas
 * enabled under a scene loop hooks two static handlers to it, one for layout and one for drawing
 * overlays. Overlays are drawn there into one shared list, lowest first, while camera and world
 * canvases are drawn through a renderer component on their own object. Both ways end in the same
 * recursive walk, which carries tint, matrix and clipping down the tree.
 */
using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine;

public sealed partial class Canvas
{
    private static readonly DrawList List = new() { Merges = true, Still = new() };
    private static SceneLoop? loop;

    /// <summary>
    /// Gives all that is in it its place now instead of at the end of the frame, for those who measure it before.
    /// </summary>
    public void SettleLayout()
    {
        Place();
        LayoutPass.Settle(Object);
    }

    private static void JoinLoop()
    {
        // Every canvas calls this when enabled, but only the first per loop may subscribe, or
        // layout and drawing would run several times a frame.
        if (loop == SceneLoop.Current) return;
        loop = SceneLoop.Current;
        loop.Layout += SettleAll;
        loop.Draw += DrawOverlays;
    }

    internal static void Reset() => loop = null;

    private static void SettleAll()
    {
        for (int i = 0; i < Shown.Count; i++) Shown[i].SettleLayout();
    }

    private static void DrawOverlays()
    {
        Matrix4x4 view = Matrix4x4.CreateOrthographicOffCenterLeftHanded(
            0, Screen.Width, 0, Screen.Height, -10000, 10000);
        List.Begin(view, new PixelArea(0, 0, Screen.Width, Screen.Height));
        IReadOnlyList<Canvas> canvases = InDrawOrder();
        for (int i = 0; i < canvases.Count; i++)
        {
            if (canvases[i].Mode == CanvasMode.Overlay) Draw(canvases[i].Object, List);
        }
        List.End();
    }

    private static void Draw(SceneObject element, DrawList list)
    {
        if (!element.Active) return;
        Color before = list.Tint;
        bool clips = false;
        // Groups and clips are gathered before anything is drawn, so their place among the
        // components doesn't matter.
        for (int i = 0; i < element.Components.Count; i++)
        {
            Component part = element.Components[i];
            if (!part.Enabled) continue;
            if (part is ClipArea) clips = true;
            else if (part is CanvasGroup group)
            {
                if (group.Alpha <= 0)
                {
                    list.Tint = before;
                    return;
                }
                // Nested groups multiply: .5 inside .5 draws at .25.
                list.Tint = list.Tint with { A = list.Tint.A * group.Alpha };
            }
        }
        // Children overwrite the matrix, so the element's own graphics must be drawn before them.
        list.Matrix = element.Transform.LocalToWorld;
        for (int i = 0; i < element.Components.Count; i++)
        {
            if (element.Components[i] is Graphic { Enabled: true } graphic) Draw(graphic, list);
        }
        // Clips only the children; the element's own graphics are already drawn.
        if (clips) list.PushClip(element.Rect!.Rect);
        for (int i = 0; i < element.Children.Count; i++) Draw(element.Children[i], list);
        if (clips) list.PopClip();
        list.Tint = before;
    }

    private static void Draw(Graphic graphic, DrawList list)
    {
        // An exception passing through here would skip the callers' PopClip and tint reset.
        try
        {
            graphic.Draw(list);
        }
        catch (Exception e)
        {
            Log.Error(e, graphic.Object);
        }
    }

    private void UseRenderer()
    {
        CanvasRenderer? renderer = Object.Get<CanvasRenderer>();
        // The renderer is added once, then only switched on or off as the mode changes.
        if (renderer == null && Mode != CanvasMode.Overlay) Object.Add<CanvasRenderer>();
        else if (renderer != null) renderer.Enabled = Mode != CanvasMode.Overlay;
    }

    /// <summary>Brings a canvas that is no overlay among the things its camera draws.</summary>
    private sealed class CanvasRenderer : Renderer
    {
        public override void Draw(DrawList list)
        {
            if (Object.Get<Canvas>() is not { } canvas) return;
            SortingOrder = canvas.SortingOrder;
            // The camera may have been moved since the layout.
            canvas.Place();
            Canvas.Draw(Object, list);
        }
    }
}
