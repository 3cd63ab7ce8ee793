using Brix.Server;
using Engine;
using BoardObject = Brix.Match3.Object;

namespace Brix.Match3;

/// <summary>Lets the chips count: a gem when its flight arrives, all else at once.</summary>
public sealed class GoalChips : Component
{
    private readonly Dictionary<int, Tile> flying = [];

    // How many tiles have shared each reward, as the rules will count them.
    private readonly Dictionary<string, long> paid = [];

    public GoalChip[] All => field ??= [.. Object.GetAllBelow<GoalChip>(inactive: true)];

    public void Clear()
    {
        flying.Clear();
        // A gem may land after the rules have paid for it, and then they say one more.
        foreach (string key in Tables.Of("Match3").Dictionary("보상").Keys) paid[key] = GoalChip.PaidBefore(key);
        foreach (GoalChip chip in All) chip.Clear(Begun(chip.Gem.Key));
    }

    public void Expect(BoardObject gem) => flying[gem.InstanceID] = gem.Tile;

    /// <param name="key">Its name among the board's rewards.</param>
    public void Count(string key)
    {
        long before = paid.GetValueOrDefault(key);
        paid[key] = before + 1;
        ListObject part = BlackboardNet.BoardReward(Tables.Of("Match3"), key, before);
        foreach (GoalChip chip in All) chip.Count(part, Begun(chip.Gem.Key));
    }

    protected override void OnEnabled()
    {
        Blackboard.onGoalArrived += OnArrived;
        Clear();
    }

    protected override void OnDisabled() => Blackboard.onGoalArrived -= OnArrived;

    /// <summary>The tenths of the next good that a gem's kind has filled: every gem that lands changes them.</summary>
    private long Begun(string gem)
    {
        long parts = BlackboardNet.BoardParts(Tables.Of("Match3"));
        return GoalChip.RewardOf(gem).Long(1, 0) * paid.GetValueOrDefault(gem) % parts * 10 / parts;
    }

    private void OnArrived(int id)
    {
        // Closing the board ends all flights, too.
        if (flying.Remove(id, out Tile? gem) && Field.Exists) Count(gem.Key);
    }
}
