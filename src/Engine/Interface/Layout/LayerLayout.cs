namespace Engine;

/// <summary>
/// Children over one another, each filling the group; the largest of them says how much room that needs.
/// </summary>
public sealed class LayerLayout : LayoutGroup
{
    protected override LayoutAsk MeasureItems(int axis)
    {
        float smallest = 0, preferred = 0;
        foreach (SceneObject item in items)
        {
            LayoutAsk ask = LayoutAsk.Of(item, axis);
            smallest = MathF.Max(smallest, ask.Smallest);
            preferred = MathF.Max(preferred, ask.Preferred);
        }
        return new(smallest, preferred, 0, false);
    }

    public override void Arrange(int axis)
    {
        float room = Room(axis);
        foreach (SceneObject item in items)
        {
            LayoutAsk ask = LayoutAsk.Of(item, axis);
            float length = ask.Keeps ? ask.Preferred : room;
            Place(item, axis, Margins.Before(axis) + (room - length) * AlignOn(axis), length, ask.Keeps);
        }
    }
}
