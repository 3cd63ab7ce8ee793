using System.Numerics;

namespace Engine;

/// <summary>Says how many pixels of the window one unit of its canvas takes.</summary>
public abstract class CanvasScaler : Component
{
    public abstract float Scale(Vector2 window);
}

/// <summary>Follows the game's rules for tall, middling and wide windows.</summary>
public sealed class WindowScaler : CanvasScaler
{
    public WindowFit Fit { get; set; } = new();

    public override float Scale(Vector2 window) => Fit.Scale(window);
}

public enum MatchMode { WidthOrHeight, Expand, Shrink }

/// <summary>
/// Fits a reference size into the window: by a weight between width and height, or so that all of it is inside
/// or nothing is left over.
/// </summary>
public sealed class ReferenceScaler : CanvasScaler
{
    public Vector2 ReferenceResolution { get; set; } = new(1080, 1920);
    public MatchMode MatchMode { get; set; }

    /// <summary>0 goes by the width, 1 by the height.</summary>
    public float Match { get; set; }

    public override float Scale(Vector2 window)
    {
        Vector2 ratio = window / ReferenceResolution;
        return MatchMode switch
        {
            MatchMode.WidthOrHeight => MathF.Pow(ratio.X, 1 - Match) * MathF.Pow(ratio.Y, Match),
            MatchMode.Expand => MathF.Min(ratio.X, ratio.Y),
            _ => MathF.Max(ratio.X, ratio.Y),
        };
    }
}
