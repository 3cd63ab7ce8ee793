using Engine;

namespace Brix;

/// <summary>A row of stars that shows a level: when all have one colour, the first begins with the next.</summary>
public sealed class StarLevel : Component
{
    private int level = -1;
    private bool started;

    public List<Image> stars { get; init; } = [];

    /// <summary>What lies behind the stars, and is only seen with them.</summary>
    public SceneObject? Backing { get; set; }

    public int Level
    {
        get => level;
        set
        {
            if (value == level) return;
            level = value;
            if (started && EnabledInHierarchy) Draw();
        }
    }

    protected override void OnStarted()
    {
        started = true;
        Draw();
    }

    protected override void OnEnabled()
    {
        if (started) Draw();
    }

    private void Draw()
    {
        Backing?.Active = level > 0;
        for (int i = 0; i < stars.Count; i++)
        {
            int tier = level / stars.Count + (i < level % stars.Count ? 1 : 0);
            if (level > 0) stars[i].Sprite = SpriteAtlasLoader.GetSprite($"별등급{tier}");
            stars[i].Object.Active = level > 0;
        }
    }
}
