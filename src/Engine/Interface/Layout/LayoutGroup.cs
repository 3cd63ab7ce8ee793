using System.Numerics;

namespace Engine;

/// <summary>Margins inside a rectangle.</summary>
public record struct Margins(float Left, float Top, float Right, float Bottom)
{
    public Margins(float all) : this(all, all, all, all) { }
    public Margins(float x, float y) : this(x, y, x, y) { }

    /// <summary>The margin before and after the content along an axis; heights are counted from the top.</summary>
    public readonly float Before(int axis) => axis == 0 ? Left : Top;
    public readonly float Both(int axis) => axis == 0 ? Left + Right : Top + Bottom;
}

/// <summary>Places its active children and asks for the room they need.</summary>
public abstract class LayoutGroup : Component, ILayout, ILayoutSize
{
    private protected readonly List<SceneObject> items = [];
    private readonly float[] smallest = new float[2], preferred = new float[2];

    public Margins Margins { get; set; }

    /// <summary>
    /// Where the content stands when there is more room: (0, 0) upper left, (0.5, 0.5) middle, (1, 1) lower right.
    /// </summary>
    public Vector2 Align { get; set; }

    public float Smallest(int axis) => smallest[axis];
    public float Preferred(int axis) => preferred[axis];

    public void Measure(int axis)
    {
        Collect();
        LayoutAsk ask = MeasureItems(axis);
        smallest[axis] = ask.Smallest + Margins.Both(axis);
        preferred[axis] = ask.Preferred + Margins.Both(axis);
    }

    public abstract void Arrange(int axis);

    protected abstract LayoutAsk MeasureItems(int axis);

    protected float Room(int axis)
    {
        Brix.Rect area = Object.Rect!.Rect;
        return (axis == 0 ? area.Width : area.Height) - Margins.Both(axis);
    }

    protected float AlignOn(int axis) => axis == 0 ? Align.X : Align.Y;

    /// <summary>
    /// Sets a child's place along one axis, counted from the left or the top edge.
    /// A child that keeps its size is only moved.
    /// </summary>
    protected static void Place(SceneObject item, int axis, float start, float length, bool keeps)
    {
        RectTransform rect = item.Rect!;
        float anchor = axis == 0 ? 0 : 1, pivot = axis == 0 ? rect.Pivot.X : 1 - rect.Pivot.Y;
        rect.AnchorMin = With(rect.AnchorMin, axis, anchor);
        rect.AnchorMax = With(rect.AnchorMax, axis, anchor);
        if (!keeps) rect.SizeDelta = With(rect.SizeDelta, axis, length);
        float at = start + pivot * length;
        rect.AnchoredPosition = With(rect.AnchoredPosition, axis, axis == 0 ? at : -at);
    }

    private static Vector2 With(Vector2 vector, int axis, float value) =>
        axis == 0 ? vector with { X = value } : vector with { Y = value };

    private void Collect()
    {
        items.Clear();
        List<SceneObject> children = Object.ChildList;
        for (int i = 0; i < children.Count; i++)
        {
            SceneObject child = children[i];
            if (child.Active && child.Rect != null && child.Parts?.Items is not [{ Ignored: true }, ..])
                items.Add(child);
        }
    }
}
