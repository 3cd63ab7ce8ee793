using System.Numerics;
using Brix;

namespace Engine;

public enum WindowPlace { Column, Scene }

/// <summary>
/// Keeps its element where a window of any shape has its column, or what that leaves to the scene.
/// Stands directly in the canvas.
/// </summary>
public sealed class WindowPart : Component, ILayout
{
    public WindowPlace Place { get; set; }

    public void Fit(int axis)
    {
        if (axis != 0 || Object.GetUp<WindowScaler>() is not { } scaler) return;
        Vector2 window = new(Screen.Width, Screen.Height);
        Rect area = Place == WindowPlace.Column ? scaler.Fit.Column(window) : scaler.Fit.Scene(window);
        RectTransform rect = Object.Rect!;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.Zero;
        rect.OffsetMin = area.Position;
        rect.OffsetMax = area.Position + area.Size;
    }
}
