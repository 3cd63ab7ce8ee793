using Engine;

namespace Brix.Kit;

/// <summary>
/// Lets a part in the middle of its parent grow upwards, as far as there is room, so that the buttons at its foot stay
/// under the pointer.
/// </summary>
public sealed class SteadyFoot : Component, ILayout
{
    private float? height;

    /// <summary>From now on the foot stays where it is.</summary>
    public void Hold() => height ??= Object.Rect!.Rect.Height;

    public void Fit(int axis)
    {
        if (axis == 0 || height is not { } before) return;
        RectTransform part = Object.Rect!;
        float now = part.Rect.Height, above = (Object.Parent!.Rect!.Rect.Height - now) / 2 - Look.Space.Gap;
        part.AnchoredPosition = new(0, MathF.Max(0, MathF.Min((now - before) / 2, above)));
    }
}
