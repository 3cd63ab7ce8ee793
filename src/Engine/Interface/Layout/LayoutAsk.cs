namespace Engine;

/// <summary>
/// What an element and all its parts ask for along one axis. One that asks for nothing keeps the size it has.
/// </summary>
public readonly record struct LayoutAsk(float Smallest, float Preferred, float Share, bool Keeps)
{
    public static LayoutAsk Of(SceneObject element, int axis)
    {
        float smallest = 0, preferred = 0, share = 0;
        bool asks = false;
        foreach ((Component part, ILayoutSize size) in element.Parts?.Sizes ?? [])
        {
            if (!part.Enabled) continue;
            asks = true;
            smallest = MathF.Max(smallest, size.Smallest(axis));
            preferred = MathF.Max(preferred, size.Preferred(axis));
            share = MathF.Max(share, size.Share(axis));
        }
        if (Array.FindLast(element.Parts?.Items ?? [], static own => own.Enabled) is { } item)
        {
            smallest = item.Smallest(axis) ?? MathF.Min(smallest, item.Preferred(axis) ?? float.MaxValue);
            preferred = MathF.Min(item.Preferred(axis) ?? preferred, item.Most(axis));
            share = item.Share(axis) ?? share;
            asks = true;
        }
        if (asks) return new(smallest, MathF.Max(smallest, preferred), share, false);
        float size0 = element.Rect is { } rect ? axis == 0 ? rect.Rect.Width : rect.Rect.Height : 0;
        return new(size0, size0, 0, true);
    }
}
