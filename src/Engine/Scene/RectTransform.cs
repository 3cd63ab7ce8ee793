using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// A rectangle placed by fractions of its parent's: anchors, pivot, and distances from them. y runs up.
/// A parent without a rectangle counts as a point.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 size, origin;
    private float depth;

    internal RectTransform(SceneObject target) : base(target) { }

    public Vector2 AnchorMin { get; set => Set(ref field, value); } = new(.5f);
    public Vector2 AnchorMax { get; set => Set(ref field, value); } = new(.5f);
    public Vector2 Pivot { get; set => Set(ref field, value); } = new(.5f);

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition { get; set => Set(ref field, value); }

    /// <summary>The size beyond that of the anchors' own rectangle.</summary>
    public Vector2 SizeDelta { get; set => Set(ref field, value); } = new(100);

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - SizeDelta * Pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + SizeDelta * (Vector2.One - Pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>The rectangle as the object itself sees it: its pivot is at 0, 0.</summary>
    public Rect Rect
    {
        get
        {
            Settle();
            return new(-Pivot * size, size);
        }
    }

    public override Vector3 LocalPosition
    {
        get
        {
            Settle();
            return new(origin + AnchoredPosition, depth);
        }
        set
        {
            Settle();
            Vector2 anchored = new Vector2(value.X, value.Y) - origin;
            Set(ref depth, value.Z);
            AnchoredPosition = anchored;
        }
    }

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void WorldCorners(Span<Vector3> corners)
    {
        Rect rect = Rect;
        corners[0] = ToWorld(new(rect.X, rect.Y, 0));
        corners[1] = ToWorld(new(rect.X, rect.YMax, 0));
        corners[2] = ToWorld(new(rect.XMax, rect.YMax, 0));
        corners[3] = ToWorld(new(rect.XMax, rect.Y, 0));
    }

    /// <summary>Gives the rectangle a size along x (0) or y (1), whatever the anchors are.</summary>
    public void SetSize(int axis, float size)
    {
        Vector2 delta = SizeDelta;
        delta[axis] = size - ParentRect.Size[axis] * (AnchorMax[axis] - AnchorMin[axis]);
        SizeDelta = delta;
    }

    internal override void CopyFrom(Transform other)
    {
        base.CopyFrom(other);
        if (other is not RectTransform rect) return;
        AnchorMin = rect.AnchorMin;
        AnchorMax = rect.AnchorMax;
        Pivot = rect.Pivot;
        AnchoredPosition = rect.AnchoredPosition;
        SizeDelta = rect.SizeDelta;
    }

    private protected override void Measure()
    {
        Rect parent = ParentRect;
        size = parent.Size * (AnchorMax - AnchorMin) + SizeDelta;
        origin = parent.Position + parent.Size * (AnchorMin + (AnchorMax - AnchorMin) * Pivot);
    }

    private Rect ParentRect => Parent is RectTransform parent ? parent.Rect : default;

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = min + SizeDelta * Pivot;
    }

    private void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        Invalidate();
    }
}
