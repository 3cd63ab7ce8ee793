using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    internal static SceneObject SweepPopup()
    {
        Sweep sweep = null!;
        SceneObject part = Popup("",
            Body("", Look.Color.TextSoft).Center().Get(out Label explanation),
            RewardCells(out Item item, CellSize).Padded(new(0, Look.Space.Tight)),
            Stepper(steps => sweep.AddNumber(steps), out Label count, out Button less, out Button more),
            Line(Look.Space.Gap,
                Body("", Look.Color.TextSoft).Saying("String/화면/글/걸리는시간"),
                Heading("").Unbroken().Get(out Label time)).Aligned(.5f, .5f).Hidden().Get(out SceneObject duration),
            Primary(null,
                Heading("", Look.Color.TextOnGold).Get(out Label action),
                Icon("gold", 48).Hidden().Get(out Image cost),
                Heading("", Look.Color.TextOnGold).Unbroken().Get(out Label price))
                    .Named("Confirm").Height(104).Get(out Button confirm))
            .Named("Sweep").Get(out Label title).Popping().Get(out PopupWindow window);
        sweep = part.Add(new Sweep
        {
            title = title,
            explane = explanation,
            item = item,
            time = time,
            buttonText = action,
            buttonIcon = cost,
            buttonNumber = price,
        });
        sweep.onEnablePrev.Bind(on => less.Interactable = on);
        sweep.onEnableNext.Bind(on =>
        {
            more.Interactable = on;
            count.Text = price.Text;
            duration.Active = sweep.NumberSecounds > 0;
        });
        confirm.Clicked.Bind(window.Close);
        confirm.Clicked.Bind(sweep.OnCorfirm);
        return part;
    }
}
