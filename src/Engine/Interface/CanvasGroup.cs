namespace Engine;

/// <summary>Fades an element with all that is in it, or takes it from the pointer.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Whether buttons and the like inside can be used.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>On its way out: nothing inside can be used any more, but buttons don't look switched off.</summary>
    public bool Leaving { get; set; }

    /// <summary>Whether the pointer hits what is inside.</summary>
    public bool Hit { get; set; } = true;

    /// <summary>Whether all groups around an element let it be used.</summary>
    /// <param name="orLeaves">Those on their way out count as if they did.</param>
    internal static bool Allows(SceneObject element, bool orLeaves = false)
    {
        for (SceneObject? at = element; at != null; at = at.Parent)
        {
            if (at.Group is { Enabled: true } group && !(group.Interactable && (orLeaves || !group.Leaving)))
                return false;
        }
        return true;
    }
}
