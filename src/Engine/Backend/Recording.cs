using System.Numerics;
using Brix;

namespace Engine.Backend;

/// <summary>One go of the recording device: the batch, and its corners as they would have been drawn.</summary>
public sealed record RecordedBatch(
    Material Material, Texture Texture, PixelArea Clip, RenderTarget? Target,
    Matrix4x4 View, Vertex[] Vertices, ushort[] Indices);

/// <summary>
/// A device that draws nothing and remembers the last frame, for tests and machines without graphics.
/// </summary>
public sealed class Recording : IGraphics
{
    private readonly Dictionary<int, (int Width, int Height)> textures = [];
    private List<RecordedBatch> open = [], finished = [];
    private RenderTarget? target;
    private int lastId, width = 1, height = 1;

    public int MaxTextureSize => 4096;
    public bool InSoftware => false;

    /// <summary>Whether corners are copied; without it frames are only counted and cost nothing.</summary>
    public bool Recorded { get; set; } = true;

    /// <summary>What the last finished frame drew, in order.</summary>
    public IReadOnlyList<RecordedBatch> Batches => finished;
    public int Frames { get; private set; }
    public int Uploads { get; private set; }

    public int CreateTexture(
        int textureWidth, int textureHeight, TextureFormat format, ReadOnlySpan<byte> pixels, bool isTarget, int copies)
    {
        textures.Add(++lastId, (textureWidth, textureHeight));
        return lastId;
    }

    public void UpdateTexture(
        int id, int copy, int x, int y, int partWidth, int partHeight, ReadOnlySpan<byte> pixels) => Uploads++;
    public void DeleteTexture(int id) => textures.Remove(id);

    public void BeginFrame(int frameWidth, int frameHeight)
    {
        width = frameWidth;
        height = frameHeight;
        target = null;
        open.Clear();
    }

    public void EndFrame()
    {
        (finished, open) = (open, finished);
        Frames++;
    }

    public void SetTarget(RenderTarget? newTarget) => target = newTarget;
    public void CopyFrame(RenderTarget to) { }
    public void Clear(Color color, PixelArea area) { }

    public void Draw(in Matrix4x4 view, PixelArea viewport, ReadOnlySpan<Vertex> vertices,
        ReadOnlySpan<ushort> indices, ReadOnlySpan<Batch> batches)
    {
        if (!Recorded) return;
        for (int i = 0; i < batches.Length; i++)
        {
            Batch b = batches[i];
            int end = i + 1 < batches.Length ? batches[i + 1].FirstVertex : vertices.Length;
            open.Add(
                new(b.Material, b.Texture, b.Clip, target, view, vertices[b.FirstVertex..end].ToArray(),
                    indices.Slice(b.FirstIndex, b.IndexCount).ToArray()));
        }
    }

    /// <summary>An empty picture of the right size.</summary>
    public Picture Read(RenderTarget? from)
    {
        (int w, int h) = from == null ? (width, height) : (from.Width, from.Height);
        return new(w, h, new byte[w * h * 4]);
    }

    public void Dispose() => textures.Clear();
}
