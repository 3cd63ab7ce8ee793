using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine;

/// <summary>
/// Collects what one camera or canvas shows, in the order of the calls, and draws it in as few goes as the
/// changes of material, texture and clip allow. Positions are taken through <see cref="Matrix"/> at once, so
/// different objects share a go.
/// </summary>
public sealed partial class DrawList
{
    private const int MaxVertices = 65536;

    private readonly List<Matrix4x4> matrices = [];
    private readonly List<PixelArea> clips = [];
    private Vertex[] vertices = new Vertex[4096];
    private ushort[] indices = new ushort[6144];
    private Batch[] batches = new Batch[64];
    private int vertexCount, indexCount, batchCount;
    private Matrix4x4 matrix = Matrix4x4.Identity, view = Matrix4x4.Identity;
    private PixelArea viewport, clip;
    private uint haze;

    // The open batch.
    private Material? material;
    private Texture? texture;
    private int firstVertex, firstIndex;

    /// <summary>Leads from the coordinates of the calls to those of the camera or canvas.</summary>
    public Matrix4x4 Matrix { get => matrix; set => matrix = value; }

    /// <summary>Multiplies the colour of everything drawn; with it a canvas group fades.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>A colour mixed into everything drawn that doesn't flash; its alpha says how far.</summary>
    public Color Haze
    {
        get;
        set
        {
            field = value;
            haze = value.A > 0 ? value.Packed : 0;
        }
    }

    /// <summary>Leads from the camera's or canvas's coordinates to clip space.</summary>
    public Matrix4x4 View => view;

    /// <summary>Spares the processor what stands still, where it does the drawing.</summary>
    internal StillPicture? Still { get; init; }

    public void Begin(in Matrix4x4 newView, PixelArea newViewport)
    {
        view = newView;
        viewport = newViewport;
        clip = newViewport;
        matrix = Matrix4x4.Identity;
        Tint = Color.White;
        Haze = Color.Clear;
        matrices.Clear();
        clips.Clear();
        Forget();
    }

    /// <summary>Draws all that was collected into the current target.</summary>
    public void End()
    {
        if (matrices.Count + clips.Count > 0)
            throw new InvalidOperationException(
                "A draw list ended with an open matrix or clip: call Pop and PopClip as often as Push and PushClip.");
        Flush();
    }

    /// <summary>Puts a placement in front of the current one until <see cref="Pop"/>.</summary>
    public void Push(in Matrix4x4 local)
    {
        matrices.Add(matrix);
        matrix = local * matrix;
    }

    public void Pop()
    {
        matrix = matrices[^1];
        matrices.RemoveAt(matrices.Count - 1);
    }

    /// <summary>Shows only what lies inside the rectangle, and inside the clips around it.</summary>
    public void PushClip(Rect area)
    {
        clips.Add(clip);
        clip = clip.Intersect(ToPixels(area));
    }

    public void PopClip()
    {
        clip = clips[^1];
        clips.RemoveAt(clips.Count - 1);
    }

    /// <summary>
    /// Room for triangles to be filled in by the caller, indices counted from 0.
    /// Positions are not taken through <see cref="Matrix"/>. The spans end with the next call.
    /// </summary>
    public void Allocate(Material newMaterial, Texture? newTexture, int vertexRoom,
        int indexRoom, out Span<Vertex> vertexSpan, out Span<ushort> indexSpan, out int indexBase)
    {
        if (vertexRoom > MaxVertices)
            throw new ArgumentException(
                $"{vertexRoom} vertices are too many for one go: split them below {MaxVertices}.");
        newTexture ??= newMaterial.Main ?? Graphics.White;
        if (newMaterial != material || newTexture != texture || clip != openClip
            || vertexCount - firstVertex + vertexRoom > MaxVertices)
            Open(newMaterial, newTexture);
        if (vertexCount + vertexRoom > vertices.Length)
            Array.Resize(ref vertices, Math.Max(vertices.Length * 2, vertexCount + vertexRoom));
        if (indexCount + indexRoom > indices.Length)
            Array.Resize(ref indices, Math.Max(indices.Length * 2, indexCount + indexRoom));
        vertexSpan = vertices.AsSpan(vertexCount, vertexRoom);
        indexSpan = indices.AsSpan(indexCount, indexRoom);
        indexBase = vertexCount - firstVertex;
        vertexCount += vertexRoom;
        indexCount += indexRoom;
    }

    private PixelArea openClip;

