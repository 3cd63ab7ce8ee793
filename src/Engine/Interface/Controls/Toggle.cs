namespace Engine;

/// <summary>A switch. Setting it, by hand or from code, raises the event only when it changes.</summary>
public class Toggle : Selectable, IPointerClick, ISubmit
{
    private bool on;

    public SceneEvent<bool> Changed { get; } = new();

    /// <summary>Raised when a hand has used it, also where that changed nothing.</summary>
    public SceneEvent Clicked { get; } = new();

    /// <summary>Parts that are only there while the toggle is on or off.</summary>
    public SceneObject? ShownOn { get; set { field = value; ShowParts(); } }
    public SceneObject? ShownOff { get; set { field = value; ShowParts(); } }

    public ToggleGroup? Group
    {
        get;
        set
        {
            if (field == value) return;
            field?.Leave(this);
            field = value;
            value?.Join(this);
        }
    }

    public bool IsOn { get => on; set => Set(value, tell: true); }

    /// <summary>Sets the switch without raising the event. The group still sees to its rule.</summary>
    public void SetQuietly(bool on) => Set(on, tell: false);

    public virtual void OnPointerClick(PointerEvent pointer) => OnSubmit();

    public virtual void OnSubmit()
    {
        if (!Usable) return;
        bool before = on;
        int answers = Audio.Answers;
        IsOn = !IsOn;
        if (on != before) BeHeard(answers);
        Clicked.Raise();
    }

    protected override void OnDestroyed() => Group = null;

    /// <summary>Runs at each change, told or quiet, before the event.</summary>
    protected virtual void OnSwitched(bool on) { }

    internal void Switch(bool on, bool tell)
    {
        if (this.on == on) return;
        this.on = on;
        ShowParts();
        OnSwitched(on);
        if (tell) Changed.Raise(on);
    }

    private void Set(bool on, bool tell)
    {
        if (this.on == on || !on && Group is { AllowAllOff: false } group && group.On == this) return;
        Switch(on, tell);
        if (on) Group?.SwitchOthersOff(this, tell);
    }

    private void ShowParts()
    {
        if (ShownOn.Alive()) ShownOn.Active = on;
        if (ShownOff.Alive()) ShownOff.Active = !on;
    }
}
