using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine;

/// <summary>
/// The root of a piece of interface. It fills the window, one unit being as many pixels as its scaler says;
/// everything below it is drawn in the order of the tree, later ones on top.
/// </summary>
public sealed class Canvas : Component
{
    private static readonly List<Canvas> Shown = [];
    private static readonly DrawList List = new();
    private static SceneLoop? _loop;

    /// <summary>Canvases with a higher order lie on top.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Pixels of the window for one unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>The enabled canvases, the topmost last.</summary>
    public static IReadOnlyList<Canvas> InDrawOrder()
    {
        for (int i = 1; i < Shown.Count; i++)
        {
            for (int at = i; at > 0 && Shown[at - 1].SortingOrder > Shown[at].SortingOrder; at--) (Shown[at - 1], Shown[at]) = (Shown[at], Shown[at - 1]);
        }
        return Shown;
    }

    /// <summary>The line of sight through a point of the window.</summary>
    public PointerRay? RayAt(Vector2 screen) => new PointerRay(new(screen, -1000), new(screen, 1000));

    /// <summary>Where a point of the world is seen in the window.</summary>
    public Vector2 ToScreen(Vector3 world) => new(world.X, world.Y);

    protected override void OnEnabled()
    {
        if (Object.Rect is null) throw new InvalidOperationException($"{Object.Path}: a canvas needs an object with a rectangle.");
        Shown.Add(this);
        FitWindow();
        if (_loop == SceneLoop.Current) return;
        _loop = SceneLoop.Current;
        _loop.Layout += SettleAll;
        _loop.Draw += DrawAll;
    }

    protected override void OnDisabled() => Shown.Remove(this);

    private void FitWindow()
    {
        Vector2 window = new(Screen.Width, Screen.Height);
        Scale = Object.Get<CanvasScaler>()?.Scale(window) ?? 1;
        RectTransform rect = Object.Rect!;
        rect.LocalScale = new(Scale, Scale, Scale);
        rect.SizeDelta = window / Scale;
        rect.AnchoredPosition = window * rect.Pivot;
    }

    private static void SettleAll()
    {
        foreach (Canvas canvas in Shown)
        {
            canvas.FitWindow();
            LayoutPass.Settle(canvas.Object);
        }
    }

    private static void DrawAll()
    {
        if (Shown.Count == 0) return;
        Matrix4x4 view = Matrix4x4.CreateOrthographicOffCenterLeftHanded(0, Screen.Width, 0, Screen.Height, -10000, 10000);
        List.Begin(view, new PixelArea(0, 0, Screen.Width, Screen.Height));
        foreach (Canvas canvas in InDrawOrder()) Draw(canvas.Object, List);
        List.End();
    }

    private static void Draw(SceneObject element, DrawList list)
    {
        if (!element.Active) return;
        Color before = list.Tint;
        bool clips = false;
        for (int i = 0; i < element.Components.Count; i++)
        {
            Component part = element.Components[i];
            if (!part.Enabled) continue;
            if (part is CanvasGroup group)
            {
                if (group.Alpha <= 0) return;
                list.Tint = list.Tint with { A = list.Tint.A * group.Alpha };
            }
            else if (part is ClipArea) clips = true;
        }
        list.Matrix = element.Transform.LocalToWorld;
        for (int i = 0; i < element.Components.Count; i++)
        {
            if (element.Components[i] is Graphic { Enabled: true } graphic) graphic.Draw(list);
        }
        if (clips) list.PushClip(element.Rect!.Rect);
        for (int i = 0; i < element.Children.Count; i++) Draw(element.Children[i], list);
        if (clips) list.PopClip();
        list.Tint = before;
    }
}
