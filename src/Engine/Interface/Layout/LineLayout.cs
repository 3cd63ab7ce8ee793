namespace Engine;

/// <summary>Children one after another along one axis. What is left over goes to those that ask for a share.</summary>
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
        foreach (SceneObject item in _items)
        {
            LayoutAsk ask = LayoutAsk.Of(item, axis);
            smallest = axis == along ? smallest + ask.Smallest : MathF.Max(smallest, ask.Smallest);
            preferred = axis == along ? preferred + ask.Preferred : MathF.Max(preferred, ask.Preferred);
        }
        float gaps = axis == along ? Spacing * Math.Max(0, _items.Count - 1) : 0;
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
        foreach (SceneObject item in _items)
        {
            LayoutAsk ask = LayoutAsk.Of(item, axis);
            float length = ask.Keeps ? ask.Preferred : Fill || ask.Share > 0 ? room : MathF.Min(ask.Preferred, room);
            Place(item, axis, Margins.Before(axis) + (room - length) * AlignOn(axis), length, ask.Keeps);
        }
    }

    private void ArrangeAlong()
    {
        float smallest = 0, preferred = 0, shares = 0, gaps = Spacing * Math.Max(0, _items.Count - 1);
        foreach (SceneObject item in _items)
        {
            LayoutAsk ask = LayoutAsk.Of(item, along);
            smallest += ask.Smallest;
            preferred += ask.Preferred;
            shares += Even ? 1 : ask.Share;
        }
        float room = Room(along) - gaps, left = MathF.Max(0, room - preferred);
        // Too little room: all give way alike, from what they prefer down to their smallest.
        float give = room >= preferred || preferred <= smallest ? 1 : Math.Clamp((room - smallest) / (preferred - smallest), 0, 1);
        float at = Margins.Before(along) + (shares > 0 ? 0 : left * AlignOn(along));
        foreach (SceneObject item in _items)
        {
            LayoutAsk ask = LayoutAsk.Of(item, along);
            float length = ask.Smallest + (ask.Preferred - ask.Smallest) * give;
            if (shares > 0) length += left * (Even ? 1 : ask.Share) / shares;
            Place(item, along, at, length, ask.Keeps && !Even);
            at += length + Spacing;
        }
    }
}

/// <summary>Children side by side, from the left.</summary>
public sealed class HorizontalLayout() : LineLayout(0);

/// <summary>Children below one another, from the top.</summary>
public sealed class VerticalLayout() : LineLayout(1);
