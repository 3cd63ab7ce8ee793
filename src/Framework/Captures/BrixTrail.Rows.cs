using System.Numerics;
using Engine;

namespace Brix;

public partial class BrixTrail
{
    // In the world, row by row, the newest first.
    private Vector3[] vertices = [];
    private int lastSegmentCount = -1, lastCorner = -1, pointCount = -1;
    private float toCornerT;

    private int Block => pointCount * (lastCorner + 1);

    /// <summary>The point between the middle two of four, a part t of the way.</summary>
    public static Vector3 CatmullRomSpline(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) =>
        .5f
        * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * t * t + (-p0 + 3 * p1 - 3 * p2 + p3) * t * t * t);

    private void Initialize(int segmentCount)
    {
        int rounding = segmentCount >= 3 ? corner : 0;
        if ((segmentCount, points.Length, rounding) != (lastSegmentCount, pointCount, lastCorner))
        {
            lastSegmentCount = segmentCount;
            pointCount = points.Length;
            lastCorner = rounding;
            Build();
        }
        if (pointCount < 2) return;
        WriteNewest();
        for (int i = pointCount; i < vertices.Length; i++) vertices[i] = vertices[i - pointCount];
        update = Run(Sample());
    }

    private void Build()
    {
        int rows = pointCount < 2 ? 0 : lastSegmentCount * (lastCorner + 1) + 1;
        toCornerT = 1f / (lastCorner + 1);
        vertices = new Vector3[rows * pointCount];
        var corners = new Vertex[vertices.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            int row = i / pointCount;
            float along = row / (lastCorner + 1) + row % (lastCorner + 1) * toCornerT;
            corners[i] = new()
            {
                Uv = new((float)(i % pointCount) / (pointCount - 1), along / Math.Max(lastSegmentCount, 1)),
                Color = Color.White.Packed,
            };
        }
        var triangles = new List<ushort>();
        for (int row = 0; row < rows - 1; row++)
            for (int point = 1; point < pointCount; point++)
            {
                int b = row * pointCount + point, c = (row + 1) * pointCount + point - 1;
                triangles.AddRange([(ushort)(b - 1), (ushort)b, (ushort)c, (ushort)b, (ushort)(c + 1), (ushort)c]);
            }
        mesh.Vertices = corners;
        mesh.Indices = [.. triangles];
        mesh.VertexCount = corners.Length;
        mesh.IndexCount = triangles.Count;
    }

    private IEnumerator<Wait?> Sample()
    {
        while (true)
        {
            yield return Wait.Step;
            Array.Copy(vertices, 0, vertices, Block, vertices.Length - Block);
            WriteNewest();
            if (lastCorner > 0) Round();
        }
    }

    private void WriteNewest()
    {
        Matrix4x4 toWorld = Transform.LocalToWorld;
        for (int i = 0; i < pointCount; i++) vertices[i] = Vector3.Transform(points[i], toWorld);
    }

    /// <summary>
    /// The curve up to the newest row is only known for certain one step later, so the last two stretches are drawn
    /// anew.
    /// </summary>
    private void Round()
    {
        for (int point = 0; point < pointCount; point++)
        {
            Vector3 r0 = vertices[point], r1 = vertices[point + Block],
                r2 = vertices[point + 2 * Block], r3 = vertices[point + 3 * Block];
            for (int k = 1; k <= lastCorner; k++)
            {
                float t = k * toCornerT;
                int at = point + k * pointCount;
                vertices[at] = CatmullRomSpline(r0, r0, r1, r2, t);
                vertices[at + Block] = CatmullRomSpline(r0, r1, r2, r3, t);
            }
        }
    }
}
