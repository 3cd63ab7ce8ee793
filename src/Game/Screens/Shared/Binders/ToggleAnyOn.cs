using Engine;

namespace Brix;

/// <summary>Keeps at least one toggle of a group on.</summary>
public sealed class ToggleAnyOn : Component
{
    /// <summary>What happens when a toggle is switched on again.</summary>
    public readonly record struct AniToggleOn(Toggle toggle, SceneEvent? isOn);

    public required ToggleGroup toggleGroup { get; init; }
    public List<AniToggleOn> toggles { get; init; } = [];

    /// <summary>Bound to the changes of the group's toggles.</summary>
    public void CheckToggleOn(Toggle toggle)
    {
        if (toggleGroup.On is not null) return;
        toggle.IsOn = true;
        toggles.Find(entry => entry.toggle == toggle).isOn?.Raise();
    }
}
