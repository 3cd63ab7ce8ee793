using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>Lets popups of the kit open and close as the look wants it.</summary>
public static class PopupParts
{
    private const float Small = .94f;

    /// <summary>
    /// Puts a popup over its darkened surroundings, closed at first. Its <see cref="PopupWindow"/> opens and closes it,
    /// and so do its close button and the back key.
    /// </summary>
    public static SceneObject Popping(this SceneObject popup)
    {
        PopupWindow? window = null;
        popup.Closable(() => window!.Close()).Find("Head/Close")!.Get(out Button close).Add<BackKey>();
        CanvasGroup group = popup.Add<CanvasGroup>();
        SceneObject part = Parts.Dim(popup).Named(popup.Name).Hidden().Get(out Image dim);
        Passage passage = part.Add<Passage>();
        Selectable? focusBefore = null;
        window = part.Add<PopupWindow>();
        window.onShown.Bind(() =>
        {
            group.Interactable = true;
            if (EventSystem.Current is { } events) (focusBefore, events.Focus) = (events.Focus, close);
            passage.Play(Look.Motion.PopupIn, Easing.Back, share => Show(Small + (1 - Small) * share, MathF.Min(share, 1)));
        });
        window.onClose.Bind(() =>
        {
            group.Interactable = false;
            if (EventSystem.Current is { } events) events.Focus = focusBefore.OrNull();
            passage.Play(Look.Motion.PopupOut, Easing.In, share => Show(1 - (1 - Small) * share, 1 - share), () => part.Active = false);
        });
        return part;

        void Show(float size, float alpha)
        {
            popup.Transform.LocalScale = new(size);
            (group.Alpha, dim.Shade) = (alpha, Color.White.WithAlpha(alpha));
        }
    }
}
