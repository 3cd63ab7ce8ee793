using Engine;

namespace Brix.Kit;

/// <summary>
/// Shows which control the player is about to use: it is a little lighter under the mouse, and has a cream rim where
/// the keyboard acts.
/// </summary>
public sealed class FocusRim : Graphic, ISelectLook
{
    private const float Outside = 6;
    private bool shown, plated;
    private Image? lit;

    public FocusRim() => Hit = false;

    /// <summary>For a control that has no frame, or only at times: under the mouse it gets a faint one.</summary>
    public bool IsBare { get; set; }

    public void Show(SelectState state)
    {
        shown = state == SelectState.Focused;
        Light(state == SelectState.Hovered);
    }

    /// <summary>One that is painted for a reason of its own stays as it is.</summary>
    private void Light(bool on)
    {
        if (on == (plated || lit is not null)) return;
        lit?.Paint = default;
        Image? frame = on ? Object.GetAllBelow<Image>().FirstOrDefault(i => i.Enabled) : null;
        plated = on && IsBare && (frame?.Sprite?.Border ?? default) == default;
        lit = !plated && frame is { Paint.A: 0 } ? frame : null;
        lit?.Paint = Look.Color.Hover;
    }

    /// <summary>The room that a bare control keeps for a dot on its right lies outside.</summary>
    private Rect Framed
    {
        get
        {
            Margins margins = IsBare && Object.Get<LayoutGroup>() is { } layout ? layout.Margins : default;
            return Area with { Width = Area.Width - Math.Max(0, margins.Right - margins.Left) };
        }
    }

    public override void Draw(DrawList list)
    {
        Rect area = Framed;
        if (plated)
        {
            Color light = Look.Color.Hover;
            list.Sprite(Parts.Frame("tab_on"), area, Color.WithAlpha(light.A), light.WithAlpha(1).Packed);
        }
        if (!shown) return;
        list.Sprite(Parts.Frame("cell_select"),
            new Rect(area.X - Outside, area.Y - Outside, area.Width + 2 * Outside, area.Height + 2 * Outside), Color);
    }
}
