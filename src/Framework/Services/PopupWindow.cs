using Engine;

namespace Brix;

/// <summary>
/// Base of popups: closing is announced first, and the scene switches the object off when its closing has been played.
/// </summary>
public class PopupWindow : Component
{
    private bool closing;

    public SceneEvent onShown { get; } = new();
    public SceneEvent onHidden { get; } = new();
    public SceneEvent onClose { get; } = new();

    /// <summary>What is open within it, the latest last.</summary>
    internal List<Unfolded> Unfolded { get; } = [];

    /// <summary>Whether the popup is open and not about to close.</summary>
    public bool Popup
    {
        get => EnabledInHierarchy && !closing;
        set
        {
            if (!value) Close();
            else if (closing) OnEnabled();
            else Object.Active = true;
        }
    }

    public void Close()
    {
        if (!Popup) return;
        closing = true;
        onClose.Raise();
    }

    protected override void OnEnabled()
    {
        closing = false;
        onShown.Raise();
    }

    protected override void OnDisabled()
    {
        closing = false;
        onHidden.Raise();
    }
}
