namespace Engine;

/// <summary>
/// Children one after another along one axis. Those that ask for a share divide among them what the others leave over.
/// </summary>
public abstract class LineLayout(int along) : LayoutGroup
{
    public float Spacing { get; set; }

    /// <summary>Children fill the group across its direction; else they get the size they prefer.</summary>
    public bool Fill { get; set; } = true;

    /// <summary>All children take an equal share of what is left over.</summary>
    public bool Even { get; set; }

    protected override LayoutAsk MeasureItems(int axis)
    {
        float smallest = 0, preferred = 0;
        foreach (SceneObject item in items)
        {
            LayoutAsk ask = LayoutAsk.Of(item, axis);
            smallest = axis == along ? smallest + ask.Smallest : MathF.Max(smallest, ask.Smallest);
            preferred = axis == along ? preferred + ask.Preferred : MathF.Max(preferred, ask.Preferred);
        }
        float gaps = axis == along ? Spacing * Math.Max(0, items.Count - 1) : 0;
        return new(smallest + gaps, preferred + gaps, 0, false);
    }

    public override void Arrange(int axis)
    {
        if (axis == along) ArrangeAlong();
        else ArrangeAcross(axis);
    }

    private void ArrangeAcross(int axis)
    {
        float room = Room(axis);
        foreach (SceneObject item in items)
        {
            LayoutAsk ask = LayoutAsk.Of(item, axis);
            float length = ask.Keeps ? ask.Preferred : Fill || ask.Share > 0 ? room : MathF.Min(ask.Preferred, room);
            Place(item, axis, Margins.Before(axis) + (room - length) * AlignOn(axis), length, ask.Keeps);
        }
    }

    private void ArrangeAlong()
    {
        float smallest = 0, preferred = 0, shares = 0, narrowest = 0;
        foreach (SceneObject item in items)
        {
            LayoutAsk ask = AskAlong(item);
            if (ask.Share > 0)
            {
                shares += ask.Share;
                narrowest += ask.Smallest;
                continue;
            }
            smallest += ask.Smallest;
            preferred += ask.Preferred;
        }
        float room = Room(along) - Spacing * Math.Max(0, items.Count - 1), left = room - preferred;
        // Too little room: those of a fixed size give way alike, from what they prefer down to their smallest.
        float give = left >= narrowest || preferred <= smallest
            ? 1
            : Math.Clamp((room - narrowest - smallest) / (preferred - smallest), 0, 1);
        float unit = shares > 0 ? ShareOut(left, shares) : 0;
        float at = Margins.Before(along) + (shares > 0 ? 0 : MathF.Max(0, left) * AlignOn(along));
        foreach (SceneObject item in items)
        {
            LayoutAsk ask = AskAlong(item);
            float length = ask.Share > 0
                ? MathF.Max(ask.Smallest, ask.Share * unit)
                : ask.Smallest + (ask.Preferred - ask.Smallest) * give;
            Place(item, along, at, length, ask.Keeps);
            at += length + Spacing;
        }
    }

    private LayoutAsk AskAlong(SceneObject item)
    {
        LayoutAsk ask = LayoutAsk.Of(item, along);
        return Even ? ask with { Share = 1, Keeps = false } : ask;
    }

    /// <summary>
    /// The length of one share. Those whose smallest length is more than their share take it from the others.
    /// </summary>
    private float ShareOut(float left, float shares)
    {
        float unit = MathF.Max(0, left) / shares;
        while (true)
        {
            float rest = left, open = 0;
            foreach (SceneObject item in items)
            {
                LayoutAsk ask = AskAlong(item);
                if (ask.Share <= 0) continue;
                if (ask.Smallest > ask.Share * unit) rest -= ask.Smallest;
                else open += ask.Share;
            }
            float next = open > 0 ? MathF.Max(0, rest) / open : 0;
            if (next >= unit - .01f) return unit;
            unit = next;
        }
    }
}

/// <summary>Children side by side, from the left.</summary>
public sealed class HorizontalLayout() : LineLayout(0);

/// <summary>Children below one another, from the top.</summary>
public sealed class VerticalLayout() : LineLayout(1);
