using Engine;

namespace Brix;

/// <summary>Events for each of several toggles. As radio buttons, one of them is always on.</summary>
public sealed class ToggleEvents : Component
{
    [Flags]
    public enum Flag { RadioButton = 1 }

    public sealed class ToggleEvent(Toggle? toggle)
    {
        public Toggle? toggle { get; } = toggle;
        public SceneEvent on { get; } = new();
        public SceneEvent off { get; } = new();

        public void SetOn(bool isOn) => toggle?.IsOn = isOn;
    }

    public Flag flag { get; set; }
    public List<ToggleEvent> toggles { get; init; } = [];
    public SceneEvent<Toggle> toggleOn { get; } = new();
    public SceneEvent<Toggle> toggleOff { get; } = new();

    public IReadOnlyList<ToggleEvent> Toggles => toggles;

    public void ToggleOn(int index) => toggles[index].SetOn(true);
    public void ToggleOff(int index) => toggles[index].SetOn(false);

    /// <summary>Switches a toggle without its own event; those of this component are raised.</summary>
    public void SetIsOnWithoutNotify(int index, bool on)
    {
        if (toggles[index].toggle is not { } toggle) return;
        toggle.SetQuietly(on);
        OnToggle(toggle, on);
    }

    public void OnToggle(Toggle toggle, bool isOn)
    {
        ToggleEvent? other = flag.HasFlag(Flag.RadioButton)
            ? toggles.Find(t => t.toggle is { IsOn: true } && t.toggle != toggle)
            : null;
        if (isOn)
        {
            toggleOn.Raise(toggle);
            Find(toggle)?.on.Raise();
            other?.SetOn(false);
        }
        else if (flag.HasFlag(Flag.RadioButton) && other is null)
        {
            toggle.SetQuietly(true);
        }
        else
        {
            toggleOff.Raise(toggle);
            Find(toggle)?.off.Raise();
        }
    }

    protected override void OnCreated()
    {
        foreach (ToggleEvent entry in toggles)
            if (entry.toggle is { } toggle) toggle.Changed.Bind(isOn => OnToggle(toggle, isOn));
    }

    private ToggleEvent? Find(Toggle toggle) => toggles.Find(t => t.toggle == toggle);
}
