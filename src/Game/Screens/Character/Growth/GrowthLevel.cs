using Engine;

namespace Brix;

/// <summary>The row of a stat that growth points raise. It listens while it shows.</summary>
public sealed class GrowthLevel() : StatRow("성장레벨")
{
    private static readonly string[] pointsPath = ["User", "포인트"];

    private bool enable;

    /// <summary>How many levels one press gives now: none without points, and at the highest level.</summary>
    public SceneEvent<long> onGain { get; } = new();
    public SceneEvent<bool> onEnableReset { get; } = new();
    public SceneEvent<bool> onIsMax { get; } = new();

    private static DictionaryReader Hero => Player.Table;
    private static int Ratio => GrowthLevels.Instance?.Ratio ?? 1;

    private long Max => Hero.Dictionary("능력치 성장").Dictionary(Stat).Long("Max");

    public void Initialize(DataOperation propertiesOperation)
    {
        Describe(propertiesOperation, DataReference.Parse("Field/Player/Table").Value);
        Listen();
    }

    public void LevelUp(int pressed) => Press.Enqueue("GrowthLevelUp", new ListObject { Stat, pressed * Ratio });

    public void ResetLevel()
    {
        string stat = Stat;
        ExpenseQnA.Ask("능력치", Hero.List("능력치_초기화").Long(1), () => Press.Enqueue("GrowthReset", stat),
            $"{title.Text} · {Goods.Line("포인트", (NumberUnit)Level)}");
    }

    public void UpdatedLevel(object? value)
    {
        ShowLevel(Level, Max);
        onEnableReset.Raise(Level > 0);
        onIsMax.Raise(Level >= Max);
        UpdatedPoints(null);
    }

    public void UpdatedPoints(object? value)
    {
        long levels = Math.Max(0, Math.Min(Math.Min(Ratio, Player.User.Long("포인트")), Max - Level));
        onGain.Raise(levels);
        ShowGain(levels, Max);
    }

    protected override void OnEnabled() => Listen();

    protected override void OnDisabled()
    {
        enable = false;
        DataUpdateEvent.Remove(UpdatedLevel, LevelPath);
        DataUpdateEvent.Remove(UpdatedPoints, pointsPath);
    }

    private void Listen()
    {
        if (enable || !levelTable.IsValid) return;
        enable = true;
        UpdatedLevel(null);
        DataUpdateEvent.Add(UpdatedLevel, LevelPath);
        DataUpdateEvent.Add(UpdatedPoints, pointsPath);
    }
}
