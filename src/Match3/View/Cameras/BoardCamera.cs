using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>
/// Makes the camera on its object the board's own.
/// Where a <see cref="BoardPicture"/> is shown, that is the board's screen; otherwise the window is.
/// </summary>
public sealed class BoardCamera : Component
{
    public static Camera? Main { get => field.OrNull(); private set; }

    /// <summary>Pixels of the board's screen.</summary>
    public static Vector2 ScreenSize =>
        Main is { Area: var area } ? new(area.Width, area.Height) : new(Screen.Width, Screen.Height);

    /// <summary>A point of the window on the board's screen.</summary>
    public static Vector2 ToScreen(Vector2 window) =>
        BoardPicture.Instance is { } picture ? picture.PartAt(window) * ScreenSize : window;

    /// <summary>A point of the window in cells, also beyond the board.</summary>
    public static Vector2 ToBoard(Vector2 window) =>
        Extentions.ScreenToFieldPosition(Matrix4x4.Identity, new(ToScreen(window), 0));

    public static Vector2Int ToCell(Vector2 window)
    {
        Vector2 point = ToBoard(window);
        return new((int)MathF.Floor(point.X), (int)MathF.Floor(point.Y));
    }

    internal static void Reset() => Main = null;

    protected override void OnCreated() => Main = Object.Get<Camera>()!;

    // Not earlier: the board may be made while its screen is still being switched on.
    protected override void OnStarted() => Main?.Target = BoardPicture.Instance?.FitTarget();
}
