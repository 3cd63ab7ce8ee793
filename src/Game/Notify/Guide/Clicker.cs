using Engine;

namespace Brix;

/// <summary>
/// Points at controls, at several at once too, and can wait until one shows. Nothing of it outlasts its disabling.
/// </summary>
public sealed class Clicker : Component
{
    private readonly List<BrixObject> cursors = new(2);
    private readonly List<Action<float>> waits = new(2);

    public AssetReference cursor { get; set; } = Stickers.Cursor;

    /// <summary>
    /// One more cursor. It takes its place when the frame ends, or goes again if the target doesn't show then.
    /// </summary>
    /// <param name="toParent">The cursor is lifted there, to be drawn above the target's neighbours.</param>
    public void SetCursor(RectTransform target, RectTransform? toParent)
    {
        BrixObject made = Cursors.Make(cursor, target.Object, gone => cursors.Remove(gone));
        cursors.Add(made);
        Cursors.AtEndOfFrame(() =>
        {
            if (made.Initialized && Cursors.Shows(target)) Cursors.Place(made, target, toParent);
            else made.Release();
        });
    }

    public void ShowCursor(RectTransform target) => SetCursor(target, null);
    public void ShowCursorToParent(RectTransform target) => SetCursor(target, Cursors.Above(target, 1));
    public void ShowCursorToParentParent(RectTransform target) => SetCursor(target, Cursors.Above(target, 2));
    public void ShowCursorToParent3(RectTransform target) => SetCursor(target, Cursors.Above(target, 3));

    public void WaitShowCursor(RectTransform target) => ShowOrWait(target, null);
    public void WaitShowCursorToParent(RectTransform target) => ShowOrWait(target, Cursors.Above(target, 1));
    public void WaitShowCursorToParentParent(RectTransform target) => ShowOrWait(target, Cursors.Above(target, 2));
    public void WaitShowCursorToParent3(RectTransform target) => ShowOrWait(target, Cursors.Above(target, 3));

    /// <summary>Sets a cursor once the target shows; none if it is destroyed before.</summary>
    public void WaitShow(RectTransform target, RectTransform? parent)
    {
        AddWait(Look);

        void Look(float delta)
        {
            if (target.Object.Alive() && !target.Object.ActiveInHierarchy) return;
            RemoveWait(Look);
            if (target.Object.Alive()) SetCursor(target, parent);
        }
    }

    public void AddWait(Action<float> wait)
    {
        waits.Add(wait);
        BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, wait);
    }

    public void RemoveWait(Action<float> wait)
    {
        waits.Remove(wait);
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.Frame, wait);
    }

    protected override void OnDisabled()
    {
        for (int i = cursors.Count - 1; i >= 0; i--) cursors[i].Release();
        cursors.Clear();
        while (waits is [.., var last]) RemoveWait(last);
    }

    private void ShowOrWait(RectTransform target, RectTransform? parent)
    {
        if (Cursors.Shows(target)) SetCursor(target, parent);
        else WaitShow(target, parent);
    }
}
