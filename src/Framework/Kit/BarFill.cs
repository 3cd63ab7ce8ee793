using Engine;

namespace Brix.Kit;

/// <summary>
/// Stretches the filling of a bar to its value, gently when that changes. Even the smallest value shows as a round end.
/// </summary>
public sealed class BarFill : Component, ILayout
{
    private Change change;
    private float before;

    public required RectTransform Filling { get; init; }

    /// <summary>0 to 1; beyond that the bar is full.</summary>
    public float Value
    {
        get;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (value == field) return;
            before = Shown;
            field = value;
            change.Begin();
        }
    }

    private float Shown => before + (Value - before) * change.Share;

    public void Arrange(int axis)
    {
        if (axis == 1) return;
        Rect track = Object.Rect!.Rect;
        float room = track.Width - 2 * Parts.BarInset, round = track.Height - 2 * Parts.BarInset;
        Filling.SetSize(0, Shown > 0 ? MathF.Max(round, room * Shown) : 0);
    }

    protected override void OnEnabled() => change.Rest();
    protected override void OnLateFrame(float delta) => change.Go(Look.Motion.BarFill);
}
