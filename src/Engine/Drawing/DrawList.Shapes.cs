/*
 * Turns rectangles, sprites, bordered sprites and meshes into vertices and indices of the list.
 * Each shape is placed by the matrix and coloured by the Tint that hold at the time of the call,
 * so both must be set beforehand, between Begin and End. Allocate hands out room for a material
 * and texture, and the shape fills it at once. Sprites end in Quad or NineSlice, and both forms of
 * Quad share one order of corners, on which SetIndices relies.
 */
using System.Numerics;
using Brix;

namespace Engine;

public sealed partial class DrawList
{
    private static readonly Rect Whole = new(0, 0, 1, 1);

    /// <summary>
    /// A rectangle with a texture, or with the material's own.
    /// <paramref name="uv"/> counts from the upper left corner; none is the whole texture.
    /// </summary>
    public void Quad(
        Material quadMaterial, Texture? quadTexture, Rect area, Rect? uv, Color color, uint flash = 0, uint effect = 0)
    {
        // Only the corner needs the whole transform. The sides are directions, so they take the
        // matrix's first two rows without its translation: at a scale of 2, a width of 3 gives a
        // side 6 long.
        Vector3 corner = Vector3.Transform(new Vector3(area.X, area.Y, 0), matrix);
        Vector3 right = new Vector3(matrix.M11, matrix.M12, matrix.M13) * area.Width,
            up = new Vector3(matrix.M21, matrix.M22, matrix.M23) * area.Height;
        QuadAt(quadMaterial, quadTexture, corner, right, up, uv ?? Whole, (color * Tint).Packed, flash, effect);
    }

    /// <summary>A picture by its four corners, from the lower left one clockwise.</summary>
    public void Quad(Material quadMaterial, Texture? quadTexture, Vector3 lowerLeft, Vector3 upperLeft,
        Vector3 upperRight, Vector3 lowerRight, Rect? uv, Color color, uint flash = 0, uint effect = 0)
    {
        Rect part = uv ?? Whole;
        uint tint = (color * Tint).Packed;
        // A flash of 0 means none of its own, and the haze takes the field. Both use the same one,
        // so a shape that flashes shows no haze.
        if (flash == 0) flash = haze;
        Allocate(quadMaterial, quadTexture, 4, 6, out var v, out var i, out int first);
        // Texture coordinates count downwards while positions count upwards, so the lower corners
        // get YMax.
        Set(ref v[0], Vector3.Transform(lowerLeft, matrix), part.X, part.YMax, tint, flash, effect);
        Set(ref v[1], Vector3.Transform(upperLeft, matrix), part.X, part.Y, tint, flash, effect);
        Set(ref v[2], Vector3.Transform(upperRight, matrix), part.XMax, part.Y, tint, flash, effect);
        Set(ref v[3], Vector3.Transform(lowerRight, matrix), part.XMax, part.YMax, tint, flash, effect);
        SetIndices(i, first);
    }

    /// <summary>
    /// A sprite stretched over the rectangle; its border, if it has one, keeps its thickness times
    /// <paramref name="borderScale"/>.
    /// </summary>
    public void Sprite(Sprite sprite, Rect area, Color color, uint flash = 0,
        uint effect = 0, float borderScale = 1, Material? spriteMaterial = null)
    {
        spriteMaterial ??= Material.Sprite;
        // Without a border one quad of 4 vertices does, instead of the 16 of a sliced one.
        if (sprite.Border == default) Quad(spriteMaterial, sprite.Texture, area, sprite.Uv, color, flash, effect);
        else NineSlice(spriteMaterial, sprite, area, color, flash, effect, borderScale);
    }

    /// <summary>A sprite with its pivot on the point.</summary>
    public void Sprite(
        Sprite sprite, Vector2 at, Color color, float scale = 1,
        uint flash = 0, uint effect = 0, Material? spriteMaterial = null)
    {
        // The pivot is a share of the size, counted from the lower left: a size of 4 by 2 with
        // pivot (.5, 0) at (10, 10) begins at (8, 10). A border plays no part here, as the whole
        // sprite scales evenly.
        Vector2 size = sprite.Size * scale;
        Quad(
            spriteMaterial ?? Material.Sprite, sprite.Texture,
            new(at - size * sprite.Pivot, size), sprite.Uv, color, flash, effect);
    }

