namespace Engine;

/// <summary>Fades an element with all that is in it, or takes it from the pointer.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Whether buttons and the like inside can be used.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether the pointer hits what is inside.</summary>
    public bool Hit { get; set; } = true;
}
