using System.Numerics;

namespace Engine;

public sealed partial class EventSystem
{
    private static readonly List<Selectable> Reachable = [];

    /// <summary>The control that the keyboard acts on.</summary>
    public Selectable? Focus
    {
        get => field.OrNull();
        set
        {
            Selectable? before = field.OrNull();
            if (before == value) return;
            field = value;
            before?.Focused(false);
            value?.Focused(true);
        }
    }

    /// <summary>Whether the focus is to be seen: once the keyboard has moved it, until a pointer is used.</summary>
    public bool ShowFocus { get; private set; }

    private void Type(in InputEvent e)
    {
        Selectable? focus = Focus;
        if (IsTooSoon(e)) return;
        if (focus != null && Take(focus, e) || e.Kind != InputKind.KeyDown) return;
        switch (e.Key)
        {
            case Key.Tab: Step(e.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1); break;
            case Key.Left: Turn(-1, 0); break;
            case Key.Right: Turn(1, 0); break;
            case Key.Up: Turn(0, 1); break;
            case Key.Down: Turn(0, -1); break;
            case Key.PageUp: Page(1); break;
            case Key.PageDown: Page(-1); break;
            case Key.Enter or Key.Space when !e.Repeat && focus != null: Submit(focus); break;
        }
    }

    private void Submit(Selectable focus)
    {
        // A dialog may have come up over it.
        if (!IsOpen(focus)) Focus = null;
        else if (focus.Usable) Send<ISubmit>(focus.Object, h => h.OnSubmit());
    }

    private static bool Take(Selectable focus, InputEvent e)
    {
        bool taken = false;
        Guard(focus.Object, () => taken = focus.OnKey(e));
        return taken;
    }

    private void Step(int way)
    {
        FindReachable();
        if (Reachable.Count == 0) return;
        int at = Focus is { } focus ? Reachable.IndexOf(focus) : -1;
        Show(Reachable[at < 0 ? way > 0 ? 0 : Reachable.Count - 1 : (at + way + Reachable.Count) % Reachable.Count]);
    }

    /// <summary>Goes to the nearest control in a direction; what lies aside counts double.</summary>
    private void Turn(int x, int y)
    {
        if (Focus is not { } focus)
        {
            Step(1);
            return;
        }
        FindReachable();
        Selectable? best = null;
        float least = float.MaxValue;
        Vector2 from = OnScreen(focus), direction = new(x, y), across = new(y, x);
        foreach (Selectable other in Reachable)
        {
            Vector2 way = OnScreen(other) - from;
            float along = Vector2.Dot(way, direction), far = along + 2 * MathF.Abs(Vector2.Dot(way, across));
            if (other == focus || along < 1 || far >= least) continue;
            best = other;
            least = far;
        }
        if (best != null) Show(best);
    }

    private void Show(Selectable control)
    {
        ShowFocus = true;
        Focus = control;
        control.Focused(true);
        for (ScrollView? view = control.Object.GetUp<ScrollView>();
            view != null;
            view = view.Object.Parent?.GetUp<ScrollView>())
            view.Reveal(control.Object.Rect!);
    }

    /// <summary>
    /// Moves the scroll view around the focus, or else the one under the pointer, by most of its height.
    /// </summary>
    private void Page(int way)
    {
        SceneObject? from = Focus?.Object ?? HitTest.At(Input.Position);
        if (from?.GetUp<ScrollView>() is { Viewport: { } seen } view)
            view.ScrollBy(new(0, way * seen.Rect.Height * .8f));
    }

    /// <summary>All controls that a pointer could use too, in reading order: nothing below a dialog.</summary>
    private static void FindReachable()
    {
        Reachable.Clear();
        foreach (Canvas canvas in Canvas.InDrawOrder())
        {
            foreach (Selectable control in canvas.Object.GetAllBelow<Selectable>())
            {
                if (control is { Focusable: true, Usable: true } && IsOpen(control)) Reachable.Add(control);
            }
        }
    }

    private static bool IsOpen(Selectable control)
    {
        if (HitTest.IsOnTop(control.Object)) return true;
        return control.Object.Parent?.GetUp<ScrollView>() is { Viewport.Object: { } seen }
            && !IsInside(seen, control) && HitTest.IsOnTop(seen);
    }

    private static bool IsInside(SceneObject seen, Selectable control) =>
        HitTest.ToElement(seen, OnScreen(control)) is { } point && seen.Rect!.Rect.Contains(point);

    private static Vector2 OnScreen(Selectable control) => HitTest.MiddleOf(control.Object);
}
