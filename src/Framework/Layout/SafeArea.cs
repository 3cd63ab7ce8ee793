/*
 * Moves an element or its anchors inward by what the safe area cuts from the window. OnStarted
 * records the layout as made, and Apply reckons from that record, so repeated updates don't add
 * up. Updates are queued for the end of the frame, whether they come from a caller or from
 * OrientationSystem.
 */
using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// Keeps an element out of the window's notches and rounded corners, edge by edge, always from the layout it was made
/// with.
/// </summary>
public sealed class SafeArea : Component
{
    private RectTransform? rt;
    private Canvas? parentCanvas;
    private Vector2 anchorMin, anchorMax, anchoredPosition;

    [Flags]
    public enum Flags
    {
        PositionLeft = 1,
        PositionTop = 2,
        PositionRight = 4,
        PositionBottom = 8,
        SizeLeft = 16,
        SizeTop = 32,
        SizeRight = 64,
        SizeBottom = 128,
        /// <summary>Only when <see cref="UpdateSafeArea()"/> is called.</summary>
        MenualUpdate = 256,
    }

    public Flags flags { get; set; }
    public SceneEvent onUpdated { get; } = new();

    /// <summary>Fits the element at the end of the frame.</summary>
    public void UpdateSafeArea() => BehaviourManager.AddEvent(BehaviourManager.Mode.EndOfFrame, _ =>
    {
        // The element may have been destroyed between the request and the end of the frame.
        if (!Alive) return;
        Apply(Screen.SafeArea);
        onUpdated.Raise();
    }, once: true);

    /// <summary>
    /// The area passed in is not used; Apply gets Screen.SafeArea as it is at the end of the frame.
    /// </summary>
    public void UpdateSafeArea(Rect area) => UpdateSafeArea();

    protected override void OnStarted()
    {
        // When the whole window is safe, nothing is recorded: rt stays null and Apply returns at
        // once.
        if (Screen.SafeArea == new Rect(0, 0, Screen.Width, Screen.Height)) return;
        parentCanvas = Object.GetUp<Canvas>(inactive: true);
        if (parentCanvas is null) return;
        rt = Object.Rect!;
        anchorMin = rt.AnchorMin;
        anchorMax = rt.AnchorMax;
        anchoredPosition = rt.AnchoredPosition;
        // Comes after the recording, so that a later call by hand has a layout to start from.
        if (Has(Flags.MenualUpdate)) return;
        UpdateSafeArea();
        OrientationSystem.Instance?.onUpdateSafeArea.Add(UpdateSafeArea);
    }

    protected override void OnDestroyed()
    {
        if (OrientationSystem.Exists) OrientationSystem.Instance!.onUpdateSafeArea.Remove(UpdateSafeArea);
    }

    private void Apply(Rect safe)
    {
        if (rt is null) return;
        Vector2 canvas = parentCanvas!.Object.Rect!.Rect.Size, window = new(Screen.Width, Screen.Height);
        // Parts of the window, counted from the lower left: in a window 2000 high, a safe area
        // from 100 to 1900 gives .05 and .95.
        Vector2 low = safe.Position / window, high = (safe.Position + safe.Size) / window;
        Vector2 min = anchorMin;
        Vector2 max = anchorMax;
        Vector2 at = anchoredPosition;

        // Positions shift in canvas units: with .95 at the top, a canvas 800 high moves the
        // element down by 40.
        if (Has(Flags.PositionLeft)) at.X += canvas.X * low.X;
        if (Has(Flags.PositionTop)) at.Y -= canvas.Y * (1 - high.Y);
        if (Has(Flags.PositionRight)) at.X -= canvas.X * (1 - high.X);
        if (Has(Flags.PositionBottom)) at.Y += canvas.Y * low.Y;
        // Sizes replace the recorded anchor with the window's share, which fits only where the
        // parent fills the window.
        if (Has(Flags.SizeLeft)) min.X = low.X;
        if (Has(Flags.SizeTop)) max.Y = high.Y;
        if (Has(Flags.SizeRight)) max.X = high.X;
        if (Has(Flags.SizeBottom)) min.Y = low.Y;

        rt.AnchorMin = min;
        rt.AnchorMax = max;
        rt.AnchoredPosition = at;
    }

    private bool Has(Flags flag) => (flags & flag) != 0;
}
