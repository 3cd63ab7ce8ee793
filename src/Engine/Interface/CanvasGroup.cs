namespace Engine;

/// <summary>Fades an element with all that is in it, or takes it from the pointer.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Whether buttons and the like inside can be used.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether the pointer hits what is inside.</summary>
    public bool Hit { get; set; } = true;

    /// <summary>Whether all groups around an element let it be used.</summary>
    internal static bool Allows(SceneObject element)
    {
        for (SceneObject? at = element; at != null; at = at.Parent)
        {
            if (at.Group is { Enabled: true, Interactable: false }) return false;
        }
        return true;
    }
}
