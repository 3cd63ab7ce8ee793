using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>
    /// Puts a <see cref="Price"/> behind what a button of the kit shows. Without goods it costs nothing until it is
    /// set.
    /// </summary>
    /// <param name="explain">Answers a press while the player is short, in place of the usual toast.</param>
    public static SceneObject Priced(
        this SceneObject part, string goods = "", IComparable? amount = null, Action? explain = null)
    {
        part.Get(out ButtonInteractable button);
        Color color = button.Object.GetBelow<Label>()?.Color
            ?? (button.Object.IsPrimary() ? Look.Color.TextOnGold : Look.Color.GoldText);
        button.Object.Holding(
            Icon("gold", 48).Named("PriceIcon").Get(out Image icon),
            Heading("", color).Unbroken().Named("Price").Get(out Label number));
        Price price = button.Object.Add(new Price { button = button, icon = icon, number = number });
        price.Set(goods, amount ?? 0L);
        return part.WhenLocked(() =>
        {
            if (price.Allowed) (explain ?? price.Explain)();
        });
    }
}
