/*
 * Owns the OpenGL state: one vertex array with its two buffers, the textures, the framebuffers and
 * the frame. BeginFrame makes or reuses the frame's texture, SetTarget directs drawing to it or to
 * a target, and EndFrame stretches it over the window. The frame keeps its lowest row first while
 * targets keep their uppermost row first, so SetTarget records flipped and height, by which
 * scissor, viewport and projection are turned. Textures are known by their OpenGL names, cast to
 * int.
 */
using Brix;
using Silk.NET.OpenGL;

namespace Engine.Backend;

/// <summary>Draws through OpenGL 3.3. Belongs to the thread that made it.</summary>
public sealed unsafe partial class OpenGl : IGraphics
{
    /// <summary>How drivers call themselves that draw without a graphics card.</summary>
    private static readonly string[] softwareRenderers =
        ["llvmpipe", "softpipe", "SwiftShader", "Software Renderer", "Basic Render", "GDI Generic"];

    private readonly GL gl;
    private readonly uint vertexArray, vertexBuffer, indexBuffer;
    /// <summary>
    /// Framebuffers by the id of their texture; only textures created as targets have one.
    /// </summary>
    private readonly Dictionary<int, uint> targets = [];
    /// <summary>
    /// Doubles as the list of living textures, the frame's own included: DeleteTexture and Dispose
    /// go by it.
    /// </summary>
    private readonly Dictionary<int, TextureFormat> formats = [];
    /// <summary>
    /// Both are 0 until the first BeginFrame. This framebuffer isn't in targets, so it is deleted
    /// separately.
    /// </summary>
    private uint frame, frameColor;
    /// <summary>
    /// Here height belongs to the current target, which may differ from frameHeight.
    /// </summary>
    private int frameWidth, frameHeight, height;
    private bool flipped;

    /// <summary>Size of the window's own buffer in pixels; the frame is stretched over it.</summary>
    public (int Width, int Height) WindowSize { get; set; }

    public int MaxTextureSize { get; }
    public bool InSoftware { get; }

    /// <summary>Goes to the graphics card since the frame began.</summary>
    public int DrawCalls { get; private set; }

