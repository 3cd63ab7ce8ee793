using System.Numerics;
using Brix;

namespace Engine;

/// <summary>Draws the part of a picture that a clock's hand has swept from the top.</summary>
internal static class Sector
{
    private static readonly Vector2[] Corners = [new(1, 1), new(1, 0), new(0, 0), new(0, 1)];

    public static void Draw(DrawList list, Material material, Sprite? sprite,
        Rect area, float amount, bool clockwise, Color color, uint flash, uint effect)
    {
        // Corners lie at these parts of the way round, seen from the middle of a square.
        Span<Vector2> rim = stackalloc Vector2[6];
        int count = 0;
        rim[count++] = new(.5f, 1);
        for (int i = 0; i < 4 && amount > (i * 2 + 1) / 8f; i++) rim[count++] = Corners[i];
        rim[count++] = OnRim(amount);

        uint tint = (color * list.Tint).Packed;
        list.Allocate(
            material, sprite?.Texture, count + 1, (count - 1) * 3, out var vertices, out var indices, out int first);
        for (int i = 0; i <= count; i++)
        {
            Vector2 at = i == 0 ? new(.5f) : rim[i - 1];
            if (!clockwise) at.X = 1 - at.X;
            Vector2 point = area.Position + at * area.Size;
            Rect uv = sprite?.Uv ?? new(0, 0, 1, 1);
            vertices[i] = new()
            {
                Position = Vector3.Transform(new Vector3(point, 0), list.Matrix),
                Uv = new(uv.X + at.X * uv.Width, uv.YMax - at.Y * uv.Height),
                Color = tint,
                Flash = flash,
                Effect = effect,
            };
        }
        for (int i = 0; i < count - 1; i++)
        {
            indices[i * 3] = (ushort)first;
            indices[i * 3 + 1] = (ushort)(first + i + 1);
            indices[i * 3 + 2] = (ushort)(first + i + 2);
        }
    }

    /// <summary>The part of the sprite's texture that belongs to a part of its rectangle.</summary>
    public static Rect Uv(Sprite? sprite, Rect area, Rect part)
    {
        Rect uv = sprite?.Uv ?? new(0, 0, 1, 1);
        return new(
            uv.X + (part.X - area.X) / area.Width * uv.Width, uv.Y + (area.YMax - part.YMax) / area.Height * uv.Height,
            part.Width / area.Width * uv.Width, part.Height / area.Height * uv.Height);
    }

    private static Vector2 OnRim(float amount)
    {
        (float sin, float cos) = MathF.SinCos(amount * MathF.Tau);
        return new Vector2(.5f) + new Vector2(sin, cos) / (2 * MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
    }
}
