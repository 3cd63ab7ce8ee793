using System.Numerics;
using Engine;

namespace Brix;

/// <summary>A bar whose width shows a value from 0 to 1. An empty one is not to be seen.</summary>
public class Progress : Component
{
    private RectTransform? rect;
    private Graphic? graphic;
    private float cacheAlpha, length;

    public float start { get; set; }

    /// <summary>The widths at 0 and at 1.</summary>
    public float min { get; set; }
    public float width { get; set; } = 1000;
    public bool autoHide { get; set; } = true;

    /// <summary>Before the object was ever active, it is what the bar will start with.</summary>
    public virtual float Value
    {
        get => rect is null ? start : (rect.SizeDelta.X - min) / length;
        set => Show(value);
    }

    private protected bool Stands => rect is not null;

    public virtual void Initialize() => Value = start;

    protected override void OnCreated()
    {
        rect = Object.Rect!;
        length = width - min;
        if (autoHide) graphic = Object.Get<Graphic>();
        cacheAlpha = graphic?.Color.A ?? 0;
        Value = start;
    }

    private protected void Show(float value)
    {
        if (rect is null)
        {
            start = value;
            return;
        }
        float shown = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
        rect.SizeDelta = new Vector2(min + shown * length, rect.SizeDelta.Y);
        if (graphic is not null) graphic.Color = graphic.Color.WithAlpha(value > 0 ? cacheAlpha : 0);
    }
}
