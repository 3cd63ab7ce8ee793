/*
 * Every pixel sums one interpolated value from each layer; Pixels then stretches the sums over the
 * byte range and MakeTexture wraps them in a texture. Nothing random enters, so each run gives the
 * same grain.
 */
namespace Engine;

/// <summary>
/// The grain by which pictures fall apart: three layers of value noise on a square that repeats without a seam.
/// </summary>
internal static class DissolveNoise
{
    /// <summary>
    /// Each layer's cell count must divide this, or the grid no longer fits the pixels evenly.
    /// </summary>
    private const int Side = 64;
    private static readonly (int Cells, float Weight)[] layers = [(8, .6f), (16, .28f), (32, .12f)];

    public static Texture MakeTexture() => new(Side, Side, TextureFormat.Single, Pixels(), "noise");

    /// <summary>One byte a pixel, stretched from 0 to 255.</summary>
    public static byte[] Pixels()
    {
        var values = new float[Side * Side];
        for (int i = 0; i < values.Length; i++)
            for (int layer = 0; layer < layers.Length; layer++)
                values[i] += layers[layer].Weight * Value(i % Side, i / Side, layers[layer].Cells, (uint)layer);
        float min = values.Min(), max = values.Max();
        return [.. values.Select(v => (byte)((v - min) / (max - min) * 255 + .5f))];
    }

    private static float Value(int x, int y, int cells, uint layer)
    {
        // With 8 cells, x = 63 gives u = 7.875: between corners 7 and 8.
        float u = (float)x * cells / Side, v = (float)y * cells / Side;
        int left = (int)u, top = (int)v;
        float s = Smooth(u - left);
        float t = Smooth(v - top);
        float upper = float.Lerp(Corner(left, top, cells, layer), Corner(left + 1, top, cells, layer), s);
        float lower = float.Lerp(Corner(left, top + 1, cells, layer), Corner(left + 1, top + 1, cells, layer), s);
        return float.Lerp(upper, lower, t);
    }

    /// <summary>
    /// The remainder makes corner 8 of 8 corner 0 again, which closes the seam. The hash yields 0
    /// to 1.
    /// </summary>
    private static float Corner(int x, int y, int cells, uint layer)
    {
        uint n = unchecked((uint)(x % cells) * 374761393 + (uint)(y % cells) * 668265263 + layer * 974634777);
        n = unchecked((n ^ n >> 13) * 1274126177);
        return ((n ^ n >> 16) & 65535) / 65535f;
    }

    /// <summary>
    /// Flat at both ends, so cells meet without a crease.
    /// </summary>
    private static float Smooth(float t) => t * t * (3 - 2 * t);
}
