using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Shows a developer's lines in the world until their time is over.</summary>
internal sealed class DebugLines : Renderer
{
    private const float Thickness = 2;

    private readonly record struct Line(Vector3 Start, Vector3 End, Color Color, double Until, long Frame);

    private static DebugLines? over, among;
    private readonly List<Line> lines = [];

    public static void Add(Vector3 start, Vector3 end, Color color, float duration, bool depthTest) =>
        (depthTest ? Find(ref among, 0) : Find(ref over, short.MaxValue)).lines
            .Add(new(start, end, color, Clock.Time + duration, Clock.Frame));

    public override void Draw(DrawList list)
    {
        foreach (Line line in lines)
        {
            // Seen from the front; thick in pixels, whatever the line's length.
            Vector3 way = line.End - line.Start;
            Vector2 side = new(-way.Y, way.X);
            if (side.LengthSquared() < float.Epsilon) side = Vector2.UnitX;
            Vector3 half = new(Vector2.Normalize(side) * Thickness / 2 * PictureSpace.Pixel, 0);
            list.Quad(
                Material.Sprite, null, line.Start - half, line.Start + half,
                line.End + half, line.End - half, null, line.Color);
        }
    }

    protected override void OnCreated() => Scenes.KeepAcrossScenes(Object);

    // What was asked for in this frame's steps has not been drawn yet.
    protected override void OnFrame(float delta) =>
        lines.RemoveAll(static line => line.Until < Clock.Time && line.Frame < Clock.Frame);

    internal static void Reset()
    {
        over = null;
        among = null;
    }

    private static DebugLines Find(ref DebugLines? lines, int order) =>
        lines.Alive() ? lines : lines = new SceneObject("Debug lines").Add<DebugLines>(l => l.SortingOrder = order);
}
