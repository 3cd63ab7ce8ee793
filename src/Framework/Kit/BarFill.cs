using Engine;

namespace Brix.Kit;

/// <summary>Stretches the filling of a bar to its value. Even the smallest value shows as a round end.</summary>
public sealed class BarFill : Component, ILayout
{
    public RectTransform Filling { get; set; } = null!;

    /// <summary>0 to 1; beyond that the bar is full.</summary>
    public float Value { get; set; }

    public void Arrange(int axis)
    {
        if (axis == 1) return;
        Rect track = Object.Rect!.Rect;
        float room = track.Width - 2 * Parts.BarInset, round = track.Height - 2 * Parts.BarInset;
        float value = float.IsNaN(Value) ? 0 : Math.Clamp(Value, 0, 1);
        Filling.SetSize(0, value > 0 ? MathF.Max(round, room * value) : 0);
    }
}
