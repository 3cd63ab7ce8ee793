using System.Numerics;

namespace Engine;

/// <summary>
/// A closed wall on the ground. Corners given clockwise, seen from above, keep agents inside; given anticlockwise they
/// keep them out. An agent on the wrong side may leave it.
/// </summary>
public sealed class CrowdWall
{
    internal readonly record struct Edge(Vector2 From, Vector2 Along, Vector2 Normal, float Length);

    internal CrowdWall(ReadOnlySpan<Vector3> corners, float height)
    {
        if (corners.Length < 3)
            throw new ArgumentException(
                $"A closed wall needs at least 3 corners, not {corners.Length}.", nameof(corners));
        Edges = new Edge[corners.Length];
        Bottom = float.MaxValue;
        Top = float.MinValue;
        for (int i = 0; i < corners.Length; i++)
        {
            Vector2 from = Ground(corners[i]), way = Ground(corners[(i + 1) % corners.Length]) - from;
            float length = way.Length();
            if (length < 1e-5f)
                throw new ArgumentException(
                    $"Corners {i} and {(i + 1) % corners.Length} of the wall lie on one spot. Leave one out.",
                    nameof(corners));
            Vector2 along = way / length;
            Edges[i] = new(from, along, new(along.Y, -along.X), length);
            Bottom = MathF.Min(Bottom, corners[i].Y);
            Top = MathF.Max(Top, corners[i].Y + height);
        }
    }

    internal Edge[] Edges { get; }
    internal float Bottom { get; }
    internal float Top { get; }

    private static Vector2 Ground(Vector3 point) => new(point.X, point.Z);
}
