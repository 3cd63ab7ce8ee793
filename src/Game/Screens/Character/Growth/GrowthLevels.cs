using Brix.Core;
using Engine;

namespace Brix;

/// <summary>The hero's experience, and the list of the stats on which the points of his levels are spent.</summary>
public sealed class GrowthLevels : Component
{
    private static readonly string[] expPath = ["User", "경험치"], levelPath = ["User", "LV"];

    private ListReader levelupTable;
    private GrowthLevel[] growthLevels = [];
    private int ratio = 1;

    /// <param name="dataCurve">Where the stat's formula stands.</param>
    public readonly record struct PropertyCurve(string name, DataReference dataCurve);

    public static GrowthLevels? Instance { get; private set; }

    public required PropertyCurve[] properties { get; init; }

    /// <summary>The first row, and the blueprint of the others.</summary>
    public required GrowthLevel item { get; init; }
    public required Label expLabel { get; init; }
    public required Progress expProgress { get; init; }

    /// <summary>Where the experience stands that each level needs.</summary>
    public DataReference expTable { get; set; }

    /// <summary>Whether the experience is enough for the next level.</summary>
    public SceneEvent<bool> onEnableLevelUp { get; } = new();
    public SceneEvent onMaxLevel { get; } = new();

    /// <summary>A press has raised the hero's level.</summary>
    public SceneEvent onRaised { get; } = new();

    /// <summary>How many levels a press in a row asks for.</summary>
    public int Ratio
    {
        get => ratio;
        set
        {
            ratio = value;
            foreach (GrowthLevel row in growthLevels) row.UpdatedPoints(null);
        }
    }

    private static int HeroLevel => Player.User.Int("LV");

    public void LevelUp(int pressed)
    {
        int before = HeroLevel;
        Press.Enqueue("LevelUp", pressed);
        if (HeroLevel > before) onRaised.Raise();
    }

    // PERF: experience comes with every monster; a closed page makes no texts, and catches up when it opens.
    public void UpdatedLevel(object? value)
    {
        if (!EnabledInHierarchy) return;
        if (HeroLevel >= levelupTable.Count)
        {
            expProgress.Value = 1;
            expLabel.Text = "";
            onMaxLevel.Raise();
            return;
        }
        long exp = Player.User.Long("경험치");
        long need = levelupTable.Long(HeroLevel);
        expProgress.Value = (float)((double)exp / need);
        expLabel.Text = Numbers.OutOf(exp, need);
        onEnableLevelUp.Raise(exp >= need);
    }

    internal static void Reset() => Instance = null;

    protected override void OnCreated()
    {
        Instance = this;
        growthLevels = item.InstantiateSceneObjects(properties.Length, [.. properties.Select(entry => entry.name)]);
        foreach ((GrowthLevel row, PropertyCurve entry) in growthLevels.Zip(properties))
            row.Initialize(entry.dataCurve.Get<DataOperation>(default));
        levelupTable = expTable.Get<ListObject?>(null);
    }

    protected override void OnStarted()
    {
        UpdatedLevel(null);
        DataUpdateEvent.Add(UpdatedLevel, expPath);
        DataUpdateEvent.Add(UpdatedLevel, levelPath);
    }

    protected override void OnEnabled() => UpdatedLevel(null);

    protected override void OnDestroyed()
    {
        DataUpdateEvent.Remove(UpdatedLevel, expPath);
        DataUpdateEvent.Remove(UpdatedLevel, levelPath);
        if (Instance == this) Instance = null;
    }
}
