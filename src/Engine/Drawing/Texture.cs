namespace Engine;

public enum TextureFormat
{
    Rgba,

    /// <summary>One byte per pixel; shaders read it as red.</summary>
    Single,
}

/// <summary>A picture in the graphics device's memory. Colours are multiplied by their alpha.</summary>
public class Texture : IDisposable
{
    private static int lastVersion;

    private readonly Backend.IGraphics device = Graphics.Device;
    private readonly int copies;

    public Texture(
        int width, int height, TextureFormat format = TextureFormat.Rgba,
        ReadOnlySpan<byte> pixels = default, string name = "")
        : this(width, height, format, pixels, name, target: false) { }

    public Texture(Picture picture, string name = "")
        : this(picture.Width, picture.Height, TextureFormat.Rgba, picture.Pixels, name) { }

    private protected Texture(
        int width, int height, TextureFormat format,
        ReadOnlySpan<byte> pixels, string name, bool target, int copies = 0)
    {
        if (width <= 0 || height <= 0 || width > device.MaxTextureSize || height > device.MaxTextureSize)
            throw new ArgumentException(
                $"Texture \"{name}\" can't be {width} x {height}: sides go from 1 to {device.MaxTextureSize}.");
        int bytes = width * height * BytesPerPixel(format);
        if (pixels.Length != 0 && pixels.Length != bytes)
            throw new ArgumentException(
                $"Texture \"{name}\" of {width} x {height} needs {bytes} bytes, not {pixels.Length}.");
        Width = width;
        Height = height;
        Format = format;
        Name = name;
        this.copies = copies;
        Id = device.CreateTexture(width, height, format, pixels, target, copies);
    }

    /// <summary>
    /// A texture that keeps smaller copies of all that is written.
    /// Icons are shown at a third of their size, and would lose thin lines without.
    /// </summary>
    internal static Texture WithSmaller(int width, int height, string name) =>
        new(width, height, TextureFormat.Rgba, default, name, target: false, copies: 2);

    public int Width { get; }
    public int Height { get; }
    public TextureFormat Format { get; }
    public string Name { get; }
    public bool Disposed { get; private set; }

    /// <summary>The device's own number for it.</summary>
    public int Id { get; }

    /// <summary>A number that no other texture has had, new whenever this one is written or drawn into.</summary>
    internal int Version { get; private set; } = ++lastVersion;

    internal void Changed() => Version = ++lastVersion;

    /// <summary>
    /// Writes a part of the picture. Do it before the frame's first draw: a texture in use makes the device wait.
    /// </summary>
    public void Update(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        ObjectDisposedException.ThrowIf(Disposed, this);
        if (x < 0 || y < 0 || x + width > Width || y + height > Height
            || pixels.Length != width * height * BytesPerPixel(Format))
            throw new ArgumentException(
                $"{width} x {height} at {x}, "
                + $"{y} with {pixels.Length} bytes don't fit texture \"{Name}\" of {Width} x {Height}.");
        device.UpdateTexture(Id, 0, x, y, width, height, pixels);
        Changed();
        if (copies > 0) UpdateSmaller(x, y, width, height, pixels);
    }

    public void Dispose()
    {
        if (Disposed) return;
        Disposed = true;
        device.DeleteTexture(Id);
        GC.SuppressFinalize(this);
    }

    public override string ToString() => $"{Name} {Width} x {Height}";

    /// <summary>PERF: drivers that draw without a graphics card take far longer to make them.</summary>
    private void UpdateSmaller(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        int step = 1 << copies;
        if (x % step != 0 || y % step != 0)
            throw new ArgumentException(
                $"Parts of texture \"{Name}\" begin at multiples of {step}, not at {x}, "
                + $"{y}, for smaller copies are kept.");
        for (int level = 1; level <= copies; level++)
        {
            pixels = Picture.Halve(pixels, width, height);
            width /= 2;
            height /= 2;
            if (pixels.Length > 0) device.UpdateTexture(Id, level, x >> level, y >> level, width, height, pixels);
        }
    }

    private static int BytesPerPixel(TextureFormat format) => format == TextureFormat.Rgba ? 4 : 1;
}
