using System.Numerics;

namespace Engine;

/// <summary>A value set by dragging a knob along its rectangle, from left to right.</summary>
public class Slider : Selectable, IDrag, ILayout
{
    private float value;

    public SceneEvent<float> Changed { get; } = new();

    public float Min { get; set; }
    public float Max { get; set; } = 1;

    /// <summary>Only values that are this far apart; 0 allows all.</summary>
    public float Step { get; set; }

    /// <summary>Stretched up to the value.</summary>
    public SceneObject? Fill { get; set; }
    public SceneObject? Knob { get; set; }

    /// <summary>Held between the ends; raises the event only when it changes.</summary>
    public float Value
    {
        get => value;
        set
        {
            value = Fit(value);
            if (value == this.value) return;
            this.value = value;
            Changed.Raise(value);
        }
    }

    public void SetQuietly(float value) => this.value = Fit(value);

    /// <summary>The value's place between the ends, 0 to 1.</summary>
    public float Ratio => Max > Min ? Math.Clamp((value - Min) / (Max - Min), 0, 1) : 0;

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (Usable) Follow(pointer.Position);
    }

    public bool OnDragBegin(PointerEvent pointer) => Usable;
    public void OnDrag(PointerEvent pointer) => Follow(pointer.Position);
    public void OnDragEnd(PointerEvent pointer) { }

    public void Arrange(int axis)
    {
        if (axis == 1) return;
        float ratio = Ratio;
        if (Fill?.Rect is { } fill) fill.AnchorMax = fill.AnchorMax with { X = ratio };
        if (Knob?.Rect is not { } knob) return;
        knob.AnchorMin = knob.AnchorMin with { X = ratio };
        knob.AnchorMax = knob.AnchorMax with { X = ratio };
        // It stays inside at both ends.
        knob.AnchoredPosition = knob.AnchoredPosition with { X = HalfKnob * (1 - 2 * ratio) };
    }

    protected internal override bool OnKey(in InputEvent e)
    {
        if (e is not { Kind: InputKind.KeyDown, Key: Key.Left or Key.Right } || !Usable) return false;
        Value += (e.Key == Key.Right ? 1 : -1) * (Step > 0 ? Step : (Max - Min) / 20);
        return true;
    }

    private float HalfKnob => Knob?.Rect is { } knob ? knob.Rect.Width / 2 : 0;

    private void Follow(Vector2 screen)
    {
        Brix.Rect area = Object.Rect!.Rect;
        float way = area.Width - 2 * HalfKnob;
        if (way <= 0 || HitTest.ToElement(Object, screen) is not { } point) return;
        Value = Min + Math.Clamp((point.X - area.X - HalfKnob) / way, 0, 1) * (Max - Min);
    }

    private float Fit(float value)
    {
        if (float.IsNaN(value)) value = Min;
        if (Step > 0) value = Min + MathF.Round((value - Min) / Step) * Step;
        return Math.Clamp(value, Min, MathF.Max(Min, Max));
    }
}
