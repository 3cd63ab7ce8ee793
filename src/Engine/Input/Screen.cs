using Brix;

namespace Engine;

/// <summary>The window's inside, in pixels from the lower left corner. The backend writes it; tests may too.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1080;
    public static int Height { get; private set; } = 1920;

    /// <summary>The part that no notch or rounded corner hides.</summary>
    public static Rect SafeArea { get; private set; } = new(0, 0, 1080, 1920);
    public static float Dpi { get; set; } = 96;
    public static bool Focused { get; set; } = true;
    public static bool Minimised { get; set; }

    /// <summary>Other windows hide all of it. Not every desktop tells.</summary>
    public static bool Covered { get; set; }

    /// <summary>Nobody can see the game now.</summary>
    public static bool Unseen => Minimised || Covered;

    /// <summary>Keeps the device from dimming or locking the screen for some minutes after the last touch.</summary>
    public static bool NeverSleep { get; set; }

    /// <summary>Turns the window for <see cref="Turn"/>; the backend sets it.</summary>
    internal static Action<bool>? Turner { get; set; }

    /// <summary>Makes the window higher than wide, or wider than high, as a device is turned.</summary>
    public static void Turn(bool upright) => Turner?.Invoke(upright);

    public static void Resize(int width, int height, Rect? safeArea = null)
    {
        // What was held lies elsewhere now.
        if ((width, height) != (Width, Height)) Input.ReleaseAll();
        Width = Math.Max(1, width);
        Height = Math.Max(1, height);
        SafeArea = safeArea ?? new(0, 0, Width, Height);
    }

    public static void Reset()
    {
        Resize(1080, 1920);
        Dpi = 96;
        Focused = true;
        Minimised = false;
        Covered = false;
        NeverSleep = false;
        Turner = null;
    }
}
