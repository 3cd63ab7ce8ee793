using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>
    /// A blueprint with a <see cref="PartnerProperty"/>: the stat, a reset, and a plus that can be held.
    /// </summary>
    /// <param name="up">Hears the stat's place in the partner's list, and the number of presses.</param>
    public static SceneObject PartnerRow(Action<int, int> up, Action<PartnerProperty> reset) =>
        SceneObject.Template(() =>
        {
            SceneObject part = Row(
                Icon("stat_attack", 72).Get(out Image icon),
                Column(0,
                    Heading("").Unbroken().Get(out Label value),
                    Small("").Unbroken().Get(out Label level)).GrowX(),
                Secondary(null, Icon("reset", 44)).Named("Reset").Size(100, Look.Space.Touch).Get(out Button back),
                Secondary(null, Icon("plus", 44, Look.Color.GoldText))
                    .Named("Up").Size(160, Look.Space.Touch).Get(out Button plus));
            PartnerProperty row = part.Add(new PartnerProperty { icon = icon, property = value, level = level });
            row.onEnableGrowth.Bind(on => plus.Interactable = on);
            row.onEnableReset.Bind(on => back.Interactable = on);
            row.onPropertyUp.Bind(up);
            plus.Object.Repeating(row.PropertyUp);
            plus.Object.Excusing(() => row.Obstacle);
            back.Object.Excusing("설명/되돌릴것없음");
            back.Clicked.Bind(() => reset(row));
            return part;
        });
}
