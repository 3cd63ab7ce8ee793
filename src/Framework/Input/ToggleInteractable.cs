using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>
/// A toggle that tells what it is and whether it can be used, and that can be switched on before it is there.
/// </summary>
public sealed class ToggleInteractable : Toggle
{
    private bool? lastInteractable, reserved;
    private bool started, activated;
    private Routine? delayOn;

    public enum Interact { IsOn, IsOff, InteractableOn, InteractableOff }

    public readonly record struct InteractEvent(Interact interact, SceneEvent onEvent);

    /// <summary>Shown while the toggle can't be used.</summary>
    public SceneObject? disableObject { get; set; }
    public SceneEvent<bool> onInteractable { get; } = new();

    /// <summary>Raised by a click while the toggle can't be used.</summary>
    public SceneEvent onClickOnDisable { get; } = new();
    public List<InteractEvent> interactEvents { get; init; } = [];

    /// <summary>
    /// Switches the toggle and tells; one that is not there yet is switched a frame after it has come.
    /// </summary>
    public void SetForceOnNotify(bool isOn)
    {
        if (IsOn == isOn) return;
        if (activated) IsOn = isOn;
        else reserved = isOn;
    }

    /// <summary>Switches the toggle on after so many frames, unless it is disabled before.</summary>
    public void SetDelayOnNotify(int tickCount)
    {
        BehaviourManager.RemoveCoroutine(delayOn);
        delayOn = BehaviourManager.AddCoroutine(Steps());

        IEnumerator<Wait?> Steps()
        {
            for (int i = 0; i < tickCount; i++) yield return null;
            delayOn = null;
            IsOn = true;
        }
    }

    /// <summary>Tells once more what the toggle is.</summary>
    public void OnValueChanged() => Changed.Raise(IsOn);

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (Interactable)
        {
            base.OnPointerClick(pointer);
            return;
        }
        onClickOnDisable.Raise();
        PartSound.Refuse();
    }

    protected override void OnCreated() => Changed.Bind(isOn => Raise(isOn ? Interact.IsOn : Interact.IsOff));

    protected override void OnStarted()
    {
        started = true;
        Activate();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (started) Activate();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        BehaviourManager.RemoveCoroutine(delayOn);
        delayOn = null;
        activated = false;
        reserved = null;
    }

    protected override void OnStateChanged(SelectState state)
    {
        if (lastInteractable == Interactable) return;
        lastInteractable = Interactable;
        if (disableObject.Alive()) disableObject.Active = !Interactable;
        onInteractable.Raise(Interactable);
        Raise(Interactable ? Interact.InteractableOn : Interact.InteractableOff);
    }

    private void Activate()
    {
        activated = true;
        if (reserved is null) return;
        BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, _ =>
        {
            if (reserved is not { } isOn) return;
            reserved = null;
            IsOn = isOn;
        }, once: true);
    }

    private void Raise(Interact interact) => interactEvents.Find(e => e.interact == interact).onEvent?.Raise();
}
