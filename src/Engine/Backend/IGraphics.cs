using System.Numerics;
using Brix;

namespace Engine.Backend;

/// <summary>Pixels of a target, counted from the lower left corner.</summary>
public readonly record struct PixelArea(int X, int Y, int Width, int Height)
{
    public PixelArea Intersect(PixelArea other)
    {
        int x = Math.Max(X, other.X), y = Math.Max(Y, other.Y);
        return new(x, y, Math.Max(0, Math.Min(X + Width, other.X + other.Width) - x),
            Math.Max(0, Math.Min(Y + Height, other.Y + other.Height) - y));
    }
}

/// <summary>Triangles drawn in one go.</summary>
public readonly record struct Batch(
    Material Material, Texture Texture, PixelArea Clip, int FirstVertex, int FirstIndex, int IndexCount);

/// <summary>What a graphics device can do. Use it through textures, targets and draw lists.</summary>
public interface IGraphics : IDisposable
{
    int MaxTextureSize { get; }

    /// <summary>Whether the processor does all the drawing, because there is no graphics card.</summary>
    bool InSoftware { get; }

    /// <param name="copies">
    /// Makes room for so many smaller pictures, of half the size, a quarter and so on, which are used below half size.
    /// </param>
    int CreateTexture(
        int width, int height, TextureFormat format, ReadOnlySpan<byte> pixels, bool target, int copies = 0);

    /// <param name="copy">0 is the picture itself.</param>
    void UpdateTexture(int id, int copy, int x, int y, int width, int height, ReadOnlySpan<byte> pixels);
    void DeleteTexture(int id);

    /// <summary>Begins a black frame of this size; it is drawn into a target of the device's own.</summary>
    void BeginFrame(int width, int height);

    /// <summary>Brings the finished frame into the window.</summary>
    void EndFrame();

    /// <summary>What follows is drawn there; none is the frame.</summary>
    void SetTarget(RenderTarget? target);

    /// <summary>Copies the frame as drawn so far, stretched to the target.</summary>
    void CopyFrame(RenderTarget to);

    void Clear(Color color, PixelArea area);

    /// <summary>Draws the batches in order. <paramref name="view"/> leads to clip space, y up.</summary>
    void Draw(in Matrix4x4 view, PixelArea viewport, ReadOnlySpan<Vertex> vertices,
        ReadOnlySpan<ushort> indices, ReadOnlySpan<Batch> batches);

    /// <summary>The pixels of a target or, with none, of the frame.</summary>
    Picture Read(RenderTarget? target);
}
