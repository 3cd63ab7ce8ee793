using Engine;

namespace Brix;

/// <summary>The row of a stat that gold raises. It listens from its making to its end.</summary>
public sealed class Enhancement() : StatRow("강화레벨")
{
    private static readonly string[] goldPath = ["User", "골드"];

    private ListReader levelupTable;
    private bool lastEnableLevelUp;
    private (int Levels, long Price) lastBatch;

    /// <summary>The price of the next level.</summary>
    public required Label gold { get; init; }

    /// <summary>Whether the next level can be paid.</summary>
    public SceneEvent<bool> onEnableLevelUp { get; } = new();
    public SceneEvent onMaxLevel { get; } = new();

    /// <summary>How many levels one press buys now, and what they cost together.</summary>
    public SceneEvent<int, long> onBatch { get; } = new();

    /// <summary>Whether the stat can be bought yet. Until then the row tells of one level, whatever the gold.</summary>
    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            ShowBatch();
        }
    } = true;

    private static long Purse => Player.User.Long("골드");
    private static int Ratio => Enhancements.Instance?.Ratio ?? 1;

    public void Initialize(DataOperation propertiesOperation)
    {
        levelupTable = ((DictionaryReader)Player.Table).Dictionary("강화_테이블").List(Stat);
        Describe(propertiesOperation, Player.Table);
        lastEnableLevelUp = EnableLevelUp(Level);
        onEnableLevelUp.Raise(lastEnableLevelUp);
        OnUpdatedLevel(null);
        DataUpdateEvent.Add(OnUpdatedLevel, LevelPath);
        DataUpdateEvent.Add(OnUpdatedGold, goldPath);
    }

    public void LevelUp(int pressed) => Press.Enqueue("EnhancementLevelUp", new ListObject { Stat, pressed * Ratio });

    public bool EnableLevelUp(int level) => level < levelupTable.Count && Purse >= levelupTable.Long(level);

    public void OnUpdatedLevel(object? value)
    {
        int reached = Level;
        ShowLevel(reached, levelupTable.Count);
        if (reached < levelupTable.Count) gold.Text = $"{levelupTable.Long(reached):N0}";
        OnUpdatedGold(null);
        ShowGain(lastBatch.Levels, levelupTable.Count);
        if (reached >= levelupTable.Count) onMaxLevel.Raise();
    }

    public void OnUpdatedGold(object? value)
    {
        bool enabled = EnableLevelUp(Level);
        if (enabled != lastEnableLevelUp)
        {
            lastEnableLevelUp = enabled;
            onEnableLevelUp.Raise(enabled);
        }
        ShowBatch();
    }

    // PERF: gold changes with every monster; a text is made only when the batch is another.
    internal void ShowBatch()
    {
        (int Levels, long Price) batch = default;
        for (int next = Level; IsOpen && batch.Levels < Ratio && next < levelupTable.Count; next++)
        {
            long price = batch.Price + levelupTable.Long(next);
            if (price > Purse) break;
            batch = (batch.Levels + 1, price);
        }
        if (batch == lastBatch) return;
        lastBatch = batch;
        onBatch.Raise(batch.Levels, batch.Price);
        ShowGain(batch.Levels, levelupTable.Count);
    }

    protected override void OnDestroyed()
    {
        DataUpdateEvent.Remove(OnUpdatedLevel, LevelPath);
        DataUpdateEvent.Remove(OnUpdatedGold, goldPath);
    }
}
