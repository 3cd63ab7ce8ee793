using Engine;

namespace Brix;

/// <summary>
/// Hangs on the control at or above an object and raises one event when that is used, whatever its kind.
/// </summary>
public sealed class SelectableEvent : BrixObject
{
    private Component? last;

    /// <summary>Looks for its control by itself when it becomes live.</summary>
    public bool autoFind { get; set; } = true;
    public SceneEvent onEvent { get; } = new();

    /// <summary>The control that is heard. A toggle that is on already counts as used, once.</summary>
    public Component? Selectable
    {
        get => last;
        set
        {
            if (value == last) return;
            switch (last)
            {
                case PointerDownEvent held: held.onPressed.Remove(OnPressed); break;
                case Button button: button.Clicked.Remove(onEvent.Raise); break;
                case Toggle toggle: toggle.Changed.Remove(OnToggle); break;
            }
            switch (last = value)
            {
                case PointerDownEvent held: held.onPressed.Add(OnPressed); break;
                case Button button: button.Clicked.Add(onEvent.Raise); break;
                case Toggle { IsOn: true }: onEvent.Raise(); break;
                case Toggle toggle: toggle.Changed.Add(OnToggle); break;
            }
        }
    }

    /// <summary>Whether <paramref name="a"/> lies below <paramref name="b"/>.</summary>
    public static bool IsParent(SceneObject a, SceneObject b) =>
        a.Parent is { } above && (above == b || IsParent(above, b));

    public override void Initialize()
    {
        base.Initialize();
        if (autoFind) FindSelectable(Object);
    }

    public override void Release()
    {
        base.Release();
        Selectable = null;
    }

    /// <summary>Takes the nearest control; on one object, a held press comes before the button.</summary>
    public void FindSelectable(SceneObject obj)
    {
        PointerDownEvent? held = obj.GetUp<PointerDownEvent>(inactive: true);
        Selectable? control = obj.GetUp<Selectable>(inactive: true);
        Selectable = held is null || control is not null && IsParent(control.Object, held.Object) ? control : held;
    }

    public void OnPressed(int count) => onEvent.Raise();

    public void OnToggle(bool on)
    {
        if (on) onEvent.Raise();
    }

    protected override void OnDestroyed() => Selectable = null;
}
