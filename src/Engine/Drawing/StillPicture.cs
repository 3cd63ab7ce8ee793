using System.Numerics;
using System.Runtime.CompilerServices;
using Brix;
using Engine.Backend;

namespace Engine;

/// <summary>
/// Keeps the picture of what mostly stands still, an interface or a field, and draws only those tiles anew in which
/// something looks different. Nobody has to tell: it compares all that is to be drawn with what was.
/// </summary>
internal sealed class StillPicture
{
    /// <summary>Drivers without a graphics card draw in tiles of this size.</summary>
    private const int Tile = 64;

    /// <summary>Steps of a pixel. What moves by less stands still, or a camera would never come to rest.</summary>
    private const float Steps = 4;

    /// <summary>
    /// Pictures in which most must stand still before any is kept: one kept between two steps of a slow move would be
    /// drawn for nothing.
    /// </summary>
    private const int Patience = 4;

    /// <summary>
    /// Down by a 128th of a pixel. Targets are drawn upside down, and an edge in the middle of a pixel would fall to
    /// the other side of it.
    /// </summary>
    private const float Nudge = -1f / 64;

    private readonly DrawList copier = new();
    private readonly List<PixelArea> areas = [];
    private IGraphics? device;
    private RenderTarget? picture;
    private Matrix4x4 toPixels;
    private int columns, rows, frame, quiet;

    /// <summary>What each tile shows, as one number: in the picture, in this frame and in the last.</summary>
    private ulong[] kept = [], now = [], last = [];
    private bool[] taken = [];
    private ushort[] indices = [];
    private Batch[] batches = [];
    private int indexCount, batchCount;

    /// <summary>Takes note of what is to be drawn, in its order.</summary>
    /// <param name="view">As for the device, but without perspective.</param>
    public void Compare(in Matrix4x4 view, PixelArea window,
        ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> triangles, ReadOnlySpan<Batch> goes)
    {
        Fit(window.X + window.Width, window.Y + window.Height);
        toPixels = ToPixels(view, window);
        (now, last) = (last, now);
        Array.Clear(now);
        frame++;
        foreach (ref readonly Batch go in goes)
        {
            ReadOnlySpan<Vertex> corners = vertices[go.FirstVertex..];
            ulong look = Look(go);
            for (int i = go.FirstIndex; i < go.FirstIndex + go.IndexCount; i += 3)
            {
                ref readonly Vertex a = ref corners[triangles[i]], b = ref corners[triangles[i + 1]],
                    c = ref corners[triangles[i + 2]];
                PixelArea seen = Bounds(a, b, c).Intersect(go.Clip);
                if (seen.Width > 0 && seen.Height > 0) Note(seen, Mix(Mix(Mix(look, a), b), c));
            }
        }
    }

    /// <summary>Draws the same, merged or simplified as it may be.</summary>
    public void Draw(in Matrix4x4 view, PixelArea window,
        ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> triangles, ReadOnlySpan<Batch> goes)
    {
        int moving = 0, all = 0;
        for (int i = 0; i < now.Length; i++)
        {
            if (now[i] != 0) all++;
            if (now[i] != last[i]) moving++;
        }
        quiet = moving * 2 > all ? 0 : quiet + 1;
        if (quiet < Patience)
        {
            Graphics.Draw(view, window, vertices, triangles, goes);
            return;
        }
        Renew(view, window, vertices, triangles, goes);
        Collect(static (still, tile) => still.now[tile] != 0 && still.now[tile] != still.kept[tile]);
        DrawAreas(view, window, vertices, triangles, goes);
        copier.Begin(Matrix4x4.CreateOrthographicOffCenterLeftHanded(window.X, window.X + window.Width,
            window.Y, window.Y + window.Height, -1, 1), window);
        Collect(static (still, tile) => still.now[tile] != 0 && still.now[tile] == still.kept[tile]);
        foreach (PixelArea area in areas) Copy(area);
        copier.End();
    }

