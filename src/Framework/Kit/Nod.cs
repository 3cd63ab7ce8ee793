using System.Numerics;
using Engine;

namespace Brix.Kit;

/// <summary>
/// Lets a sign that points right nod towards the part it stands in: from above, or where there is no room, from the
/// left or from below. Below comes last, for in a list the next row would cover it.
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
        Vector2 side = Side(target);
        rect.AnchorMin = rect.AnchorMax = (Vector2.One + side) / 2;
        rect.Pivot = new(.5f);
        rect.AnchoredPosition = side * (Away + Swing * MathF.Sin(time * MathF.PI));
        rect.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-side.Y, -side.X));
    }

    private Vector2 Side(RectTransform target)
    {
        if ((Object.GetUp<ClipArea>()?.Object ?? Object.GetUp<Canvas>()?.Object)?.Rect is not { } seen)
            return Vector2.UnitY;
        Vector3 reach = UpperLeft(target, 2 * Away), limit = UpperLeft(seen, 0);
        return reach.Y <= limit.Y ? Vector2.UnitY : reach.X >= limit.X ? -Vector2.UnitX : -Vector2.UnitY;
    }

    private static Vector3 UpperLeft(RectTransform of, float beyond) =>
        of.ToWorld(new(of.Rect.X - beyond, of.Rect.YMax + beyond, 0));
}
