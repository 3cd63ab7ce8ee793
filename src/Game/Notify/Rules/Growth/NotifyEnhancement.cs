using Brix.Server;

namespace Brix;

/// <summary>Lights while the gold pays for the next level of a stat that is open.</summary>
public sealed class NotifyEnhancement : WatchingNotify
{
    private readonly OrderedDictionary<string, ListReader> levelupTables = [];

    protected override IEnumerable<string> Watched => ["User/골드", "User/강화레벨", .. PathsOfConditions(RowsOf(Stats))];

    private static DictionaryReader Stats => Player.Table.Dictionary("능력치 강화", false);

    public override void Initialize()
    {
        DictionaryReader costs = Player.Table.Dictionary("강화_테이블", false);
        foreach (string stat in costs.Keys) levelupTables[stat] = costs.List(stat);
    }

    protected override void Evaluate() => IsBroadcast = AnyIsPaid();

    // PERF: gold changes with every monster, so this makes no garbage.
    private bool AnyIsPaid()
    {
        long gold = Player.User.Long("골드");
        DictionaryReader levels = Player.User.Dictionary("강화레벨");
        foreach ((string stat, ListReader costs) in levelupTables)
        {
            int level = levels.Int(stat);
            if (level >= costs.Count || gold < costs.Long(level)) continue;
            if (BlackboardNet.Conditions(Stats.Dictionary(stat).List("조건"))) return true;
        }
        return false;
    }
}
