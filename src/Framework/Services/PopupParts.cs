using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>Lets popups and sheets of the kit open and close as the look wants it.</summary>
public static class PopupParts
{
    /// <summary>
    /// Puts a popup over its darkened surroundings, closed at first. Its <see cref="PopupWindow"/> opens and closes it,
    /// and so do its close button and the back key.
    /// </summary>
    /// <param name="back">What the close button and the back key do instead of closing.</param>
    public static SceneObject Popping(this SceneObject popup, Action? back = null) => popup.Popping<PopupWindow>(back);

    /// <summary>As the other one, for a popup whose behaviour is a kind of window itself.</summary>
    public static SceneObject Popping<T>(this SceneObject popup, Action? back = null) where T : PopupWindow, new()
    {
        SceneObject part = Parts.Dim(popup).Named(popup.Name).Hidden().Get(out Image dim);
        return part.Opening<T>(
            popup, new(part, popup, rises: false), seen => dim.Shade = Color.White.WithAlpha(seen), back);
    }

    /// <summary>
    /// Lets a sheet rise into its place, closed at first; it is opened and closed as a popup is, and leaves the field
    /// above in sight.
    /// </summary>
    public static SceneObject Rising(this SceneObject sheet)
    {
        SceneObject moved = Parts.New("Rising").Cover().Holding(sheet),
            part = Parts.New(sheet.Name).Cover().Holding(moved).Hidden();
        return part.Opening<PopupWindow>(sheet, new(part, moved, rises: true), first: close => FirstOf(sheet, close));
    }

    /// <summary>
    /// Enter presses this button of a popup for as long as it can be used, and only then the popup's answer: for gifts,
    /// and for what the popup was opened for, if that costs nothing.
    /// </summary>
    public static SceneObject TakenByEnter(this SceneObject part)
    {
        part.Get(out ButtonInteractable gift);
        gift.NeedsSeenFocus = false;
        gift.onEnabled += shown =>
        {
            if (EventSystem.Current is not { } events) return;
            if (shown) events.Gifts.Add(gift);
            else events.Gifts.Remove(gift);
            if (shown && gift.Interactable) events.Focus = gift;
        };
        gift.onInteractable.Bind(usable =>
        {
            if (EventSystem.Current is not { Answer: { } answer } events) return;
            if (!usable && gift.HasFocus) events.Focus = answer;
            else if (usable && answer.HasFocus && WindowOf(answer) == WindowOf(gift)) events.Focus = gift;
        });
        return part;

        static PopupWindow? WindowOf(Selectable control) => control.Object.GetUp<PopupWindow>();
    }

    /// <summary>Lets a popup or a sheet come next, or go with all that is open in it, without a sound.</summary>
    public static void Hush(this SceneObject part)
    {
        if (!part.ActiveInHierarchy) part.GetBelow<PartSound>(inactive: true)?.Hush();
        foreach (PartSound sound in part.GetAllBelow<PartSound>()) sound.Hush();
    }

    /// <summary>
    /// What the keyboard begins with in a sheet: the field to write in, or, for who has opened it by key, its first
    /// control.
    /// </summary>
    private static Selectable? FirstOf(SceneObject sheet, Selectable close) =>
        sheet.GetBelow<InputField>() ?? (EventSystem.Current is not { ShowFocus: true } ? null
            : sheet.GetAllBelow<Selectable>()
                .FirstOrDefault(part => part != close && part is { Focusable: true, Interactable: true }));

    /// <param name="first">The control that gets the focus, in place of the close button.</param>
    private static SceneObject Opening<T>(
        this SceneObject part, SceneObject frame, Entrance entrance, Action<float>? beside = null, Action? back = null,
        Func<Selectable, Selectable?>? first = null)
        where T : PopupWindow, new()
    {
        PopupWindow window = part.Add<T>();
        (frame.Closable(back ?? window.Close).Find("Head") ?? frame)
            .Find("Close")!.Get(out Button close).Add<BackKey>();
        EventSystem.Holder focusBefore = default;
        bool leaves = false;
        window.onShown.Bind(() =>
        {
            leaves = false;
            frame.Get<PartSound>()?.Stay();
            entrance.Come(beside);
            if (EventSystem.Current is { } events)
            {
                focusBefore = events.HeldBy;
                events.Focus = first?.Invoke(close) ?? close;
                // A sheet stands beside the fight: there a key without a control closes nothing.
                if (first is null) events.Answers.Add(close);
            }
        });
        window.onClose.Bind(() =>
        {
            leaves = true;
            frame.Get<PartSound>()?.Leave();
            part.Hush();
            if (EventSystem.Current is { } events)
            {
                events.GiveBack(focusBefore);
                events.Answers.Remove(close);
            }
            entrance.Go(() => part.Active = false, beside);
        });
        window.onHidden.Bind(() =>
        {
            entrance.Reset();
            EventSystem.Current?.Answers.Remove(close);
            // On its way out when all around it went: it must not come back with that.
            if (leaves && part.Alive) part.Active = false;
        });
        return part;
    }
}
