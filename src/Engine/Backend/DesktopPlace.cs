namespace Engine.Backend;

/// <summary>How a window stands on the desktop, and stood before it was maximised.</summary>
/// <param name="Width">As on a display that enlarges nothing, like the height.</param>
public sealed record DesktopPlace(int X, int Y, int Width, int Height, bool Maximised);
