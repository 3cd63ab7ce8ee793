using System.Collections.Immutable;
using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// The light on a slab and its props. Night comes from the rim, leaves the middle to the fight, and gives way to lamps.
/// </summary>
public sealed record SlabLight(Color Middle, Color Rim, ImmutableArray<FieldLight> Lamps)
{
    public static SlabLight Day { get; } = new(Color.White, Color.White, []);

    /// <summary>
    /// From the slab's middle to its corners, in field units, and the part of that which stays bright.
    /// </summary>
    private const float Corner = 7.07f, Bright = .45f;

    /// <summary>A picture is lit in so many pieces across and down, or the steps between them would show.</summary>
    private const int Pieces = 16;

    /// <param name="place">In px from the slab's middle, y up.</param>
    public Color At(Vector2 place)
    {
        Vector2 away = Ground(place);
        float night = Smooth(((MathF.Abs(away.X) + MathF.Abs(away.Y)) / Corner - Bright) / (1 - Bright));
        foreach (FieldLight lamp in Lamps)
            night *= Smooth(Vector2.Distance(away, new(lamp.At.X, lamp.At.Z)) / lamp.Radius);
        return Color.Lerp(Middle, Rim, night);
    }

    /// <summary>A picture that lies with its pivot on the slab's middle, in this light.</summary>
    public Mesh On(Sprite picture)
    {
        const int row = Pieces + 1;
        var vertices = new Vertex[row * row];
        for (int i = 0; i < vertices.Length; i++)
        {
            Vector2 share = new Vector2(i % row, i / row) / Pieces, at = (share - picture.Pivot) * picture.Size;
            vertices[i] = new()
            {
                Position = new(at, 0),
                Uv = picture.Uv.Position + picture.Uv.Size * share with { Y = 1 - share.Y },
                Color = At(at).Packed,
            };
        }
        var indices = new ushort[Pieces * Pieces * 6];
        for (int i = 0; i < Pieces * Pieces; i++)
        {
            int corner = i / Pieces * row + i % Pieces;
            Span<ushort> six = indices.AsSpan(i * 6, 6);
            six[0] = six[3] = (ushort)corner;
            six[1] = (ushort)(corner + row);
            six[2] = six[4] = (ushort)(corner + row + 1);
            six[5] = (ushort)(corner + 1);
        }
        return new(vertices, indices);
    }

    private static Vector2 Ground(Vector2 seen) =>
        seen / new Vector2(PictureSpace.PixelsPerUnit, PictureSpace.PixelsPerDepth);

    private static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }
}
