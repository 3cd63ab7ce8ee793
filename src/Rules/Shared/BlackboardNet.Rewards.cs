namespace Brix.Server;

public static partial class BlackboardNet
{
    public const int MaxRanking = 100000;
    public const int EndRanking = 99999;
    public const int LetterLimit = 999;

    /// <summary>Keys of a field row that are no goods.</summary>
    public static readonly string[] IgnoreReward = ["FieldID", "시간", "몬스터", "소환", "설정"];

    private const int LowestGrade = 7;

    [Flags]
    public enum RewardType { Plus = 1, Minus = 2 }

    public enum RankType { Normal, Arena }

    /// <summary>The goods of a field row: gains, costs or both; flag bits always.</summary>
    public static List<(string Name, object Value)> FieldRewards(DictionaryReader row, RewardType kinds)
    {
        var rewards = new List<(string, object)>();
        if (kinds == 0) return rewards;
        foreach ((string key, object? value) in row)
        {
            if (IgnoreReward.Contains(key)) continue;
            if (value is uint || value is long amount && amount != 0
                && kinds.HasFlag(amount > 0 ? RewardType.Plus : RewardType.Minus))
                rewards.Add((key, value));
        }
        return rewards;
    }

    /// <summary>
    /// Rewards of a dungeon for a score, with the highest score its lists know.
    /// A strong party can go beyond it, and gets the highest reward then.
    /// </summary>
    public static ListObject DungeonRewards(ListReader rewards, long score, out int endLevel)
    {
        var goods = new ListObject();
        endLevel = DungeonEndLevel(rewards);
        for (int i = 0; i < rewards.Count; i += 2)
        {
            goods.Add(rewards.String(i, ""));
            if (rewards.List(i + 1) is { IsValid: true } byScore) goods.Add(ByScore(byScore));
            else if (rewards.Value(i + 1, null) is long amount) goods.Add(amount);
        }
        return goods;

        object? ByScore(ListReader byScore) => score >= 0 && byScore.Count > 0
            ? byScore[(int)Math.Min(score, byScore.Count - 1)]
            : throw new InvalidDataException($"No dungeon reward for a score of {Decimal(score)}.");
    }

    public static int DungeonEndLevel(ListReader rewards)
    {
        int count = 0;
        for (int i = 1; i < rewards.Count; i += 2) count = Math.Max(count, rewards.List(i).Count);
        return count - 1;
    }

    public static int RankToGrade(RankType kind, DictionaryReader manager, long rank)
    {
        if (rank < 0) return LowestGrade;
        ListReader thresholds = manager.Dictionary("랭킹등급").List(kind.ToString());
        for (int i = 0; i < thresholds.Count; i++)
        {
            if (rank < thresholds.Long(i, 0)) return i;
        }
        return LowestGrade;
    }
}
