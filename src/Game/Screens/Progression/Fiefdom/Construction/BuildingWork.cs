using Engine;

namespace Brix.UI;

/// <summary>A line that says how often a day a building takes one thing and gives another.</summary>
public sealed class BuildingWork : Component
{
    public required Label Limit { get; init; }
    public required ItemFixed Price { get; init; }
    public required ItemFixed Yield { get; init; }

    /// <summary>Hidden when there is no such work.</summary>
    public void Show((Cost Price, Cost Yield, long Limit) work)
    {
        Object.Active = work.Limit > 0;
        Limit.Text = $"{work.Limit}×";
        work.Price.ShowIn(Price);
        Price.SetText($"{work.Price.Amount:N0}");
        work.Yield.ShowIn(Yield);
    }
}
