using Engine;

namespace Brix.Kit;

/// <summary>
/// Shows which control the player is about to use: it is a little lighter under the mouse, and has a cream rim where
/// the keyboard acts.
/// </summary>
public sealed class FocusRim : Graphic, ISelectLook
{
    private const float Outside = 6;
    private bool shown;
    private Image? lit;

    public FocusRim() => Hit = false;

    public void Show(SelectState state)
    {
        shown = state == SelectState.Focused;
        Light(state == SelectState.Hovered);
    }

    /// <summary>One that is painted for a reason of its own stays as it is.</summary>
    private void Light(bool on)
    {
        if (on == lit is not null) return;
        lit?.Paint = default;
        lit = on && Object.GetAllBelow<Image>().FirstOrDefault(i => i.Enabled) is { Paint.A: 0 } frame ? frame : null;
        lit?.Paint = Look.Color.Hover;
    }

    public override void Draw(DrawList list)
    {
        if (!shown) return;
        Rect area = Area;
        list.Sprite(Parts.Frame("cell_select"),
            new Rect(area.X - Outside, area.Y - Outside, area.Width + 2 * Outside, area.Height + 2 * Outside), Color);
    }
}
