using System.Numerics;
using Engine.Backend;

namespace Engine;

public sealed partial class Camera
{
    /// <summary>Depth from 0 to 1 becomes -1 to 1, as the device wants it.</summary>
    private static readonly Matrix4x4 ToClip = Matrix4x4.Identity with { M33 = 2, M43 = -1 };

    /// <summary>Pixels of its target that it fills.</summary>
    public PixelArea Area
    {
        get
        {
            (int width, int height) = Target == null ? (Screen.Width, Screen.Height) : (Target.Width, Target.Height);
            int x = (int)MathF.Round(Viewport.X * width), y = (int)MathF.Round(Viewport.Y * height);
            return new PixelArea(x, y, (int)MathF.Round(Viewport.XMax * width) - x,
                (int)MathF.Round(Viewport.YMax * height) - y)
                .Intersect(new(0, 0, width, height));
        }
    }

    public float Aspect => Area is { Height: > 0 } a ? (float)a.Width / a.Height : 1;

    public Matrix4x4 View => Matrix4x4.CreateLookToLeftHanded(Transform.Position, Transform.Forward, Transform.Up);

    public Matrix4x4 Projection => Orthographic
        ? Matrix4x4.CreateOrthographicLeftHanded(Size * 2 * Aspect, Size * 2, Near, Far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * MathF.PI / 180, Aspect, Near, Far);

    internal Matrix4x4 ViewProjection => View * Projection * ToClip;

    /// <summary>Pixels from the lower left corner, and the distance from the camera along its view.</summary>
    public Vector3 WorldToScreen(Vector3 world)
    {
        Vector3 seen = Vector3.Transform(world, View);
        Vector4 p = Vector4.Transform(new Vector4(seen, 1), Projection);
        PixelArea area = Area;
        return new(area.X + (p.X / p.W + 1) / 2 * area.Width, area.Y + (p.Y / p.W + 1) / 2 * area.Height, seen.Z);
    }

    /// <summary>The point seen at these pixels, z units in front of the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 screen)
    {
        PixelArea area = Area;
        return ViewportToWorld(new((screen.X - area.X) / area.Width, (screen.Y - area.Y) / area.Height, screen.Z));
    }

    /// <summary>As <see cref="ScreenToWorld"/>, with 0 to 1 across the camera's picture.</summary>
    public Vector3 ViewportToWorld(Vector3 part)
    {
        float high = Orthographic ? Size : MathF.Tan(FieldOfView * MathF.PI / 360) * part.Z;
        return Transform.Position + Transform.Right * ((part.X * 2 - 1) * high * Aspect)
            + Transform.Up * ((part.Y * 2 - 1) * high) + Transform.Forward * part.Z;
    }

    /// <summary>The line of sight through a pixel.</summary>
    public (Vector3 From, Vector3 Direction) ScreenToRay(Vector2 screen)
    {
        Vector3 near = ScreenToWorld(new(screen, Near));
        return (near, Vector3.Normalize(ScreenToWorld(new(screen, Near + 1)) - near));
    }

    /// <summary>Corners of the picture at a distance: lower left, upper left, upper right, lower right.</summary>
    public void ViewCorners(float distance, Span<Vector3> corners)
    {
        corners[0] = ViewportToWorld(new(0, 0, distance));
        corners[1] = ViewportToWorld(new(0, 1, distance));
        corners[2] = ViewportToWorld(new(1, 1, distance));
        corners[3] = ViewportToWorld(new(1, 0, distance));
    }

    /// <summary>What it sees lies on the positive side of all six: left, right, lower, upper, near, far.</summary>
    public void Planes(Span<Plane> planes)
    {
        Matrix4x4 m = ViewProjection;
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42),
            z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        ReadOnlySpan<Vector4> sides = [w + x, w - x, w + y, w - y, w + z, w - z];
        for (int i = 0; i < 6; i++) planes[i] = Plane.Normalize(new(sides[i]));
    }
}
