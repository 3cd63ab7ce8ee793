namespace Brix.UI;

/// <summary>An amount of one of the player's goods.</summary>
public readonly record struct Cost(string Goods, long Amount)
{
    public bool IsHeld => Player.User.Long(Goods) >= Amount;

    /// <summary>The path of the text that names the first of these goods that the player is short of.</summary>
    public static string Shortage(params IEnumerable<Cost> costs) =>
        Price.ShortOf(costs.FirstOrDefault(cost => !cost.IsHeld).Goods);

    /// <summary>From a table's pair of name and amount.</summary>
    public static Cost Of(ListReader pair) => new(pair.String(0, "")!, pair.Long(1));

    /// <summary>Fills a widget, which is hidden when there is nothing to show.</summary>
    public void ShowIn(ItemFixed widget)
    {
        widget.Object.Active = Amount > 0;
        if (Amount > 0) widget.Initialize(Goods, NumberUnit.FromNumeric(Amount));
    }
}