    /// <summary>
    /// PERF: by a triangle larger than the area, for drivers are quickest where a single one covers a whole tile.
    /// </summary>
    private void Copy(PixelArea area)
    {
        copier.PushClip(new(area.X, area.Y, area.Width, area.Height));
        copier.Allocate(Graphics.Shared("still"), picture, 3, 3,
            out Span<Vertex> corners, out Span<ushort> triangle, out int first);
        for (int i = 0; i < 3; i++)
        {
            Vector2 at = new(area.X + (i == 1 ? 2 * area.Width : 0), area.Y + (i == 2 ? 2 * area.Height : 0));
            corners[i] = new() { Position = new(at, 0), Uv = new(at.X / picture!.Width, 1 - at.Y / picture.Height) };
            triangle[i] = (ushort)(first + i);
        }
        copier.PopClip();
    }

    /// <summary>Gives the memory back until the next frame.</summary>
    public void Forget()
    {
        if (device == Graphics.Device) picture?.Dispose();
        picture = null;
    }

    /// <summary>Takes into the picture what looks as it did a frame ago.</summary>
    private void Renew(in Matrix4x4 view, PixelArea window,
        ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> triangles, ReadOnlySpan<Batch> goes)
    {
        Collect(static (still, tile) =>
            still.now[tile] != 0 && still.now[tile] == still.last[tile] && still.now[tile] != still.kept[tile]);
        if (areas.Count == 0) return;
        RenderTarget? before = Graphics.Target;
        Graphics.Target = picture;
        foreach (PixelArea area in areas) Graphics.Device.Clear(Color.Clear, area);
        Matrix4x4 nudged = view * Matrix4x4.CreateTranslation(0, Nudge / window.Height, 0);
        DrawAreas(nudged, window, vertices, triangles, goes);
        Graphics.Target = before;
        for (int i = 0; i < now.Length; i++)
            if (now[i] != 0 && now[i] == last[i]) kept[i] = now[i];
    }

    private void DrawAreas(in Matrix4x4 view, PixelArea window,
        ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> triangles, ReadOnlySpan<Batch> goes)
    {
        if (areas.Count == 0) return;
        indexCount = batchCount = 0;
        foreach (PixelArea area in areas)
            foreach (ref readonly Batch go in goes) Take(go, area, vertices, triangles);
        Graphics.Draw(view, window, vertices, indices.AsSpan(0, indexCount), batches.AsSpan(0, batchCount));
        Array.Clear(batches, 0, batchCount);
    }

    /// <summary>Takes over those triangles of a go that touch the area.</summary>
    private void Take(in Batch go, PixelArea area, ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> triangles)
    {
        PixelArea clip = go.Clip.Intersect(area);
        if (clip.Width <= 0 || clip.Height <= 0) return;
        ReadOnlySpan<Vertex> corners = vertices[go.FirstVertex..];
        int first = indexCount;
        if (indices.Length < first + go.IndexCount) Array.Resize(ref indices, (first + go.IndexCount) * 2);
        for (int i = go.FirstIndex; i < go.FirstIndex + go.IndexCount; i += 3)
        {
            PixelArea seen = Bounds(corners[triangles[i]], corners[triangles[i + 1]], corners[triangles[i + 2]])
                .Intersect(clip);
            if (seen.Width <= 0 || seen.Height <= 0) continue;
            triangles.Slice(i, 3).CopyTo(indices.AsSpan(indexCount));
            indexCount += 3;
        }
        if (indexCount == first) return;
        if (batchCount == batches.Length) Array.Resize(ref batches, Math.Max(64, batchCount * 2));
        batches[batchCount++] = go with { Clip = clip, FirstIndex = first, IndexCount = indexCount - first };
    }

    private void Fit(int width, int height)
    {
        if (device == Graphics.Device && picture?.Width == width && picture.Height == height) return;
        Forget();
        device = Graphics.Device;
        picture = new(width, height, "what stands still");
        columns = (width + Tile - 1) / Tile;
        rows = (height + Tile - 1) / Tile;
        kept = new ulong[columns * rows];
        now = new ulong[kept.Length];
        last = new ulong[kept.Length];
        taken = new bool[kept.Length];
    }

