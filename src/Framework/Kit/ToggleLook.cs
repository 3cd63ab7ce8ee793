using Engine;

namespace Brix.Kit;

/// <summary>Dresses a toggle by whether it is on: its frame, and the weight and colour of its text.</summary>
public sealed class ToggleLook : Component
{
    private Change change;
    private bool shown;

    public Image? Frame { get; set; }
    public Sprite? On { get; set; }
    public Sprite? Off { get; set; }

    /// <summary>Seen only while the toggle is on; its place is kept.</summary>
    public Graphic? Mark { get; set; }
    public Color TextOn { get; set; } = Color.White;
    public Color TextOff { get; set; } = Color.White;

    protected override void OnCreated()
    {
        Toggle toggle = Object.Get<Toggle>()!;
        toggle.Changed.Bind(Show);
        Show(toggle.IsOn);
    }

    // A toggle that is set quietly tells nobody.
    protected override void OnLateFrame(float delta)
    {
        bool on = Object.Get<Toggle>()!.IsOn;
        if (on != shown) Show(on);
        if (change.Go(Look.Motion.Tab) && Frame != null) Frame.Shade = Color.White.WithAlpha(change.Share);
    }

    protected override void OnEnabled()
    {
        change.Rest();
        if (Frame != null) Frame.Shade = Color.White;
    }

    private void Show(bool on)
    {
        shown = on;
        change.Begin();
        if (Frame != null) Frame.Sprite = on ? On : Off;
        if (Mark != null) Mark.Enabled = on;
        foreach (Label label in Object.GetAllBelow<Label>(inactive: true))
        {
            label.Color = on ? TextOn : TextOff;
            label.Style = label.Style with { Font = Letters.Style(TextKind.Body, heavy: on).Font };
        }
    }
}
