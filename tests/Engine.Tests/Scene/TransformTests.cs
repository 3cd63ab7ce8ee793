using System.Numerics;
using Brix;

namespace Engine.Tests.Scene;

public class TransformTests : SceneTest
{
    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"Expected {expected}, was {actual}.");

    [Fact]
    public void A_turn_about_y_looks_towards_its_sine_and_cosine()
    {
        Transform t = new SceneObject("o").Transform;
        t.EulerAngles = new(0, 30, 0);
        Near(new(.5f, 0, MathF.Sqrt(.75f)), t.Forward);
        Near(t.Forward, Vector3.Transform(Vector3.UnitZ, Rotations.Look(t.Forward, Vector3.UnitY)));
        t.EulerAngles = new(90, 0, 90);     // z first: right becomes up; then x: up becomes forward
        Near(Vector3.UnitZ, t.Right);
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(10, 350, 20)]
    [InlineData(300, 45, 359)]
    [InlineData(90, 40, 0)]
    [InlineData(270, 40, 0)]
    public void Angles_read_back_as_written(float x, float y, float z)
    {
        Transform t = new SceneObject("o").Transform;
        t.LocalEulerAngles = new(x, y, z);
        Vector3 read = t.LocalEulerAngles;
        Near(Vector3.Zero, new(Turn(x - read.X), Turn(y - read.Y), Turn(z - read.Z)));

        static float Turn(float degrees) =>
            MathF.Abs(degrees) < .1f || MathF.Abs(MathF.Abs(degrees) - 360) < .1f ? 0 : degrees;
    }

    [Fact]
    public void Moving_to_another_parent_keeps_the_world_or_the_local_placement()
    {
        SceneObject parent = new("p"), child = new("c");
        parent.Transform.LocalPosition = new(1, 2, 3);
        parent.Transform.LocalEulerAngles = new(0, 90, 0);
        parent.Transform.LocalScale = new(2);
        child.Transform.Position = new(1, 2, 5);
        child.SetParent(parent, keepWorld: true);
        Near(new(1, 2, 5), child.Transform.Position);
        Near(new(-1, 0, 0), child.Transform.LocalPosition);
        Near(Vector3.UnitZ, child.Transform.Forward);
        Near(new(.5f), child.Transform.LocalScale);
        child.SetParent(null, keepWorld: false);
        Near(new(-1, 0, 0), child.Transform.Position);

        child.SetParent(parent, keepWorld: false);
        int version = child.Transform.Version;
        _ = child.Transform.Position;
        parent.Transform.LocalPosition = Vector3.Zero;
        Assert.NotEqual(version, child.Transform.Version);
        Near(new(0, 0, 2), child.Transform.Position);
    }

    [Fact]
    public void Rectangles_follow_their_anchors()
    {
        SceneObject screen = new("screen", rect: true),
            panel = new("panel", screen, rect: true), badge = new("badge", panel, rect: true);
        screen.Rect!.SizeDelta = new(1080, 1920);
        RectTransform rect = panel.Rect!;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = new(1, .5f);
        rect.OffsetMin = new(40, 60);
        rect.OffsetMax = new(-40, 0);
        Assert.Equal(new Rect(-500, -450, 1000, 900), rect.Rect);
        Near(new(0, -450, 0), rect.LocalPosition);

        badge.Rect!.AnchorMin = Vector2.One;
        badge.Rect.AnchorMax = Vector2.One;
        badge.Rect.Pivot = Vector2.One;
        Span<Vector3> corners = stackalloc Vector3[4];
        badge.Rect.WorldCorners(corners);
        Near(new(400, -100, 0), corners[0]);
        Near(new(400, 0, 0), corners[1]);
        Near(new(500, 0, 0), corners[2]);
        Near(new(500, -100, 0), corners[3]);

        screen.Rect.SetSize(0, 2000);
        Assert.Equal(1920, rect.Rect.Width);
        rect.SetSize(1, 100);
        Assert.Equal((100, 1920), (rect.Rect.Height, rect.Rect.Width));
        badge.Transform.LocalPosition = new(1, 2, 3);
        Near(new(1, 2, 3), badge.Transform.LocalPosition);
    }
}