    public OpenGl(GL gl)
    {
        this.gl = gl;
        MaxTextureSize = gl.GetInteger(GetPName.MaxTextureSize);
        InSoftware = softwareRenderers.Any(gl.GetStringS(StringName.Renderer).Contains);
        // The vertex array stays bound from here on. It remembers the index buffer and the
        // attribute pointers, and the pointers take the array buffer bound when they are set, so
        // the order matters.
        gl.BindVertexArray(vertexArray = gl.GenVertexArray());
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer = gl.GenBuffer());
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer = gl.GenBuffer());
        for (uint i = 0; i < 5; i++) gl.EnableVertexAttribArray(i);
        uint size = (uint)sizeof(Vertex);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)12);
        // Three groups of four bytes at 20, 24 and 28, after three floats of position and two more
        // floats. They reach the shader as 0 to 1. A change to Vertex has to be matched here.
        for (uint i = 0; i < 3; i++)
            gl.VertexAttribPointer(2 + i, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)(20 + 4 * i));
        // Rows are packed without gaps. At the default of 4, a one-byte format 5 pixels wide would
        // be read as if its rows took 8 bytes.
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
    }

    public string Description => $"{gl.GetStringS(StringName.Version)}, {gl.GetStringS(StringName.Renderer)}";

    public int CreateTexture(
        int width, int textureHeight, TextureFormat format, ReadOnlySpan<byte> pixels, bool target, int copies = 0)
    {
        uint texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        // PERF: said before there are pixels, or the driver makes room for one picture and later moves it all.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(copies > 0 ? GLEnum.LinearMipmapNearest : GLEnum.Linear));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        // Without this limit OpenGL expects copies down to a single pixel, and the filter that
        // uses them would find the texture incomplete.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, copies);
        // Keeps everything above half size as sharp as it is.
        if (copies > 0) gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, -.5f);
        // Only the picture itself gets pixels here, and empty pixels give a null pointer, which
        // reserves room without filling it. The copies wait for UpdateTexture. For 100 by 30 with
        // two copies, the sizes are 100 by 30, 50 by 15 and 25 by 7.
        fixed (byte* p = pixels)
            for (int copy = 0; copy <= copies; copy++)
                gl.TexImage2D(
                    TextureTarget.Texture2D,
                    copy,
                    format == TextureFormat.Rgba ? InternalFormat.Rgba8 : InternalFormat.R8,
                    (uint)Math.Max(1, width >> copy),
                    (uint)Math.Max(1, textureHeight >> copy),
                    0,
                    Layout(format),
                    PixelType.UnsignedByte,
                    copy == 0 ? p : null);
        formats.Add((int)texture, format);
        if (target) targets.Add((int)texture, Framebuffer(texture));
        return (int)texture;
    }

    public void UpdateTexture(int id, int copy, int x, int y, int width, int partHeight, ReadOnlySpan<byte> pixels)
    {
        gl.BindTexture(TextureTarget.Texture2D, (uint)id);
        // The layout must match how the texture was made, so its format is looked up; an id that
        // isn't alive throws here.
        fixed (byte* p = pixels) gl.TexSubImage2D(
            TextureTarget.Texture2D, copy, x, y, (uint)width, (uint)partHeight,
            Layout(formats[id]), PixelType.UnsignedByte, p);
    }

    /// <summary>
    /// An id that is unknown or already deleted does nothing, because both removals then fail.
    /// </summary>
    public void DeleteTexture(int id)
    {
        if (targets.Remove(id, out uint target)) gl.DeleteFramebuffer(target);
        if (formats.Remove(id)) gl.DeleteTexture((uint)id);
    }

    public void BeginFrame(int width, int newHeight)
    {
        // The frame's texture is kept as long as the size stays the same; at a new size the old
        // pair goes first, except the first time, when there is none.
        if ((width, newHeight) != (frameWidth, frameHeight))
        {
            if (frame != 0)
            {
                gl.DeleteFramebuffer(frame);
                DeleteTexture((int)frameColor);
            }
            frameColor = (uint)CreateTexture(width, newHeight, TextureFormat.Rgba, default, target: false);
            frame = Framebuffer(frameColor);
            frameWidth = width;
            frameHeight = newHeight;
        }
        DrawCalls = 0;
        // Comes before Clear, which acts on the bound framebuffer and turns its area by flipped
        // and height.
        SetTarget(null);
        Clear(Color.Black, new(0, 0, width, newHeight));
    }

    public void EndFrame()
    {
        HoldFence();
        // A blit is cut by the scissor as well, and the last batch's clip would leave parts of the
        // window untouched.
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.BlitFramebuffer(0, 0, frameWidth, frameHeight, 0, 0, WindowSize.Width,
            WindowSize.Height, (uint)ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        HoldFence();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
    }

    /// <summary>Waits until all that was asked for is drawn; only measuring needs it.</summary>
    public void Finish() => gl.Finish();

    public void SetTarget(RenderTarget? target)
    {
        // Targets are drawn upside down, so that their first row is the upper one, as in every other texture.
        (flipped, height) = target == null ? (false, frameHeight) : (true, target.Height);
        HoldFence();
        // A texture that wasn't created as a target has no entry and throws.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target == null ? frame : targets[target.Id]);
    }

    public void Clear(Color color, PixelArea area)
    {
        gl.Enable(EnableCap.ScissorTest);
        Scissor(area);
        // Premultiplied like all that is drawn: white with alpha 0.5 clears to 0.5 in all four
        // channels.
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    public void CopyFrame(RenderTarget to)
    {
        HoldFence();
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, targets[to.Id]);
        // Top and bottom are swapped on the destination side, so the copy has its upper row first
        // like any other target.
        gl.BlitFramebuffer(0, 0, frameWidth, frameHeight, 0, to.Height, to.Width,
            0, (uint)ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        // Drawing goes on in the frame, whatever the target was before; a caller that drew
        // elsewhere must set its target again.
        SetTarget(null);
    }

    public Picture Read(RenderTarget? target)
    {
        (int width, int rows) = target == null ? (frameWidth, frameHeight) : (target.Width, target.Height);
        var pixels = new byte[width * rows * 4];
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, target == null ? frame : targets[target.Id]);
        fixed (byte* p = pixels) gl.ReadPixels(
            0, 0, (uint)width, (uint)rows, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        // OpenGL hands over the first stored row first: in the frame that is the lowest, in a
        // target already the uppermost. Either way the picture starts at the top.
        if (target == null) TurnOver(pixels, width * 4);
        return new(width, rows, pixels);
    }

    public void Dispose()
    {
        foreach (Program program in programs.Values) gl.DeleteProgram(program.Name);
        // DeleteTexture removes from formats, hence the copy of the keys. The frame's colour
        // texture goes here too.
        foreach (int id in formats.Keys.ToArray()) DeleteTexture(id);
        if (frame != 0) gl.DeleteFramebuffer(frame);
        gl.DeleteBuffer(vertexBuffer);
        gl.DeleteBuffer(indexBuffer);
        gl.DeleteVertexArray(vertexArray);
    }

    /// <summary>Drawing goes on where it went, for a target may be made in the middle of a frame.</summary>
    private uint Framebuffer(uint texture)
    {
        // The binding is read before it is changed, since SetTarget's flipped and height describe
        // that target and must go on matching it.
        uint framebuffer = gl.GenFramebuffer(), current = (uint)gl.GetInteger(GetPName.DrawFramebufferBinding);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, current);
        return framebuffer;
    }

    private void Scissor(PixelArea area) =>
        gl.Scissor(area.X, flipped ? height - area.Y - area.Height : area.Y, (uint)area.Width, (uint)area.Height);

    private static PixelFormat Layout(TextureFormat format) =>
        format == TextureFormat.Rgba ? PixelFormat.Rgba : PixelFormat.Red;

    /// <summary>
    /// Swaps rows from both ends inwards. With five rows of 4 bytes, 0 and 16 change places, then 4
    /// and 12, and the middle one at 8 stays.
    /// </summary>
    private static void TurnOver(byte[] pixels, int row)
    {
        var spare = new byte[row];
        for (int low = 0, high = pixels.Length - row; low < high; low += row, high -= row)
        {
            Span<byte> a = pixels.AsSpan(low, row), b = pixels.AsSpan(high, row);
            a.CopyTo(spare);
            b.CopyTo(a);
            spare.CopyTo(b);
        }
    }
}
