/*
 * Turns an item's offset within the content into a scroll position from 0 to 1, at the end of the
 * frame.
 */
using Engine;

namespace Brix;

/// <summary>Scrolls a list so that one of its items stands at the start.</summary>
public sealed class ScrollRectPosition : Component
{
    public void SetTopPosition(RectTransform item) => AtEndOfFrame(item, (view, content, viewport) =>
    {
        // An item 150 below the top, in content of 1000 seen through 400, gives 150 / 600 = .25
        // and so a position of .75, since 1 is the top. Content shorter than the viewport stays at
        // 1.
        float way = -item.OffsetMax.Y / (content.Height - viewport.Height);
        view.VerticalPosition = way >= 0 ? 1 - MathF.Min(way, 1) : 1;
    });

    public void SetLeftPosition(RectTransform item) => AtEndOfFrame(item, (view, content, viewport) =>
    {
        float way = item.OffsetMin.X / (content.Width - viewport.Width);
        view.HorizontalPosition = way >= 0 ? MathF.Min(way, 1) : 0;
    });

    /// <summary>Only then has the list its final size.</summary>
    private void AtEndOfFrame(RectTransform item, Action<ScrollView, Rect, Rect> scroll) =>
        BehaviourManager.AddEvent(BehaviourManager.Mode.EndOfFrame, _ =>
        {
            // List or item may be gone by then.
            if (!Alive || !item.Object.Alive) return;
            if (Object.Get<ScrollView>() is { Content: { } content, Viewport: { } viewport } view)
                scroll(view, content.Rect, viewport.Rect);
        }, once: true);
}
