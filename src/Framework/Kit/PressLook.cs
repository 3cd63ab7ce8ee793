using Engine;

namespace Brix.Kit;

/// <summary>
/// Shows a button's state as the look wants it: pressed it sinks onto its thick lower edge, its content with it;
/// switched off it is flat and its text pale.
/// </summary>
public sealed class PressLook : Component, ISelectLook
{
    /// <summary>How far a pressed button's content sinks, and how thick the edge below it is.</summary>
    private const float Depth = 7, Edge = 10;

    private readonly List<(Graphic Graphic, Color Color)> _content = [];
    private float _sunk;
    private bool _pressed, _off;

    public Image Frame { get; set; } = null!;
    public LayoutGroup Content { get; set; } = null!;
    public Sprite Up { get; set; } = null!;
    public Sprite Down { get; set; } = null!;

    public void Show(SelectState state)
    {
        _pressed = state == SelectState.Pressed;
        bool off = state == SelectState.Disabled && (Object.ActiveInHierarchy || Object.Get<Selectable>() is { Interactable: false });
        Frame.Sprite = off ? Parts.Frame("button_disabled") : _pressed ? Down : Up;
        if (off != _off) Pale(off);
    }

    protected override void OnCreated() => Sink();

    protected override void OnLateFrame(float delta)
    {
        float goal = _pressed ? 1 : 0;
        if (_sunk == goal) return;
        float step = Clock.UnscaledDelta * 1000 / (_pressed ? Look.Motion.Press : Look.Motion.Release);
        _sunk = _pressed ? MathF.Min(1, _sunk + step) : MathF.Max(0, _sunk - step);
        Sink();
    }

    private void Sink() => Content.Margins = Content.Margins with { Top = _off ? 0 : Depth * _sunk, Bottom = _off ? 0 : Edge - Depth * _sunk };

    private void Pale(bool off)
    {
        _off = off;
        Sink();
        if (off)
        {
            foreach (Graphic graphic in Object.GetAllBelow<Graphic>(inactive: true))
            {
                if (graphic == Frame || graphic is FocusRim) continue;
                _content.Add((graphic, graphic.Color));
                graphic.Color = graphic is Label ? Look.Color.TextOff : graphic.Color.WithAlpha(graphic.Color.A * .35f);
            }
            return;
        }
        foreach ((Graphic graphic, Color color) in _content) graphic.Color = color;
        _content.Clear();
    }
}