    private void Open(Material newMaterial, Texture newTexture)
    {
        Close();
        material = newMaterial;
        texture = newTexture;
        openClip = clip;
        firstVertex = vertexCount;
        firstIndex = indexCount;
    }

    private void Close()
    {
        if (indexCount == firstIndex) return;
        Add(new(material!, texture!, openClip, firstVertex, firstIndex, indexCount - firstIndex));
        firstVertex = vertexCount;
        firstIndex = indexCount;
    }

    private void Flush()
    {
        Close();
        if (batchCount == 0)
        {
            Forget();
            return;
        }
        StillPicture? still = Graphics.Device.InSoftware ? Still : null;
        still?.Compare(view, viewport, vertices, indices, batches.AsSpan(0, batchCount));
        if (Merges && batchCount > 2) Merge();
        if (Graphics.Device.InSoftware) Simplify();
        ReadOnlySpan<Vertex> corners = vertices.AsSpan(0, vertexCount);
        ReadOnlySpan<ushort> triangles = indices.AsSpan(0, indexCount);
        ReadOnlySpan<Batch> goes = batches.AsSpan(0, batchCount);
        if (still is null) Graphics.Draw(view, viewport, corners, triangles, goes);
        else still.Draw(view, viewport, corners, triangles, goes);
        Forget();
    }

    /// <summary>
    /// PERF: a picture that may dissolve or fade costs the processor several times as much as one that can't, whether
    /// it does or not. So each is drawn by the cheapest way there is.
    /// </summary>
    private void Simplify()
    {
        (Batch[] collected, int count) = (batches, batchCount);
        (batches, spareBatches, batchCount) = (spareBatches, batches, 0);
        for (int i = 0; i < count; i++)
        {
            if (collected[i].Material == Graphics.Sprite) Split(collected[i]);
            else Add(collected[i]);
        }
        Array.Clear(collected, 0, count);
    }

    private void Split(in Batch batch)
    {
        ReadOnlySpan<Vertex> corners = vertices.AsSpan(batch.FirstVertex);
        int start = batch.FirstIndex, end = start + batch.IndexCount;
        while (start < end)
        {
            Material cheapest = Cheapest(corners, start);
            int next = start + 3;
            while (next < end && Cheapest(corners, next) == cheapest) next += 3;
            Add(batch with { Material = cheapest, FirstIndex = start, IndexCount = next - start });
            start = next;
        }
    }

    /// <summary>For one triangle. What its effects mean stands in the shader of pictures.</summary>
    private Material Cheapest(ReadOnlySpan<Vertex> corners, int triangle)
    {
        uint effect = 0, flash = 0;
        bool fades = false;
        for (int i = triangle; i < triangle + 3; i++)
        {
            ref readonly Vertex corner = ref corners[indices[i]];
            effect |= corner.Effect;
            flash |= corner.Flash;
            fades |= corner.Color >> 24 != 0xff;
        }
        bool part = (effect & 0xff0000) != 0;
        if ((effect & 0xffff) != 0 || part && fades) return Graphics.Sprite;
        return flash >> 24 != 0 || !part && effect >> 24 != 0 ? Graphics.Whole : Material.Plain;
    }

    private void Add(in Batch batch)
    {
        if (batchCount == batches.Length) Array.Resize(ref batches, Math.Max(64, batches.Length * 2));
        batches[batchCount++] = batch;
    }

    private void Forget()
    {
        // Textures that are gone must not be held back by the last frame's batches.
        Array.Clear(batches, 0, batchCount);
        vertexCount = 0;
        indexCount = 0;
        batchCount = 0;
        firstVertex = 0;
        firstIndex = 0;
        material = null;
        texture = null;
    }

    private PixelArea ToPixels(Rect area)
    {
        Matrix4x4 all = matrix * view;
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < 4; i++)
        {
            Vector4 p = Vector4.Transform(
                new Vector4((i & 1) == 0 ? area.X : area.XMax, (i & 2) == 0 ? area.Y : area.YMax, 0, 1), all);
            Vector2 at = new(p.X / p.W, p.Y / p.W);
            min = Vector2.Min(min, at);
            max = Vector2.Max(max, at);
        }
        Vector2 size = new(viewport.Width, viewport.Height),
            from = (min + Vector2.One) / 2 * size, to = (max + Vector2.One) / 2 * size;
        int x = viewport.X + (int)MathF.Round(from.X), y = viewport.Y + (int)MathF.Round(from.Y);
        return new(x, y, Math.Max(0, viewport.X + (int)MathF.Round(to.X) - x),
            Math.Max(0, viewport.Y + (int)MathF.Round(to.Y) - y));
    }
}
