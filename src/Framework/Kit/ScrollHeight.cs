using Engine;

namespace Brix.Kit;

/// <summary>
/// Makes a scrolling column as high as what is in it, up to a limit; only beyond that does it scroll.
/// </summary>
internal sealed class ScrollHeight : Component, ILayout
{
    public float Most { get; set; }

    public void Measure(int axis)
    {
        if (axis == 0) return;
        LayoutItem item = Object.Get<LayoutItem>()!;
        item.MinHeight = item.Height = MathF.Min(Most, LayoutAsk.Of(Object.Children[0], axis).Preferred);
    }
}
