namespace Engine.Backend;

/// <summary>
/// Draws the current scene without a display and takes pictures of it. The hidden window is made once and shared;
/// open a snapshot before loading pictures, build the scene, let time pass, take the picture.
/// </summary>
public sealed class Snapshot : IDisposable
{
    private static Window? window;

    private Snapshot() { }

    public OpenGl Device => window!.Graphics;

    public static Snapshot Open(int width, int height)
    {
        if (window == null) window = new("snapshot", 64, 64, offscreen: true);
        else window.TakeAgain();
        // The picture has its own size, whatever becomes of the hidden window.
        Screen.Turner = null;
        Screen.Resize(width, height);
        return new();
    }

    /// <summary>Lets the game run for a while at 60 frames a second; only the last frame needs to be drawn.</summary>
    public void Advance(float seconds)
    {
        int frames = Math.Max(1, (int)MathF.Round(seconds * 60));
        SceneLoop loop = SceneLoop.Current;
        // The player is there all the time, and sees what follows from that.
        loop.PictureInterval = float.MaxValue;
        for (int i = 1; i < frames; i++) loop.Advance(1 / 60f);
        loop.PictureInterval = 0;
        loop.Advance(1 / 60f);
    }

    /// <summary>Gives the hidden window up, so that one can be opened on a display.</summary>
    internal static void Close()
    {
        if (window == null) return;
        window.TakeAgain();
        window.Dispose();
        window = null;
    }

    public Picture Take() => Graphics.Device.Read(null);

    public void Dispose() => window!.LetGo();
}
