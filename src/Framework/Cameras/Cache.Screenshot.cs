using Engine;

namespace Brix;

// One texture of the screen's size waits for the next capture, so that captures don't make new ones.
public static partial class Cache
{
    private static RenderTarget? screenshot;

    /// <summary>Hand it back with <see cref="ReleaseScreenshot"/>. Its content is undefined.</summary>
    public static RenderTarget TemporaryScreenshot(int width, int height)
    {
        RenderTarget? kept = screenshot;
        screenshot = null;
        if (kept is { Disposed: false } && (kept.Width, kept.Height) == (width, height)) return kept;
        kept?.Dispose();
        return new(width, height, "screenshot");
    }

    public static void ReleaseScreenshot(ref RenderTarget? texture)
    {
        if (texture is null) return;
        if (screenshot is null && (texture.Width, texture.Height) == (Screen.Width, Screen.Height))
            screenshot = texture;
        else texture.Dispose();
        texture = null;
    }
}
