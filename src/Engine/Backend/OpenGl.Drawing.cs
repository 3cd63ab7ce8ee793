/*
 * Turns batches into OpenGL draw calls on whatever target SetTarget bound last. Draw uploads the
 * vertices and indices once, then gives each batch its program, values, texture, blending and
 * scissor before drawing its range of indices. It reads the flipped and height fields that
 * SetTarget leaves, and relies on the vertex array and buffers bound since the constructor.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine.Backend;

public sealed unsafe partial class OpenGl
{
    public void Draw(in Matrix4x4 view, PixelArea viewport, ReadOnlySpan<Vertex> vertices,
        ReadOnlySpan<ushort> indices, ReadOnlySpan<Batch> batches)
    {
        Matrix4x4 projection = flipped ? view * Matrix4x4.CreateScale(1, -1, 1) : view;
        // OpenGL counts from the first row stored, which in a flipped target is the upper one: at
        // height 100, an area with Y 10 and Height 20 begins at 70.
        gl.Viewport(
            viewport.X, flipped ? height - viewport.Y - viewport.Height : viewport.Y,
            (uint)viewport.Width, (uint)viewport.Height);
        gl.Enable(EnableCap.ScissorTest);
        // PERF: new storage each time, so that the driver need not wait for the last draw to end.
        gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.StreamDraw);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StreamDraw);
        foreach (ref readonly Batch batch in batches)
        {
            if (batch.Clip.Width == 0 || batch.Clip.Height == 0) continue;
            Program program = Find(batch.Material);
            gl.UseProgram(program.Name);
            gl.UniformMatrix4(program.View, 1, false, (float*)&projection);
            SetValues(program, batch.Material);
            Bind(batch.Texture);
            SetBlend(batch.Material.Blend);
            Scissor(batch.Clip);
            // The offset is in bytes, two for each index. Indices count from the batch's
            // FirstVertex, so 16 bits suffice even when the whole upload has more than 65,536
            // vertices.
            gl.DrawElementsBaseVertex(PrimitiveType.Triangles, (uint)batch.IndexCount,
                DrawElementsType.UnsignedShort, (void*)(batch.FirstIndex * sizeof(ushort)), batch.FirstVertex);
            DrawCalls++;
        }
    }

    private void Bind(Texture texture) =>
        gl.BindTexture(TextureTarget.Texture2D, (uint)(texture.Disposed ? Graphics.Missing : texture).Id);

    /// <summary>
    /// Colours come multiplied by their alpha, hence the source factor One. With Multiply, a source
    /// of all zeros leaves the target as it was.
    /// </summary>
    private void SetBlend(Blend blend)
    {
        if (blend == Blend.None)
        {
            gl.Disable(EnableCap.Blend);
            return;
        }
        gl.Enable(EnableCap.Blend);
        (BlendingFactor source, BlendingFactor target) = blend switch
        {
            Blend.Add => (BlendingFactor.One, BlendingFactor.One),
            Blend.Multiply => (BlendingFactor.DstColor, BlendingFactor.OneMinusSrcAlpha),
            _ => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
        };
        // Light that is added must not make a see-through target opaque.
        gl.BlendFuncSeparate(source, target, blend == Blend.Add ? BlendingFactor.Zero : BlendingFactor.One,
            blend == Blend.Add ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha);
    }
}
