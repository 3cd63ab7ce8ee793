using System.Numerics;
using Brix;

namespace Engine;

public sealed partial class Puppet
{
    /// <summary>Half the width, in px, over which the noise of dissolving is laid.</summary>
    private const float NoiseReach = 160;

    private readonly Matrix3x2[] matrices;
    private bool placed; // the matrices are those of the present pose

    /// <summary>How far the figure is gone: by itself, or because its clip says so.</summary>
    private float Gone => MathF.Max(Dissolve, fading);

    /// <summary>How much of the figure is still there.</summary>
    public float Whole => (1 - Gone) * Color.A;

    /// <summary>From where to where it reaches now with all it holds, in px right of the ground point.</summary>
    public RangeFloat Breadth
    {
        get
        {
            (Matrix3x2 root, _) = Place();
            float left = 0, right = 0;
            for (int i = 0; i < looks.Length; i++)
            {
                if (looks[i] is not { Hidden: false, Pictures: { } pictures }) continue;
                if (Shown(i).Picture is not { } sprite) continue;
                foreach (Vector2 corner in (ReadOnlySpan<Vector2>)
                    [default, new(sprite.Size.X, 0), new(0, sprite.Size.Y), sprite.Size])
                {
                    float at = Vector2.Transform(corner - pictures.Pivot, matrices[i] * root).X;
                    (left, right) = (MathF.Min(left, at), MathF.Max(right, at));
                }
            }
            return new(left, right);
        }
    }

    /// <summary>
    /// Draws the figure with its ground point on the origin of the list's matrix.
    /// First all outlines, then all pictures: a thick line around the whole, thin ones inside.
    /// </summary>
    /// <param name="unit">How long one px of the pictures is, to the right and upwards.</param>
    public void Draw(DrawList list, Vector2 unit, Material? material = null)
    {
        if (Gone >= 1) return;
        (Matrix3x2 root, float height) = Place();
        Matrix4x4 to = list.Matrix;
        Vector3 origin = to.Translation, right = new Vector3(to.M11, to.M12, to.M13) * unit.X,
            up = new Vector3(to.M21, to.M22, to.M23) * unit.Y;
        var corners = new Corners(origin, right, up, root, NoiseReach * Data.Scale, height * Data.Scale,
            new Color(Gone, Grey, 0, 0).Packed);
        uint tint = (Color * list.Tint).Packed,
            flash = Atmosphere.Over(list.Haze, Flash).Packed,
            lineFlash = Atmosphere.Over(Atmosphere.Over(list.Haze, Outline), Flash).Packed;
        foreach (bool line in (ReadOnlySpan<bool>)[true, false])
            for (int i = 0; i < looks.Length; i++)
            {
                if (looks[i] is not { Hidden: false, Pictures: { } pictures }) continue;
                PictureLook look = Shown(i);
                if ((line ? look.Line : look.Picture) is not { } sprite) continue;
                uint color = looks[i].Color == uint.MaxValue || line ? tint : Multiply(tint, looks[i].Color);
                list.Allocate(material ?? Material.Sprite, sprite.Texture, 4, 6,
                    out Span<Vertex> vertices, out Span<ushort> indices, out int first);
                corners.Fill(vertices, sprite, Matrix3x2.CreateTranslation(-pictures.Pivot) * matrices[i], color,
                    line ? lineFlash : flash);
                DrawList.SetIndices(indices, first);
            }
    }

    /// <summary>
    /// Where a named point is now, in px right of and above the ground point.
    /// Figures without it answer with their middle.
    /// </summary>
    public Vector2 Socket(string name)
    {
        (Matrix3x2 root, _) = Place();
        if (!Data.Sockets.TryGetValue(name, out FigureSocket? socket)) return new(0, Data.Height * 28);
        // The top stays where it is while the figure moves: a life bar must not shake.
        Vector2 at = socket.Part < 0
            ? socket.At * Data.Scale
            : Vector2.Transform(socket.At, matrices[socket.Part] * root);
        if (socket.Part < 0 && FacesLeft != Data.FacesLeft) at.X = -at.X;
        return new(at.X, -at.Y);
    }

    private PictureLook Shown(int part) =>
        looks[part].Others is { } others && pose[part + 1].Picture is { } name
        && others.TryGetValue(name, out PictureLook other)
            ? other
            : looks[part].Own;

    /// <summary>Works out every part's place before the root moves it, and the root's own with size and side.</summary>
    private (Matrix3x2 Root, float Height) Place()
    {
        if (!placed)
        {
            matrices.AsSpan().Clear();
            for (int i = 0; i < matrices.Length; i++) Place(i);
            placed = true;
        }
        var size = new Vector2(FacesLeft == Data.FacesLeft ? Data.Scale : -Data.Scale, Data.Scale);
        return (Local(pose[0], Vector2.Zero) * Matrix3x2.CreateScale(size),
            Data.Sockets.TryGetValue("top", out FigureSocket? top) ? -top.At.Y : Data.Height * 56);
    }

    private Matrix3x2 Place(int part)
    {
        if (matrices[part] != default) return matrices[part];
        int parent = Data.Parts[part].Parent;
        Matrix3x2 local = Local(pose[part + 1], looks[part].At);
        return matrices[part] = parent < 0 ? local : local * Place(parent);
    }

    private static Matrix3x2 Local(in PartPose p, Vector2 at) =>
        Matrix3x2.CreateScale(p.Scale) * Matrix3x2.CreateRotation(p.Angle * MathF.PI / 180)
        * Matrix3x2.CreateTranslation(at + p.Move);

    private static uint Multiply(uint a, uint b)
    {
        uint product = 0;
        for (int shift = 0; shift < 32; shift += 8)
            product |= ((a >> shift & 255) * (b >> shift & 255) + 127) / 255 << shift;
        return product;
    }

    /// <summary>
    /// Fills in the corners of parts. Each carries its place in the figure, so that noise covers the whole as one:
    /// from left to right, and from a quarter of the height below the ground to a quarter above the top.
    /// </summary>
    private readonly struct Corners(
        Vector3 origin, Vector3 right, Vector3 up, Matrix3x2 root, float reach, float height, uint effect)
    {
        public void Fill(Span<Vertex> vertices, Sprite sprite, Matrix3x2 place, uint color, uint flash)
        {
            Rect uv = sprite.Uv;
            Set(ref vertices[0], Vector2.Transform(new(0, sprite.Size.Y), place), uv.X, uv.YMax, color, flash);
            Set(ref vertices[1], Vector2.Transform(Vector2.Zero, place), uv.X, uv.Y, color, flash);
            Set(ref vertices[2], Vector2.Transform(new(sprite.Size.X, 0), place), uv.XMax, uv.Y, color, flash);
            Set(ref vertices[3], Vector2.Transform(sprite.Size, place), uv.XMax, uv.YMax, color, flash);
        }

        private void Set(ref Vertex vertex, Vector2 inFigure, float u, float v, uint color, uint flash)
        {
            Vector2 at = Vector2.Transform(inFigure, root);
            vertex.Position = origin + right * at.X - up * at.Y;
            vertex.Uv = new(u, v);
            vertex.Color = color;
            vertex.Flash = flash;
            uint across = (uint)Math.Clamp(128 + at.X / reach * 127, 1, 255),
                above = (uint)Math.Clamp((.25f - at.Y / height) * 170, 0, 255);
            vertex.Effect = effect | across << 16 | above << 24;
        }
    }
}