    /// <summary>
    /// Corners keep their size, edges stretch along, the middle both ways.
    /// Where the corners don't fit, all of them shrink alike.
    /// </summary>
    public void NineSlice(
        Material sliceMaterial, Sprite sprite, Rect area, Color color,
        uint flash = 0, uint effect = 0, float borderScale = 1)
    {
        float top = sprite.Border.X;
        float right = sprite.Border.Y;
        float bottom = sprite.Border.Z;
        float left = sprite.Border.W;
        // Borders of 10 and 10 on an area 10 wide give .5, so the corners meet in the middle. The
        // smaller of both directions counts for all four sides, which keeps corners in proportion.
        // The tiny minimum avoids a division by zero where a direction has no border.
        float fit = MathF.Min(
            borderScale,
            MathF.Min(area.Width / MathF.Max(left + right, 1e-6f), area.Height / MathF.Max(top + bottom, 1e-6f)));
        Rect uv = sprite.Uv;
        // Texture share for one unit of the sprite's size, in which its border is measured too.
        // The cuts in the texture leave out the fit: a shrunken corner still shows its whole
        // picture.
        float perX = uv.Width / sprite.Size.X, perY = uv.Height / sprite.Size.Y;
        ReadOnlySpan<float> x = [area.X, area.X + left * fit, area.XMax - right * fit, area.XMax],
            y = [area.Y, area.Y + bottom * fit, area.YMax - top * fit, area.YMax];
        ReadOnlySpan<float> u = [uv.X, uv.X + left * perX, uv.XMax - right * perX, uv.XMax],
            v = [uv.YMax, uv.YMax - bottom * perY, uv.Y + top * perY, uv.Y];
        uint tint = (color * Tint).Packed;
        Allocate(sliceMaterial, sprite.Texture, 16, 54, out var vertexSpan, out var indexSpan, out int first);
        // A grid of 4 by 4 points, row by row from the bottom; neighbouring cells share their
        // points.
        for (int i = 0; i < 16; i++)
            Set(
                ref vertexSpan[i], Vector3.Transform(new Vector3(x[i % 4], y[i / 4], 0), matrix),
                u[i % 4], v[i / 4], tint, flash, effect);
        for (int cell = 0; cell < 9; cell++)
        {
            // Each row has 4 points but only 3 cells. Cell 4, the middle, is row 1 and column 1,
            // so it starts at point 5 and takes 5, 9, 10 and 5, 10, 6: the same way round as in
            // SetIndices.
            int corner = first + cell / 3 * 4 + cell % 3;
            Span<ushort> six = indexSpan.Slice(cell * 6, 6);
            six[0] = (ushort)corner;
            six[1] = (ushort)(corner + 4);
            six[2] = (ushort)(corner + 5);
            six[3] = (ushort)corner;
            six[4] = (ushort)(corner + 5);
            six[5] = (ushort)(corner + 1);
        }
    }

    /// <summary>A mesh with its own colours times this one.</summary>
    public void Mesh(
        Material meshMaterial, Texture? meshTexture, Mesh mesh, Color color, uint flash = 0, uint effect = 0)
    {
        Color all = color * Tint;
        // White changes nothing, so the vertices are spared the unpacking and packing of their
        // colours.
        bool plain = all == Color.White;
        if (flash == 0) flash = haze;
        Allocate(meshMaterial, meshTexture, mesh.VertexCount, mesh.IndexCount, out var v, out var index, out int first);
        for (int i = 0; i < v.Length; i++)
        {
            v[i] = mesh.Vertices[i];
            v[i].Position = Vector3.Transform(v[i].Position, matrix);
            if (!plain) v[i].Color = Multiply(v[i].Color, all);
            // Zero leaves what the mesh's own vertex carries; the same goes for the effect.
            if (flash != 0) v[i].Flash = flash;
            if (effect != 0) v[i].Effect = effect;
        }
        // A mesh counts from its own first vertex, a batch from the batch's. The sum must fit 16
        // bits.
        for (int i = 0; i < index.Length; i++) index[i] = (ushort)(mesh.Indices[i] + first);
    }

    /// <summary>
    /// Corners go lower left, upper left, upper right, lower right. The sides may point anywhere,
    /// so turned and slanted rectangles work too.
    /// </summary>
    private void QuadAt(Material quadMaterial, Texture? quadTexture, Vector3 corner,
        Vector3 right, Vector3 up, Rect uv, uint tint, uint flash, uint effect)
    {
        if (flash == 0) flash = haze;
        Allocate(quadMaterial, quadTexture, 4, 6, out var v, out var i, out int first);
        Set(ref v[0], corner, uv.X, uv.YMax, tint, flash, effect);
        Set(ref v[1], corner + up, uv.X, uv.Y, tint, flash, effect);
        Set(ref v[2], corner + right + up, uv.XMax, uv.Y, tint, flash, effect);
        Set(ref v[3], corner + right, uv.XMax, uv.YMax, tint, flash, effect);
        SetIndices(i, first);
    }

    private static void Set(ref Vertex vertex, Vector3 position, float u, float v, uint color, uint flash, uint effect)
    {
        vertex.Position = position;
        vertex.Uv = new(u, v);
        vertex.Color = color;
        vertex.Flash = flash;
        vertex.Effect = effect;
    }

    /// <summary>The two triangles between four corners that go round.</summary>
    internal static void SetIndices(Span<ushort> i, int first)
    {
        // Both triangles share the diagonal from the first corner to the third and run the same
        // way round.
        i[0] = (ushort)first;
        i[1] = (ushort)(first + 1);
        i[2] = (ushort)(first + 2);
        i[3] = (ushort)first;
        i[4] = (ushort)(first + 2);
        i[5] = (ushort)(first + 3);
    }

    /// <summary>
    /// Takes the four bytes apart, lowest first, as shares of 255: a byte of 128 is about .502, and
    /// times .5 about .251.
    /// </summary>
    private static uint Multiply(uint packed, Color by)
    {
        return (new Color(Channel(0), Channel(8), Channel(16), Channel(24)) * by).Packed;

        float Channel(int shift) => (packed >> shift & 255) / 255f;
    }
}
