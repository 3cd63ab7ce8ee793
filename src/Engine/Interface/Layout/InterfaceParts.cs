namespace Engine;

/// <summary>
/// Which of an object's components the interface asks in every frame.
/// PERF: to find them anew cost half of a frame that draws nothing. Nearly every element has some, and they hardly
/// change, so they lie in arrays of just their number.
/// </summary>
internal sealed class InterfaceParts
{
    public readonly record struct Layout(Component Part, ILayout Lays);
    public readonly record struct Size(Component Part, ILayoutSize Asks);

    public Layout[] Layouts { get; private set; } = [];
    public Size[] Sizes { get; private set; } = [];
    public LayoutItem[] Items { get; private set; } = [];
    public CanvasGroup[] Groups { get; private set; } = [];

    public static bool Takes(Component part) => part is ILayout or ILayoutSize or LayoutItem or CanvasGroup;

    public void Add(Component part)
    {
        if (part is ILayout lays) Layouts = [.. Layouts, new(part, lays)];
        if (part is ILayoutSize asks) Sizes = [.. Sizes, new(part, asks)];
        if (part is LayoutItem item) Items = [.. Items, item];
        if (part is CanvasGroup group) Groups = [.. Groups, group];
    }

    public void Remove(Component part)
    {
        if (part is ILayout) Layouts = Array.FindAll(Layouts, known => known.Part != part);
        if (part is ILayoutSize) Sizes = Array.FindAll(Sizes, known => known.Part != part);
        if (part is LayoutItem) Items = Array.FindAll(Items, known => known != part);
        if (part is CanvasGroup) Groups = Array.FindAll(Groups, known => known != part);
    }
}
