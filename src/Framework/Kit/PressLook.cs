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

    private readonly List<(Graphic Graphic, Color Color)> content = [];
    private SelectState state;
    private float sunk;
    private bool pressed, off;

    public required Image Frame { get; init; }
    public required LayoutGroup Content { get; init; }
    public required Sprite Up { get; set; }
    public required Sprite Down { get; set; }

    /// <summary>
    /// For the button that is the next good step only at times. Its texts take the colour that goes with it.
    /// </summary>
    public bool Golden
    {
        get => Object.IsPrimary();
        set
        {
            if (value == Golden) return;
            string frame = value ? "button_primary" : "button_secondary";
            Up = Parts.Frame(frame);
            Down = Parts.Frame(frame + "_down");
            if (off) Pale(false);
            foreach (Label label in Object.GetAllBelow<Label>(inactive: true))
                label.Color = value ? Look.Color.TextOnGold : Look.Color.TextMain;
            Show(state);
        }
    }

    public void Show(SelectState state)
    {
        this.state = state;
        pressed = state == SelectState.Pressed;
        bool off = state == SelectState.Disabled
            && (Object.ActiveInHierarchy || Object.Get<Selectable>() is { Interactable: false });
        Frame.Sprite = off ? Parts.Frame("button_disabled") : pressed ? Down : Up;
        if (off != this.off) Pale(off);
    }

    protected override void OnCreated() => Sink();

    protected override void OnLateFrame(float delta)
    {
        float goal = pressed ? 1 : 0;
        if (sunk == goal) return;
        float step = Clock.UnscaledDelta * 1000 / (pressed ? Look.Motion.Press : Look.Motion.Release);
        sunk = pressed ? MathF.Min(1, sunk + step) : MathF.Max(0, sunk - step);
        Sink();
    }

    private void Sink() =>
        Content.Margins = Content.Margins with { Top = off ? 0 : Depth * sunk, Bottom = off ? 0 : Edge - Depth * sunk };

    private void Pale(bool off)
    {
        this.off = off;
        Sink();
        if (off)
        {
            foreach (Graphic graphic in Object.GetAllBelow<Graphic>(inactive: true))
            {
                if (graphic == Frame || graphic is FocusRim || graphic.Object.Get<OwnColor>() is not null) continue;
                content.Add((graphic, graphic.Color));
                graphic.Color = graphic is Label ? Look.Color.TextOff : graphic.Color.WithAlpha(graphic.Color.A * .35f);
            }
            return;
        }
        foreach ((Graphic graphic, Color color) in content) graphic.Color = color;
        content.Clear();
    }
}
