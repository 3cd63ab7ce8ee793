using System.Numerics;
using Engine;

namespace Brix.Kit;

/// <summary>
/// Lets a sign that points right nod towards the part it stands in: from above, or from another side where there is
/// more room, or where it covers no words and no other control covers it. Below comes last, for in a list the next row
/// would cover it.
/// </summary>
internal sealed class Nod : Component
{
    private const float Away = 36, Swing = 16, Seconds = .8f;

    private static readonly Vector2[] sides = [Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX, -Vector2.UnitY];

    private Vector2 side;
    private float time = 1;

    protected override void OnLateFrame(float delta)
    {
        if (Object.Parent?.Rect is not { } target) return;
        time += Clock.UnscaledDelta / Seconds;
        // PERF: what lies around is looked at once a nod.
        if (time >= 1) side = Side(target);
        time %= 1;
        RectTransform rect = Object.Rect!;
        rect.AnchorMin = rect.AnchorMax = (Vector2.One + side) / 2;
        rect.Pivot = new(.5f);
        rect.AnchoredPosition = side * (Away + Swing * MathF.Sin(time * MathF.PI));
        rect.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-side.Y, -side.X));
    }

    private Vector2 Side(RectTransform target)
    {
        if (Object.GetUp<Canvas>()?.Object is not { } canvas) return Vector2.UnitY;
        RectTransform limit = (Object.GetUp<ClipArea>()?.Object ?? canvas).Rect!;
        Rect seen = InWorld(limit, limit.Rect);
        Vector2[] roomy = [.. sides.Where(side => Holds(seen, Sign(target, side)))];
        Selectable? pointedAt = Object.GetUp<Selectable>();
        Rect[] taken =
        [
            .. canvas.GetAllBelow<Label>().Where(label => label.Text.Length > 0).Select(Words),
            // Controls that are drawn later would hide it.
            .. canvas.GetAllBelow<Selectable>().SkipWhile(control => control != pointedAt).Skip(1)
                .Select(control => InWorld(control.Object.Rect!, control.Object.Rect!.Rect)),
        ];
        return roomy.FirstOrDefault(
            side => Sign(target, side) is var sign && !taken.Any(part => Touch(part, sign)),
            roomy.FirstOrDefault(-Vector2.UnitY));
    }

    private static bool Holds(Rect all, Rect part) =>
        part.X >= all.X && part.Y >= all.Y && part.XMax <= all.XMax && part.YMax <= all.YMax;

    private static bool Touch(Rect a, Rect b) => a.Intersect(b) is { Width: > 0, Height: > 0 };

    /// <summary>What the sign takes up beside the target while it nods.</summary>
    private static Rect Sign(RectTransform target, Vector2 side)
    {
        Vector2 middle = target.Rect.Center + side * (target.Rect.Size / 2 + new Vector2(Away + Swing / 2));
        Vector2 half = new(Away);
        return InWorld(target, new(middle - half, 2 * half));
    }

    private static Rect Words(Label label)
    {
        float first = label.Layout.Glyphs.Count > 0 ? label.Layout.Glyphs[0].At.X : 0;
        Vector2 size = label.VisibleSize;
        return InWorld(label.Object.Rect!, new(label.Origin + new Vector2(first, -size.Y), size));
    }

    private static Rect InWorld(RectTransform of, Rect area)
    {
        Vector3 low = of.ToWorld(new(area.X, area.Y, 0)), high = of.ToWorld(new(area.XMax, area.YMax, 0));
        return Rect.FromEdges(low.X, low.Y, high.X, high.Y);
    }
}
