using System.Numerics;
using Brix;

namespace Engine;

/// <summary>Shows a mesh in the world.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    /// <summary>None: the material's own.</summary>
    public Texture? Texture { get; set; }
    public Color Color { get; set; } = Color.White;
    public uint Flash { get; set; }
    public uint Effect { get; set; }

    /// <summary>The middle of the mesh, which may be far from the object's own place.</summary>
    public override Vector3 SortPoint =>
        Mesh is { } mesh ? Transform.ToWorld((mesh.Min + mesh.Max) / 2) : base.SortPoint;

    public override void Draw(DrawList list)
    {
        if (Mesh is { IndexCount: > 0 } mesh) list.Mesh(SharedMaterial, Texture, mesh, Color, Flash, Effect);
    }
}
