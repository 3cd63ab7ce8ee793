namespace Engine;

/// <summary>A texture that can be drawn into and then used like any other.</summary>
public sealed class RenderTarget : Texture
{
    private static readonly List<RenderTarget> Free = [];

    public RenderTarget(int width, int height, string name = "target")
        : base(width, height, TextureFormat.Rgba, default, name, target: true) { }

    /// <summary>
    /// Borrows a target for a moment; hand it back with <see cref="Return"/>. Its content is undefined.
    /// </summary>
    public static RenderTarget Borrow(int width, int height)
    {
        for (int i = 0; i < Free.Count; i++)
        {
            RenderTarget found = Free[i];
            if (found.Width != width || found.Height != height) continue;
            Free.RemoveAt(i);
            return found;
        }
        return new(width, height, "borrowed target");
    }

    public static void Return(RenderTarget target)
    {
        if (Free.Contains(target))
            throw new InvalidOperationException($"Target \"{target.Name}\" was handed back twice.");
        Free.Add(target);
        // A resized window would otherwise leave one target behind for every size it went through.
        if (Free.Count <= 8) return;
        Free[0].Dispose();
        Free.RemoveAt(0);
    }

    public Picture Read() => Graphics.Device.Read(this);

    internal static void Reset() => Free.Clear();
}
