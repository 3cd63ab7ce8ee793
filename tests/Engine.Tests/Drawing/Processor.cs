using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine.Tests.Drawing;

/// <summary>Takes note of what is drawn where there is no graphics card, and of the textures that are there.</summary>
internal sealed class Processor : IGraphics
{
    private int lastId;

    public int MaxTextureSize => 4096;
    public bool InSoftware => true;
    public int Textures { get; private set; }

    /// <summary>What the last frame drew, in order.</summary>
    public List<Batch> Goes { get; } = [];

    public int CreateTexture(
        int width, int height, TextureFormat format, ReadOnlySpan<byte> pixels, bool target, int copies = 0)
    {
        Textures++;
        return ++lastId;
    }

    public void DeleteTexture(int id) => Textures--;
    public void BeginFrame(int width, int height) => Goes.Clear();

    public void Draw(in Matrix4x4 view, PixelArea viewport, ReadOnlySpan<Vertex> vertices,
        ReadOnlySpan<ushort> indices, ReadOnlySpan<Batch> batches) => Goes.AddRange(batches);

    public void UpdateTexture(int id, int copy, int x, int y, int width, int height, ReadOnlySpan<byte> pixels) { }
    public void EndFrame() { }
    public void SetTarget(RenderTarget? target) { }
    public void CopyFrame(RenderTarget to) { }
    public void Clear(Color color, PixelArea area) { }
    public Picture Read(RenderTarget? target) => new(1, 1, new byte[4]);
    public void Dispose() { }
}
