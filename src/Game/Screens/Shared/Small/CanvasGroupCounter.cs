using Engine;

namespace Brix;

/// <summary>Keeps the canvas group beside it in force while anybody asks for it.</summary>
public sealed class CanvasGroupCounter : Component
{
    private CanvasGroup canvasGroup = null!;
    private int counter;

    /// <summary>True adds one request, false takes one back.</summary>
    public bool Counter
    {
        get => counter > 0;
        set
        {
            counter = Math.Max(0, counter + (value ? 1 : -1));
            canvasGroup.Enabled = counter > 0;
        }
    }

    protected override void OnCreated() =>
        canvasGroup = Object.Get<CanvasGroup>()
            ?? throw new InvalidOperationException($"{this} needs a CanvasGroup beside it.");
}
