namespace Engine;

/// <summary>
/// Which of an object's components the interface asks in every frame. Most objects have none.
/// PERF: to find them anew cost half of a frame that draws nothing.
/// </summary>
internal sealed class InterfaceParts
{
    public readonly record struct Layout(Component Part, ILayout Lays);
    public readonly record struct Size(Component Part, ILayoutSize Asks);

    public List<Layout> Layouts { get; } = [];
    public List<Size> Sizes { get; } = [];
    public List<LayoutItem> Items { get; } = [];
    public List<CanvasGroup> Groups { get; } = [];

    public static bool Takes(Component part) => part is ILayout or ILayoutSize or LayoutItem or CanvasGroup;

    public void Add(Component part)
    {
        if (part is ILayout lays) Layouts.Add(new(part, lays));
        if (part is ILayoutSize asks) Sizes.Add(new(part, asks));
        if (part is LayoutItem item) Items.Add(item);
        if (part is CanvasGroup group) Groups.Add(group);
    }

    public void Remove(Component part)
    {
        Layouts.RemoveAll(known => known.Part == part);
        Sizes.RemoveAll(known => known.Part == part);
        Items.RemoveAll(known => known == part);
        Groups.RemoveAll(known => known == part);
    }
}
