using Brix.Server;
using Engine;

namespace Brix;

// The bar's one cursor.
public sealed partial class NotifyMissions
{
    private BrixObject? cursorGo;

    public AssetReference cursor { get; set; } = Stickers.Cursor;

    /// <summary>What the cursor points at; none while there is no cursor.</summary>
    public SceneObject? Pointed { get => cursorGo.Alive() ? field : null; private set; }

    /// <summary>The cursor, made when it is first needed. Once released it is gone.</summary>
    public BrixObject CursorGo =>
        cursorGo.Alive() ? cursorGo! : cursorGo = Cursors.Make(cursor, Object, _ => cursorGo = null);

    /// <summary>
    /// Puts the cursor on a rectangle when the frame ends, or takes it away if that doesn't show then.
    /// </summary>
    /// <param name="toParent">The cursor is lifted there, to be drawn above the target's neighbours.</param>
    public void SetCursor(RectTransform? target, RectTransform? toParent) => Cursors.AtEndOfFrame(() =>
    {
        if (!Alive) return;
        if (!Cursors.Shows(target)) ReleaseCursor();
        else
        {
            Pointed = target.Object;
            Cursors.Place(CursorGo, target, toParent);
        }
    });

    public void ShowCursor(RectTransform? target) => SetCursor(target, null);

    public void ShowCursorToParent(RectTransform? target) => SetCursor(target, Cursors.Above(target, 1));

    public void ShowCursorToParentParent(RectTransform? target) => SetCursor(target, Cursors.Above(target, 2));

    /// <summary>For what shows only on a stage: elsewhere the player is told so.</summary>
    public void TryShowCursor(RectTransform? target, RectTransform? toParent = null)
    {
        if (Cursors.Shows(target) || Q5.Field.Instance?.FieldMap == BlackboardNet.Map.Stage)
            SetCursor(target, toParent);
        else Toast.Refuse(Words.Of("설명/미션진행불가"));
    }

    public void ReleaseCursor() => cursorGo?.Release();
}
