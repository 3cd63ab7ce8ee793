using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// Keeps an element's share of the window between two bounds, given as parts of its width and height.
/// </summary>
public sealed class AspectRatioAnchored : Component
{
    [Flags]
    public enum Flags
    {
        /// <summary>Afterwards the element is moved back into its parent.</summary>
        PositionInParent = 16,
        ManualUpdate = 16777216,
    }

    public Flags flags { get; set; }
    public Vector2 min { get; set; }
    public Vector2 max { get; set; } = Vector2.One;
    public SceneEvent onUpdatedAspect { get; } = new();

    /// <summary>The element's place and size as parts of the window.</summary>
    public Rect RectInParent => OnScreen(Object.Rect!);

    public void UpdateAspect()
    {
        RectTransform rect = Object.Rect!;
        Vector2 share = RectInParent.Size, room = Object.Parent!.Rect!.Rect.Size, size = rect.SizeDelta;
        for (int axis = 0; axis < 2; axis++)
        {
            float bound = share[axis] > max[axis] ? max[axis] : share[axis] < min[axis] ? min[axis] : -1;
            // A stretched element counts from its parent's size.
            if (bound >= 0) size[axis] = room[axis] * bound - (rect.SizeDelta[axis] > 0 ? 0 : room[axis]);
        }
        rect.SizeDelta = size;
        if (flags.HasFlag(Flags.PositionInParent)) MoveInside(rect, Object.Parent.Rect);
        onUpdatedAspect.Raise();
    }

    protected override void OnStarted()
    {
        if (flags.HasFlag(Flags.ManualUpdate)) return;
        Object.GetUp<Canvas>()?.SettleLayout();
        UpdateAspect();
    }

    private static Rect OnScreen(RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.WorldCorners(corners);
        Vector2 window = new(Screen.Width, Screen.Height), low = new Vector2(corners[0].X, corners[0].Y) / window;
        return new(low, new Vector2(corners[2].X, corners[2].Y) / window - low);
    }

    /// <summary>The left and the lower edge go before the others, should it be too large.</summary>
    private static void MoveInside(RectTransform rect, RectTransform parent)
    {
        Rect own = OnScreen(rect), room = OnScreen(parent);
        float x = MathF.Max(room.X - own.X, MathF.Min(0, room.XMax - own.XMax)),
            y = MathF.Max(room.Y - own.Y, MathF.Min(0, room.YMax - own.YMax));
        rect.Position += new Vector3(x * Screen.Width, y * Screen.Height, 0);
    }
}