    /// <summary>Finds the fewest areas, more or less, that hold all such tiles and no others.</summary>
    private void Collect(Func<StillPicture, int, bool> holds)
    {
        areas.Clear();
        Array.Clear(taken);
        for (int y = 0; y < rows; y++)
            for (int x = 0; x < columns; x++)
            {
                if (!Free(x, y)) continue;
                int right = x + 1, top = y + 1;
                while (right < columns && Free(right, y)) right++;
                while (top < rows && IsRowFree(top)) top++;
                for (int row = y; row < top; row++) taken.AsSpan(row * columns + x, right - x).Fill(true);
                areas.Add(new PixelArea(x * Tile, y * Tile, (right - x) * Tile, (top - y) * Tile)
                    .Intersect(new(0, 0, picture!.Width, picture.Height)));

                bool IsRowFree(int row)
                {
                    for (int column = x; column < right; column++)
                        if (!Free(column, row)) return false;
                    return true;
                }
            }

        bool Free(int x, int y) => !taken[y * columns + x] && holds(this, y * columns + x);
    }

    private void Note(PixelArea seen, ulong look)
    {
        int right = (seen.X + seen.Width - 1) / Tile, top = (seen.Y + seen.Height - 1) / Tile;
        for (int y = seen.Y / Tile; y <= top; y++)
            for (int x = seen.X / Tile; x <= right; x++)
            {
                ref ulong tile = ref now[y * columns + x];
                tile = Mix(tile, look) | 1;
            }
    }

    /// <summary>What the picture of a triangle depends on but for its corners.</summary>
    private ulong Look(in Batch go)
    {
        ulong look = Mix((ulong)go.Texture.Version, (ulong)RuntimeHelpers.GetHashCode(go.Material));
        look = Mix(look, (ulong)go.Clip.X << 32 | (uint)go.Clip.Y);
        look = Mix(look, (ulong)go.Clip.Width << 32 | (uint)go.Clip.Height);
        // The values of any other material may change at any time.
        return go.Material == Graphics.Sprite || go.Material == Graphics.Text || go.Material == Material.Plain
            ? look : Mix(look, (ulong)frame);
    }

    private PixelArea Bounds(in Vertex a, in Vertex b, in Vertex c)
    {
        Vector2 one = Place(a), two = Place(b), three = Place(c);
        Vector2 min = Vector2.Min(Vector2.Min(one, two), three), max = Vector2.Max(Vector2.Max(one, two), three);
        int x = (int)MathF.Floor(min.X), y = (int)MathF.Floor(min.Y);
        return new(x, y, (int)MathF.Ceiling(max.X) - x, (int)MathF.Ceiling(max.Y) - y);
    }

    private Vector2 Place(in Vertex corner)
    {
        Vector3 at = Vector3.Transform(corner.Position, toPixels);
        return new(at.X, at.Y);
    }

    private ulong Mix(ulong look, in Vertex corner)
    {
        Vector2 at = Place(corner) * Steps;
        look = Mix(look, (ulong)(long)MathF.Round(at.X) << 32 ^ (uint)(int)MathF.Round(at.Y));
        look = Mix(look, BitConverter.DoubleToUInt64Bits(corner.Uv.X));
        look = Mix(look, BitConverter.DoubleToUInt64Bits(corner.Uv.Y));
        look = Mix(look, corner.Color | (ulong)corner.Flash << 32);
        return Mix(look, corner.Effect);
    }

    private static Matrix4x4 ToPixels(in Matrix4x4 view, PixelArea window) =>
        view * Matrix4x4.CreateTranslation(1, 1, 0)
            * Matrix4x4.CreateScale(window.Width / 2f, window.Height / 2f, 1)
            * Matrix4x4.CreateTranslation(window.X, window.Y, 0);

    private static ulong Mix(ulong look, ulong part)
    {
        look = (look ^ part) * 0x9E3779B97F4A7C15;
        return look ^ look >> 29;
    }
}
