using System.Numerics;
using Engine;

namespace Brix.Kit;

/// <summary>
/// Lets a sign that points right nod towards the part it stands in: from above, or from below where there is no room
/// above.
/// </summary>
internal sealed class Nod : Component
{
    private const float Away = 36, Swing = 16, Seconds = .8f;

    private float time;

    protected override void OnLateFrame(float delta)
    {
        if (Object.Parent?.Rect is not { } target) return;
        time = (time + Clock.UnscaledDelta / Seconds) % 1;
        RectTransform rect = Object.Rect!;
        float side = HasRoomAbove(target) ? 1 : -1;
        rect.AnchorMin = rect.AnchorMax = new(.5f, side > 0 ? 1 : 0);
        rect.Pivot = new(.5f);
        rect.AnchoredPosition = new(0, side * (Away + Swing * MathF.Sin(time * MathF.PI)));
        rect.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -side * MathF.PI / 2);
    }

    private bool HasRoomAbove(RectTransform target)
    {
        if ((Object.GetUp<ClipArea>()?.Object ?? Object.GetUp<Canvas>()?.Object)?.Rect is not { } seen) return true;
        float tip = target.ToWorld(new(0, target.Rect.YMax + 2 * Away, 0)).Y;
        return tip <= seen.ToWorld(new(0, seen.Rect.YMax, 0)).Y;
    }
}
