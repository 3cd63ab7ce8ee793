using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What every shader gets for a corner: 32 bytes.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector3 Position;

    /// <summary>0 to 1, from the upper left corner of the texture.</summary>
    public Vector2 Uv;

    /// <summary>Multiplies the texture's colour; <see cref="Brix.Color.Packed"/>.</summary>
    public uint Color;

    /// <summary>The colour to flash in; its alpha is how far the picture has gone over to it.</summary>
    public uint Flash;

    /// <summary>See <see cref="VertexEffect"/>.</summary>
    public uint Effect;
}

/// <summary>
/// Four values from 0 to 1 that travel in <see cref="Vertex.Effect"/>, so that single pictures can change
/// without leaving their batch.
/// </summary>
public static class VertexEffect
{
    /// <param name="dissolve">How much has been eaten away by noise.</param>
    /// <param name="grey">How much colour is gone.</param>
    /// <param name="a">
    /// Free for the shader; in text how far the outline reaches. Pictures leave it at 0, but for parts of figures.
    /// </param>
    /// <param name="b">
    /// Free for the shader; in text the softness of the edge, in pictures how far their colours are
    /// added to what lies below.
    /// </param>
    public static uint Pack(float dissolve = 0, float grey = 0, float a = 0, float b = 0) =>
        new Brix.Color(dissolve, grey, a, b).Packed;
}
