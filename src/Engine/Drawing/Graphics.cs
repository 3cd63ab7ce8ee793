using System.Numerics;
using Engine.Backend;

namespace Engine;

/// <summary>The graphics device in use, and what everything drawn shares. Without a window it only records.</summary>
public static class Graphics
{
    private static readonly Dictionary<string, Material> Materials = [];
    private static readonly DrawList Copier = new();
    private static IGraphics? device;
    private static Texture? white, missing;
    private static RenderTarget? target;
    private static Material? sprite, whole, text;

    public static IGraphics Device => device ??= new Recording();

    /// <summary>Where drawing goes; none is the screen.</summary>
    public static RenderTarget? Target
    {
        get => target;
        set
        {
            target = value;
            value?.Changed();
            Device.SetTarget(value);
        }
    }

    /// <summary>
    /// The share of the screen's pixels, along each side, that cameras draw the world with; the interface stays sharp.
    /// </summary>
    public static float RenderScale { get; set; } = 1;

    /// <summary>Values that every shader finds unless its material has its own.</summary>
    public static ShaderValues Globals { get; } = new();

    public static Texture White => white ??= new(1, 1, TextureFormat.Rgba, [255, 255, 255, 255], "white");

    /// <summary>Stands in for pictures that are missing or damaged, so that they are noticed.</summary>
    public static Texture Missing => missing ??= MakeMissing();

    /// <summary>Takes a device before anything else is made. Textures of the one before are lost.</summary>
    public static void Use(IGraphics? newDevice)
    {
        Reset();
        device = newDevice;
    }

    /// <summary>
    /// Begins a picture of the screen's size. Letters that are new are sent now, before anything is drawn with them.
    /// </summary>
    public static void BeginFrame()
    {
        GlyphAtlas.Prepare();
        Content.BeginFrame();
        if (Globals.Texture("noise") == null) Globals.Set("noise", DissolveNoise.MakeTexture());
        Device.BeginFrame(Screen.Width, Screen.Height);
        Target = null;
    }

    public static void EndFrame() => Device.EndFrame();

    public static void Reset()
    {
        Content.ForgetPictures();
        device?.Dispose();
        device = null;
        white = missing = null;
        target = null;
        RenderScale = 1;
        sprite = whole = text = null;
        Materials.Clear();
        Globals.Clear();
        RenderTarget.Reset();
        Atmosphere.Reset();
        GlyphAtlas.Reset();
        Font.Reset();
        Shader.Reset();
    }

    /// <summary>Copies a texture over a whole target, through a material if one is given.</summary>
    public static void Copy(Texture from, RenderTarget? to, Material? through = null)
    {
        RenderTarget? before = Target;
        Target = to;
        PixelArea area = to == null ? new(0, 0, Screen.Width, Screen.Height) : new(0, 0, to.Width, to.Height);
        Copier.Begin(Matrix4x4.Identity, area);
        Copier.Quad(through ?? Shared("copy"), from, new(-1, -1, 2, 2), null, Brix.Color.White);
        Copier.End();
        Target = before;
    }

    /// <summary>Copies the screen as drawn so far.</summary>
    public static void CopyScreen(RenderTarget to)
    {
        Device.CopyFrame(to);
        to.Changed();
    }

    internal static void Draw(in Matrix4x4 view, PixelArea viewport,
        ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices, ReadOnlySpan<Batch> batches)
    {
        GlyphAtlas.Prepare();
        Device.Draw(view, viewport, vertices, indices, batches);
    }

    internal static Material Sprite => sprite ??= Shared("sprite");

    /// <summary>For pictures that may flash and shine, but neither dissolve, fade in grains nor turn grey.</summary>
    internal static Material Whole => whole ??= MakeWhole();
    internal static Material Text => text ??= Shared("text");

    internal static Material Shared(string shader)
    {
        if (!Materials.TryGetValue(shader, out Material? material))
            Materials.Add(shader, material = new(Shader.Find(shader)));
        return material;
    }

    private static Material MakeWhole()
    {
        Material material = Sprite.Copy();
        material.Keyword("WHOLE", true);
        return material;
    }

    private static Texture MakeMissing()
    {
        const int side = 32;
        var pixels = new byte[side * side * 4];
        for (int i = 0; i < side * side; i++)
        {
            bool dark = ((i % side / 8) + (i / side / 8)) % 2 == 0;
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = dark
                ? ((byte)40, (byte)0, (byte)40, (byte)255)
                : ((byte)255, (byte)0, (byte)255, (byte)255);
        }
        return new(side, side, TextureFormat.Rgba, pixels, "missing");
    }
}
