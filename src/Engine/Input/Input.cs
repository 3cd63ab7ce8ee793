using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// What the player did since the last frame. Built from events alone: whoever feeds them, a window or a test,
/// drives the game. Text fields go through <see cref="Events"/> in order, since one frame may hold the end of a
/// syllable and the Enter after it.
/// </summary>
public static class Input
{
    private static readonly Queue<InputEvent> Waiting = new();
    private static readonly List<InputEvent> Current = [];
    private static readonly List<(int Id, Vector2 At)> HeldPointers = [];
    private static readonly HashSet<Key> HeldKeys = [];

    // A syllable that its field took over unfinished: what the system still sends of it is passed over.
    private static string interrupted = "";
    private static bool dropping;

    /// <summary>This frame's events in the order they came.</summary>
    public static IReadOnlyList<InputEvent> Events => Current;

    /// <summary>The pointer that moved, went down or up last, in pixels from the lower left corner.</summary>
    public static Vector2 Position { get; private set; }

    /// <summary>Whether a pointer went down in this frame, is down, or went up in this frame.</summary>
    public static bool Down { get; private set; }
    public static bool Held => HeldPointers.Count > 0;
    public static bool Up { get; private set; }

    /// <summary>Whether a pointer or a key went down in this frame.</summary>
    public static bool Pressed { get; private set; }

    public static Vector2 Wheel { get; private set; }

    /// <summary>The syllable being composed, to be shown at the caret; empty when there is none.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>What was typed in this frame.</summary>
    public static string Committed { get; private set; } = "";

    /// <summary>Whether the back key (Escape on a keyboard) was let go in this frame.</summary>
    public static bool BackReleased { get; private set; }

    /// <summary>Says that the back key has done its work in this frame.</summary>
    public static void TakeBack() => BackReleased = false;

    /// <summary>Says that what was pressed in this frame is for nobody.</summary>
    public static void TakePress() => Down = Pressed = false;

    /// <summary>
    /// Where text is being typed, in pixels: the system shows its keyboard or its candidates there.
    /// None: typing is off.
    /// </summary>
    public static Rect? TextArea { get; set; }

    /// <summary>Whether the mouse is over a place to type in, and looks like it.</summary>
    public static bool PointsAtText { get; internal set; }

    /// <summary>Hands over an event for the next frame.</summary>
    public static void Feed(in InputEvent e) => Waiting.Enqueue(e);

    /// <summary>Begins a frame with what was fed since the last one.</summary>
    public static void Advance()
    {
        Current.Clear();
        Down = false;
        Up = false;
        BackReleased = false;
        Wheel = default;
        Committed = "";
        Pressed = false;
        while (Waiting.TryDequeue(out InputEvent e))
        {
            if (IsLeftOver(e)) continue;
            Current.Add(e);
            Apply(e);
        }
    }

    /// <summary>
    /// Ends composing from the game's side, when a field loses the focus in the middle of a syllable.
    /// </summary>
    public static void EndComposition()
    {
        if (Composition.Length > 0)
        {
            interrupted = Composition;
            dropping = true;
            Composition = "";
        }
    }

    /// <summary>Tells the window once that it has a syllable to drop.</summary>
    internal static bool TakeInterruption()
    {
        bool taken = dropping;
        dropping = false;
        return taken;
    }

    /// <summary>
    /// Lets go of everything held, as when the window loses the focus: the releases would go elsewhere.
    /// </summary>
    public static void ReleaseAll()
    {
        foreach (var (id, at) in HeldPointers) Feed(new(InputKind.PointerCancel, id, at));
        foreach (Key key in HeldKeys) Feed(new(InputKind.KeyCancel, Key: key));
    }

    public static void Reset()
    {
        Waiting.Clear();
        HeldPointers.Clear();
        HeldKeys.Clear();
        Advance();
        Position = default;
        Composition = "";
        TextArea = null;
        PointsAtText = false;
        interrupted = "";
        dropping = false;
    }

    private static bool IsLeftOver(in InputEvent e)
    {
        if (interrupted.Length == 0 || e.Kind is not (InputKind.Composition or InputKind.Text)) return false;
        if (e.Text.Length == 0) return true;
        bool same = e.Kind == InputKind.Text && e.Text == interrupted;
        interrupted = "";
        return same;
    }

    private static void Apply(in InputEvent e)
    {
        int id = e.Pointer, held = HeldPointers.FindIndex(p => p.Id == id);
        switch (e.Kind)
        {
            case InputKind.PointerMove:
                Position = e.Position;
                if (held >= 0) HeldPointers[held] = (id, e.Position);
                break;
            case InputKind.PointerDown:
                Position = e.Position;
                Down = true;
                Pressed = true;
                if (held < 0) HeldPointers.Add((id, e.Position));
                break;
            case InputKind.PointerUp or InputKind.PointerCancel:
                Position = e.Position;
                Up |= e.Kind == InputKind.PointerUp;
                if (held >= 0) HeldPointers.RemoveAt(held);
                break;
            case InputKind.Wheel: Wheel += e.Position; break;
            case InputKind.KeyDown:
                HeldKeys.Add(e.Key);
                Pressed = true;
                break;
            case InputKind.KeyUp:
                BackReleased |= HeldKeys.Remove(e.Key) && e.Key is Key.Escape or Key.Back;
                break;
            case InputKind.KeyCancel: HeldKeys.Remove(e.Key); break;
            case InputKind.Composition: Composition = e.Text; break;
            case InputKind.Text:
                Committed += e.Text;
                Composition = "";
                break;
        }
    }
}
