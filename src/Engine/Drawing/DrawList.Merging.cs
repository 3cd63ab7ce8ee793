using System.Numerics;
using Engine.Backend;

namespace Engine;

public sealed partial class DrawList
{
    // PERF: pictures and letters alternate in an interface. Drawn in the order of the tree, a page of rows takes a go
    // for each picture and each text; moved together where nothing lies between them, it takes a few.
    private const int LookBack = 32;

    private Stretch[] stretches = [];
    private int[] heads = [];
    private Vertex[] spareVertices = [];
    private ushort[] spareIndices = [];
    private Batch[] spareBatches = [];

    /// <summary>
    /// Draws early what nothing covers in between, to save goes.
    /// Only for flat pictures seen straight on, as in an overlay.
    /// </summary>
    public bool Merges { get; init; }

    /// <summary>One batch as it was collected: where it is seen, and the one after it in its new go.</summary>
    private struct Stretch
    {
        public Vector2 Min, Max;
        public int Vertices, Next, Last, GoVertices;
    }

    private void Merge()
    {
        if (stretches.Length < batchCount)
        {
            stretches = new Stretch[batches.Length];
            heads = new int[batches.Length];
        }
        int goes = 0;
        for (int i = 0; i < batchCount; i++)
        {
            Measure(i);
            int go = FindGo(i, goes);
            if (go < 0)
            {
                heads[goes++] = i;
                continue;
            }
            ref Stretch head = ref stretches[heads[go]];
            stretches[head.Last].Next = i;
            head.Last = i;
            head.GoVertices += stretches[i].Vertices;
        }
        if (goes < batchCount) Reorder(goes);
    }

    private void Measure(int i)
    {
        int first = batches[i].FirstVertex, end = i + 1 < batchCount ? batches[i + 1].FirstVertex : vertexCount;
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly Vertex vertex in vertices.AsSpan(first, end - first))
        {
            Vector2 at = new(vertex.Position.X, vertex.Position.Y);
            min = Vector2.Min(min, at);
            max = Vector2.Max(max, at);
        }
        stretches[i] = new()
        {
            Min = min,
            Max = max,
            Vertices = end - first,
            Next = -1,
            Last = i,
            GoVertices = end - first,
        };
    }

    /// <summary>
    /// The latest go that this batch may join without slipping under something that was drawn before it.
    /// </summary>
    private int FindGo(int i, int goes)
    {
        Batch batch = batches[i];
        for (int go = goes - 1; go >= Math.Max(0, goes - LookBack); go--)
        {
            Batch other = batches[heads[go]];
            if (other.Material == batch.Material && other.Texture == batch.Texture && other.Clip == batch.Clip
                && stretches[heads[go]].GoVertices + stretches[i].Vertices <= MaxVertices) return go;
            for (int at = heads[go]; at >= 0; at = stretches[at].Next)
                if (Touch(stretches[at], stretches[i])) return -1;
        }
        return -1;
    }

    private static bool Touch(in Stretch a, in Stretch b) =>
        a.Min.X < b.Max.X && b.Min.X < a.Max.X && a.Min.Y < b.Max.Y && b.Min.Y < a.Max.Y;

    private void Reorder(int goes)
    {
        if (spareVertices.Length < vertexCount) spareVertices = new Vertex[vertices.Length];
        if (spareIndices.Length < indexCount) spareIndices = new ushort[indices.Length];
        if (spareBatches.Length < goes) spareBatches = new Batch[batches.Length];
        int vertex = 0, index = 0;
        for (int go = 0; go < goes; go++)
        {
            int goVertex = vertex, goIndex = index;
            for (int at = heads[go]; at >= 0; at = stretches[at].Next)
            {
                Batch batch = batches[at];
                vertices.AsSpan(batch.FirstVertex, stretches[at].Vertices).CopyTo(spareVertices.AsSpan(vertex));
                for (int i = 0; i < batch.IndexCount; i++)
                    spareIndices[index + i] = (ushort)(indices[batch.FirstIndex + i] + vertex - goVertex);
                vertex += stretches[at].Vertices;
                index += batch.IndexCount;
            }
            spareBatches[go] =
                batches[heads[go]] with { FirstVertex = goVertex, FirstIndex = goIndex, IndexCount = index - goIndex };
        }
        (vertices, spareVertices) = (spareVertices, vertices);
        (indices, spareIndices) = (spareIndices, indices);
        (batches, spareBatches) = (spareBatches, batches);
        Array.Clear(spareBatches, 0, batchCount);
        batchCount = goes;
    }
}
