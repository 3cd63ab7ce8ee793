using Engine;

namespace Brix;

/// <summary>The cell of one skill, with its level as a row of stars. Its object is named after the skill.</summary>
public sealed class SkillLevel : Component
{
    private Image[] levels = [];
    private string[] path = [];
    private int endLv;
    private bool started;

    /// <summary>Holds the stars, which are named "0", "1" and so on.</summary>
    public required SceneObject level { get; init; }

    /// <summary>Whether the skill has been raised at all.</summary>
    public SceneEvent<bool> onIsLevelUp { get; } = new();

    /// <summary>Whether the skill is learnt; raised with every level that is shown.</summary>
    public SceneEvent<bool> onAcquired { get; } = new();

    /// <summary>Whether it is the skill that the detail shows.</summary>
    public SceneEvent<bool> onChosen { get; } = new();

    protected override void OnStarted()
    {
        started = true;
        Build();
    }

    protected override void OnEnabled()
    {
        if (started) Build();
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(Show, path);

    private void Build()
    {
        endLv = HeroSkills.Row(Object.Name).Int("EndLV");
        levels = [.. Enumerable.Range(0, endLv).Select(i => level.Find($"{i}")?.Get<Image>()).OfType<Image>()];
        for (int i = endLv; i < level.Children.Count; i++) level.Find($"{i}")?.Active = false;
        Show(null);
        DataUpdateEvent.Add(Show, path = HeroSkills.LevelPath(Object.Name));
    }

    private void Show(object? update)
    {
        int reached = HeroSkills.Level(Object.Name), grade = endLv == 0 ? 0 : Math.Max(0, (reached - 1) / endLv);
        for (int i = 0; i < levels.Length; i++)
            levels[i].Sprite = SpriteAtlasLoader.GetSprite($"별등급{(i < reached - grade * endLv ? grade + 1 : grade)}");
        onIsLevelUp.Raise(reached > 0);
        onAcquired.Raise(HeroSkills.Owns(Object.Name));
    }
}
