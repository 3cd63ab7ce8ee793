using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>A button that tells when it can be used and when not, and that answers clicks even then.</summary>
public sealed class ButtonInteractable : Button
{
    private bool? lastInteractable;
    private bool pressedWhileUsable;

    // Taken when it is pressed: a button that repeats has done its work before it is let go.
    private int answers;

    public enum Interact { InteractableOn, InteractableOff, ClickOnDisable }

    public readonly record struct InteractEvent(Interact interact, SceneEvent onEvent);

    /// <summary>Shown while the button can't be used.</summary>
    public SceneObject? disableObject { get; set; }
    public SceneEvent<bool> onInteractable { get; } = new();
    public List<InteractEvent> interactEvents { get; init; } = [];

    /// <summary>Tells when the button is enabled or disabled with its object.</summary>
    public event Action<bool>? onEnabled;

    public void OnClick()
    {
        if (Usable) Clicked.Raise();
        else if (!Interactable) Find(Interact.ClickOnDisable)?.Raise();
    }

    public void AddEvent(Interact interact, Action action)
    {
        if (Find(interact) is not { } found) interactEvents.Add(new(interact, found = new()));
        found.Add(action);
    }

    public void RemoveEvent(Interact interact, Action action) => Find(interact)?.Remove(action);

    public override void OnPointerDown(PointerEvent pointer)
    {
        pressedWhileUsable = Usable;
        answers = Audio.Answers;
        base.OnPointerDown(pointer);
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        // A press that has just spent the last coin needs no excuse.
        if (pressedWhileUsable && !Usable) return;
        bool usable = Usable, locked = !Interactable;
        OnClick();
        if (usable) BeHeard(answers);
        else if (locked) PartSound.Refuse();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        onEnabled?.Invoke(true);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        onEnabled?.Invoke(false);
    }

    protected override void OnStateChanged(SelectState state)
    {
        if (lastInteractable == Interactable) return;
        lastInteractable = Interactable;
        if (disableObject.Alive()) disableObject.Active = !Interactable;
        onInteractable.Raise(Interactable);
        Find(Interactable ? Interact.InteractableOn : Interact.InteractableOff)?.Raise();
    }

    private SceneEvent? Find(Interact interact) => interactEvents.Find(e => e.interact == interact).onEvent;
}
