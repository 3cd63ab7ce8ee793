using System.Numerics;

namespace Engine;

/// <summary>
/// Triangles built in code. Change the arrays and call <see cref="UpdateBounds"/>; drawing copies them.
/// </summary>
public sealed class Mesh(Vertex[] vertices, ushort[] indices, string name = "")
{
    public string Name { get; } = name;
    public Vertex[] Vertices { get; set; } = vertices;
    public ushort[] Indices { get; set; } = indices;

    /// <summary>How many of the arrays' elements are in use, so that a growing mesh can keep its arrays.</summary>
    public int VertexCount { get; set; } = vertices.Length;
    public int IndexCount { get; set; } = indices.Length;

    public Vector3 Min { get; private set; }
    public Vector3 Max { get; private set; }

    public void UpdateBounds()
    {
        if (VertexCount == 0) { Min = Max = default; return; }
        Vector3 min = Vertices[0].Position, max = min;
        foreach (ref readonly Vertex v in Vertices.AsSpan(1, VertexCount - 1))
        {
            min = Vector3.Min(min, v.Position);
            max = Vector3.Max(max, v.Position);
        }
        Min = min;
        Max = max;
    }
}
