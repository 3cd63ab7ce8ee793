using Engine;

namespace Brix;

/// <summary>The row of a stat that has levels. Its object is named after the stat.</summary>
/// <param name="levels">The key in the player's document below which the levels of such stats stand.</param>
public abstract class StatRow(string levels) : Component
{
    private int? shown;

    public required Image icon { get; init; }
    public required Label title { get; init; }

    /// <summary>The bonus at the level.</summary>
    public required Label property { get; init; }
    public required Label level { get; init; }

    /// <summary>Below the bonus, what the next press adds to it; hidden at the highest level.</summary>
    public required Label gain { get; init; }

    /// <summary>The level shown has risen.</summary>
    public SceneEvent onRaised { get; } = new();

    protected LevelTable levelTable { get; private set; }
    protected string[] LevelPath { get; private set; } = [];
    protected string Stat => Object.Name;
    protected int Level => Player.User.Dictionary(levels).Int(Stat);

    /// <param name="table">What the formula reads as "Table".</param>
    protected void Describe(DataOperation formula, object? table)
    {
        LevelPath = ["User", levels, Stat];
        levelTable = new(formula, new() { ["Table"] = table }, LevelPath);
        icon.Sprite = SpriteAtlasLoader.GetSprite(Stat);
        title.Text = Words.Find("능력치표시/" + Stat) ?? "";
    }

    protected void ShowLevel(int reached, long highest)
    {
        level.Text = $"Lv.{reached} / {highest}";
        property.Text = levelTable.ToSizeString(reached);
        if (reached > shown) onRaised.Raise();
        shown = reached;
    }

    /// <param name="levels">That a press gives now; the row tells of one level while there is none to have.</param>
    protected void ShowGain(long levels, long highest)
    {
        int next = (int)Math.Min(Level + Math.Max(1, levels), highest);
        gain.Object.Active = next > Level;
        gain.Text = next > Level ? Words.Of("성장/다음", levelTable.ToGainString(Level, next)) : "";
    }
}
