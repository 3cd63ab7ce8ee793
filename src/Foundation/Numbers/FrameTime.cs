namespace Brix;

/// <summary>The seconds since the last frame, for code that knows no window. The update pump sets it.</summary>
public static class FrameTime
{
    public static float Delta { get; set; }
}
