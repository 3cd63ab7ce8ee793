using System.Numerics;

namespace Engine;

// Whatever appears under a hand that rests takes no press until the hand has moved or a whole double click is over: the
// press was meant for what was there before. For the pointer that is all that comes to lie under it; for the keyboard,
// which has no place of its own, what opens unasked. What is pressed by hand alone, and what fills a place that a fight
// has cleared, takes none at that very spot, however long ago it came up.
public sealed partial class EventSystem
{
    /// <summary>The seconds between two presses that may still be one double click.</summary>
    public const double DoubleClick = .5;

    private double unaskedAt = double.NegativeInfinity;
    private readonly List<(SceneObject Part, Vector2 Hand)> fillers = [];

    /// <summary>Says that something comes or goes now without the player's doing.</summary>
    public void NoteUnasked() => unaskedAt = Clock.RealTime;

    /// <summary>
    /// Says that a part takes the place of what the player had there. Under a hand that has neither moved nor
    /// scrolled since, it takes no press at all: that one was meant for what was there before, however long ago.
    /// </summary>
    public void FillUnasked(SceneObject part)
    {
        fillers.RemoveAll(known => known.Part == part);
        fillers.Add((part, Input.Position));
    }

    /// <summary>Hands a press on to what has just come free under it, and which it was meant for.</summary>
    public void PressBehind(PointerEvent pointer)
    {
        Look(pointer);
        pointer.TakerCame = double.NegativeInfinity;
        pointer.Rest = null;
        Press(pointer, pointer.Position);
    }

    // Whoever comes back to what he has just pressed means it.
    private bool IsTooSoon(PointerEvent pointer) => NeedsAMove(pointer)
        ? pointer.Taker != pointer.Meant
        : Clock.RealTime - pointer.TakerCame < DoubleClick;

    private bool NeedsAMove(PointerEvent pointer) => IsAtRest(pointer) && pointer.Taker is { } taker
        && (taker.Get<Selectable>() is { ByHand: true } || fillers.Exists(filler => taker.IsWithin(filler.Part)));

    private bool IsAtRest(PointerEvent pointer) =>
        pointer.Rest is { } rest && Vector2.Distance(pointer.Position, rest) <= Trembling(pointer);

    /// <summary>Only keys that press something: letters go where the player sees them arrive.</summary>
    private bool IsTooSoon(in InputEvent e)
    {
        bool presses = e.Kind is InputKind.KeyDown or InputKind.KeyUp
            && e.Key is Key.Enter or Key.Space or Key.Escape or Key.Back;
        if (!presses || Clock.RealTime - unaskedAt >= DoubleClick) return false;
        Input.TakePress();
        Input.TakeBack();
        return true;
    }

    private void Go(PointerEvent pointer, Vector2 at)
    {
        pointer.Position = at;
        fillers.RemoveAll(filler => Vector2.Distance(at, filler.Hand) > Trembling(pointer));
        if (!IsAtRest(pointer)) pointer.TakerCame = double.NegativeInfinity;
    }

    /// <summary>Finds what lies under the pointer, and notes when it came there while that rested.</summary>
    private SceneObject? Look(PointerEvent pointer)
    {
        SceneObject? over = HitTest.At(pointer.Position), taker = Taker(over);
        if (taker != pointer.Taker && !OnlyWaits(pointer, over))
        {
            bool found = WasFound(pointer, over);
            pointer.TakerCame = found ? double.NegativeInfinity : pointer.LookedAt;
            pointer.Rest = found ? null : pointer.Position;
            pointer.Taker = taker;
        }
        pointer.LookedTo = pointer.Position;
        pointer.LookedAt = Clock.RealTime;
        Hover(pointer, over);
        return over;
    }

    private static bool OnlyWaits(PointerEvent pointer, SceneObject? over) =>
        pointer.Position == pointer.LookedTo && over?.GetUp<HitArea>() is { Passing: true };

    /// <summary>Whether the player has gone there with the pointer, or has brought it there with the wheel.</summary>
    private bool WasFound(PointerEvent pointer, SceneObject? over)
    {
        Vector2 before = pointer.LookedTo;
        if (Vector2.Distance(pointer.Position, before) > Trembling(pointer)) return true;
        // It has just crossed an edge if the neighbour is still where it was.
        if (pointer.Position != before && Taker(HitTest.At(before)) == pointer.Taker) return true;
        ScrollView? view = over?.GetUp<ScrollView>();
        while (view != null && view.RolledAt < pointer.LookedAt) view = view.Object.Parent?.GetUp<ScrollView>();
        return view != null;
    }

    /// <summary>As many pixels as a hand that rests may move; a finger never comes down twice at one place.</summary>
    private float Trembling(PointerEvent pointer) => pointer.Id == 0 ? DragThreshold / 3f : DragThreshold;

    /// <summary>None on a screen that is on its way out: a button may be back there with another question.</summary>
    private static SceneObject? Taker(SceneObject? over) =>
        (Nearest<IPointerDown>(over) ?? Nearest<IPointerClick>(over)) is { } taker && CanvasGroup.Allows(taker)
            ? taker : null;
}
