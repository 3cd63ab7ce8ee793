namespace Engine;

/// <summary>Gives its element the size that its content prefers.</summary>
public sealed class ContentFitter : Component, ILayout
{
    public bool Width { get; set; }
    public bool Height { get; set; }

    public void Fit(int axis)
    {
        if (axis == 0 ? !Width : !Height) return;
        LayoutAsk ask = LayoutAsk.Of(Object, axis);
        if (!ask.Keeps) Object.Rect!.SetSize(axis, ask.Preferred);
    }
}
