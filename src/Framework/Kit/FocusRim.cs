using Engine;

namespace Brix.Kit;

/// <summary>A cream rim around the control that the keyboard acts on.</summary>
public sealed class FocusRim : Graphic, ISelectLook
{
    private const float Outside = 6;
    private bool shown;

    public FocusRim() => Hit = false;

    public void Show(SelectState state) => shown = state == SelectState.Focused;

    public override void Draw(DrawList list)
    {
        if (!shown) return;
        Rect area = Area;
        list.Sprite(Parts.Frame("cell_select"),
            new Rect(area.X - Outside, area.Y - Outside, area.Width + 2 * Outside, area.Height + 2 * Outside), Color);
    }
}
