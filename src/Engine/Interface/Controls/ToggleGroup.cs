namespace Engine;

/// <summary>Of its toggles at most one is on: switching one on switches the others off.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> toggles = [];

    /// <summary>Whether a tap on the one that is on may leave none.</summary>
    public bool AllowAllOff { get; set; }

    public IReadOnlyList<Toggle> Toggles => toggles;
    public Toggle? On => toggles.Find(t => t.IsOn);

    public void AllOff()
    {
        foreach (Toggle toggle in toggles.ToArray()) toggle.Switch(false, tell: true);
    }

    internal void Join(Toggle toggle)
    {
        toggles.Add(toggle);
        if (toggle.IsOn) SwitchOthersOff(toggle, tell: true);
    }

    internal void Leave(Toggle toggle) => toggles.Remove(toggle);

    internal void SwitchOthersOff(Toggle toggle, bool tell)
    {
        foreach (Toggle other in toggles.ToArray())
        {
            if (other != toggle) other.Switch(false, tell);
        }
    }
}
