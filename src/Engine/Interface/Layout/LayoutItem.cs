namespace Engine;

/// <summary>
/// Overrides what an element asks of the layout around it. What is left open, the element's other parts answer.
/// </summary>
public sealed class LayoutItem : Component
{
    public float? MinWidth { get; set; }
    public float? MinHeight { get; set; }
    public float? Width { get; set; }
    public float? Height { get; set; }

    /// <summary>Texts that would grow wider break their lines.</summary>
    public float? MaxWidth { get; set; }
    public float? ShareX { get; set; }
    public float? ShareY { get; set; }

    /// <summary>The layout leaves the element where it is.</summary>
    public bool Ignored { get; set; }

    internal float? Smallest(int axis) => axis == 0 ? MinWidth : MinHeight;
    internal float? Preferred(int axis) => axis == 0 ? Width : Height;
    internal float Most(int axis) => axis == 0 && MaxWidth is { } most ? most : float.MaxValue;
    internal float? Share(int axis) => axis == 0 ? ShareX : ShareY;
}
