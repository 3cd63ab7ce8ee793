using Engine;

namespace Brix.UI;

/// <summary>Tells when the player comes to hold one of some costs, or no longer does.</summary>
/// <remarks>PERF: gold changes with every monster, so nothing is written anew until that makes a difference.</remarks>
public sealed class CostWatch : Component
{
    private readonly PathWatch paths;
    private (Cost Cost, bool Held)[] watched = [];

    public CostWatch() => paths = new(Check);

    public SceneEvent onTurned { get; } = new();

    /// <summary>These take the place of the costs that were followed before.</summary>
    public void Follow(params IEnumerable<Cost> costs)
    {
        watched = [.. costs.Where(cost => cost.Amount > 0).Select(cost => (cost, cost.IsHeld))];
        if (EnabledInHierarchy) OnEnabled();
    }

    protected override void OnEnabled() => paths.Add(watched.Select(entry => "User/" + entry.Cost.Goods));

    protected override void OnDisabled() => paths.Clear();

    private void Check()
    {
        bool turned = false;
        foreach (ref (Cost Cost, bool Held) entry in watched.AsSpan())
        {
            turned |= entry.Held != entry.Cost.IsHeld;
            entry.Held = entry.Cost.IsHeld;
        }
        if (turned) onTurned.Raise();
    }
}
