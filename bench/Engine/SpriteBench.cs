/*
 * Draws the same field of sprites by three routes, so that the cost of each layer above OpenGL
 * shows as a ratio to the bare loop. The routes share one snapshot, one texture, the placement by
 * index and a frame counter that turns the sprites a radian further with each call. Open prepares
 * all of them and draws each once, printing how many pixels it covers as a check that they show
 * alike pictures. The bare route lives in a helper of its own, which is prepared once and then
 * takes Begin, an Add for each sprite and End.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using BenchmarkDotNet.Attributes;
using Brix;
using Engine;
using Engine.Backend;
using Silk.NET.OpenGL;
using static SDL.SDL3;
using Texture = Engine.Texture;

namespace Bench.Engine;

/// <summary>
/// Two thousand small turned sprites: a bare OpenGL loop, the same through a draw list, and as objects of a scene.
/// </summary>
[InProcess, WarmupCount(3), IterationCount(12), MinColumn, MemoryDiagnoser]
public unsafe class SpriteBench
{
    private const int Count = 2000, Width = 540, Height = 960;

    private readonly BareSprites bare = new();
    private readonly DrawList list = new();
    private Snapshot shot = null!;
    private Texture texture = null!;
    private SpriteRenderer[] renderers = null!;
    private int frame;

    [GlobalSetup]
    public void Open()
    {
        shot = Snapshot.Open(Width, Height);
        texture = new(8, 8, TextureFormat.Rgba, [.. Enumerable.Repeat((byte)200, 8 * 8 * 4)]);
        // The function addresses come from SDL and need a current OpenGL context, so the snapshot
        // is opened first.
        bare.Prepare(GL.GetApi(name => SDL_GL_GetProcAddress(name)), texture.Id);
        new SceneObject("camera").Add<Camera>(c =>
        {
            // Half the height, with the camera in the middle, so that one unit is one pixel as in
            // the other two ways.
            c.Size = Height / 2;
            c.Clear = ClearMode.Nothing;
            c.Transform.Position = new(Width / 2, Height / 2, -1);
        });
        var sprite = new Sprite(texture);
        renderers = [.. Enumerable.Range(0, Count).Select(i => new SceneObject("sprite").Add<SpriteRenderer>(r =>
        {
            r.Sprite = sprite;
            // Eight pixels at two to the unit make a sprite 4 units wide, the size that the other
            // two ways draw.
            r.PixelsPerUnit = 2;
            r.Transform.Position = Place(i);
        }))];
        Graphics.BeginFrame();
        // Each way starts from a black picture, so a pixel with a first byte above zero was
        // covered by a sprite. The counts come out close but need not be equal, as the angles move
        // on between the ways.
        foreach (Action way in new[] { BareOpenGl, ThroughADrawList, AsObjectsOfAScene })
        {
            shot.Device.Clear(Color.Black, new(0, 0, Width, Height));
            way();
            Console.WriteLine($"{way.Method.Name} covers {shot.Take().Pixels.Chunk(4).Count(p => p[0] > 0)} pixels");
        }
    }

    [Benchmark(Baseline = true)]
    public void BareOpenGl()
    {
        frame++;
        bare.Begin(Width, Height);
        for (int i = 0; i < Count; i++) bare.Add(Place(i), 4, frame + i, 0xFFFFFFFF);
        bare.End();
        shot.Device.Finish();
    }

    [Benchmark]
    public void ThroughADrawList()
    {
        frame++;
        list.Begin(Matrix4x4.CreateOrthographicOffCenter(0, Width, 0, Height, -1, 1), new(0, 0, Width, Height));
        Material material = Material.Sprite;
        for (int i = 0; i < Count; i++)
        {
            var (sin, cos) = MathF.SinCos(frame + i);
            Vector3 at = Place(i);
            // A turn about the middle of the quad, then a shift to its place, for row vectors: at
            // a quarter turn the point (2, 0) lands at (0, 2) from the centre.
            list.Matrix = new(cos, sin, 0, 0, -sin, cos, 0, 0, 0, 0, 1, 0, at.X, at.Y, 0, 1);
            list.Quad(material, texture, new(-2, -2, 4, 4), null, Color.White);
        }
        list.End();
        shot.Device.Finish();
    }

    /// <summary>Every object turns, so that all placements are worked out anew.</summary>
    [Benchmark]
    public void AsObjectsOfAScene()
    {
        frame++;
        for (int i = 0; i < Count; i++)
            renderers[i].Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, frame + i);
        Camera.Main!.RenderNow();
        shot.Device.Finish();
    }

    [GlobalCleanup]
    public void Close()
    {
        shot.Dispose();
        Statics.Reset();
    }

    /// <summary>
    /// Scatters without chance. The columns repeat after 540 sprites and the rows after 960, so a
    /// pair comes back only after 8,640, and no two of the 2,000 share a place. Sprite 16 stands at
    /// (472, 16).
    /// </summary>
    private static Vector3 Place(int i) => new(i * 97 % Width, i * 61 % Height, 0);
}

/// <summary>The least that OpenGL needs to show sprites.</summary>
internal sealed unsafe class BareSprites
{
    /// <summary>
    /// The order and size of the fields are what the attribute pointers in Prepare rely on: 8 + 8 +
    /// 4 bytes, 20 for a corner.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private record struct Corner(Vector2 At, Vector2 Uv, uint Tint);

    /// <summary>
    /// Room for 4096 sprites between Begin and End; one more would run past the end. Their 16,384
    /// corners also fit the 16-bit indices.
    /// </summary>
    private readonly Corner[] corners = new Corner[4 * 4096];
    private GL gl = null!;
    private uint program, array, buffer, texture;
    private int count, view;
    private Matrix4x4 projection;

    public void Prepare(GL newGl, int newTexture)
    {
        gl = newGl;
        texture = (uint)newTexture;
        program = gl.CreateProgram();
        Attach(ShaderType.VertexShader, """
            layout(location=0) in vec2 at; layout(location=1) in vec2 t; layout(location=2) in vec4 c;
            uniform mat4 view; out vec2 uv; out vec4 tint;
            void main() { uv = t; tint = c; gl_Position = view * vec4(at, 0.0, 1.0); }
            """);
        Attach(ShaderType.FragmentShader, """
            in vec2 uv; in vec4 tint; out vec4 colour; uniform sampler2D image;
            void main() { colour = texture(image, uv) * tint; }
            """);
        gl.LinkProgram(program);
        view = gl.GetUniformLocation(program, "view");
        // What was bound before is noted here and put back at the end, so that the engine's own
        // drawing finds its vertex array and buffer again.
        int bound = gl.GetInteger(GetPName.VertexArrayBinding),
            vertexBuffer = gl.GetInteger(GetPName.ArrayBufferBinding);
        gl.BindVertexArray(array = gl.GenVertexArray());
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer = gl.GenBuffer());
        for (uint i = 0; i < 3; i++) gl.EnableVertexAttribArray(i);
        gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, 20, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, 20, (void*)8);
        // Normalised, so that a colour byte of 255 reaches the shader as 1.
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, 20, (void*)16);
        var index = new ushort[6 * 4096];
        // Two triangles for each sprite, over four corners: sprite 1 gets 4, 5, 6 and 4, 6, 7. The
        // pattern doesn't change, so it is uploaded once.
        for (int i = 0; i < index.Length; i++)
            index[i] = (ushort)(i / 6 * 4 + (i % 6) switch { 0 or 3 => 0, 1 => 1, 2 or 4 => 2, _ => 3 });
        // The vertex array remembers this binding, so it must be made while the array is bound;
        // End then gets the indices with the array.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, index, BufferUsageARB.StaticDraw);
        gl.BindVertexArray((uint)bound);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, (uint)vertexBuffer);
    }

    public void Begin(int width, int height)
    {
        count = 0;
        projection = Matrix4x4.CreateOrthographicOffCenter(0, width, 0, height, -1, 1);
        gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    public void Add(Vector3 at, float size, float angle, uint tint)
    {
        var (sin, cos) = MathF.SinCos(angle);
        // Half the sprite's own axes, already turned: size 4 at angle 0 gives (2, 0) and (0, 2).
        // The corners follow from the lower left anticlockwise, the order that the indices expect.
        Vector2 centre = new(at.X, at.Y), x = new Vector2(cos, sin) * size / 2, y = new Vector2(-sin, cos) * size / 2;
        int i = count++ * 4;
        corners[i] = new(centre - x - y, new(0, 1), tint);
        corners[i + 1] = new(centre + x - y, new(1, 1), tint);
        corners[i + 2] = new(centre + x + y, new(1, 0), tint);
        corners[i + 3] = new(centre - x + y, new(0, 0), tint);
    }

    public void End()
    {
        int bound = gl.GetInteger(GetPName.VertexArrayBinding),
            vertexBuffer = gl.GetInteger(GetPName.ArrayBufferBinding);
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.UseProgram(program);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        // A local copy, since the address of a field can't be taken without pinning the object.
        Matrix4x4 m = projection;
        // Not transposed: OpenGL reads the rows of the matrix as columns, which suits the shader,
        // where the matrix stands before the vector.
        gl.UniformMatrix4(view, 1, false, (float*)&m);
        gl.Enable(EnableCap.Blend);
        // For colours already multiplied by their alpha.
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.BufferData<Corner>(BufferTargetARB.ArrayBuffer, corners.AsSpan(0, count * 4), BufferUsageARB.StreamDraw);
        // With an index buffer bound the last argument is an offset into it, so null means from
        // its start.
        gl.DrawElements(PrimitiveType.Triangles, (uint)count * 6, DrawElementsType.UnsignedShort, null);
        gl.BindVertexArray((uint)bound);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, (uint)vertexBuffer);
    }

    private void Attach(ShaderType stage, string text)
    {
        uint shader = gl.CreateShader(stage);
        // The version has to come before anything else in a shader, so it is put in front here for
        // both stages.
        gl.ShaderSource(shader, "#version 330 core\n" + text);
        gl.CompileShader(shader);
        gl.AttachShader(program, shader);
    }
}
