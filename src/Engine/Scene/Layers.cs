namespace Engine;

/// <summary>The named layers of scene objects. Cameras and queries choose them by masks with one bit each.</summary>
public static class Layers
{
    private static readonly string[] Names =
    [
        "Default", "Outside", "TeamA", "TeamB", "TeamC", "TeamD",
        "Field", "Background", "Reward", "Cutscene", "Bossscene", "Hide",
        "Board", "Fiefdom",
    ];

    public static int Get(string name)
    {
        int layer = Array.IndexOf(Names, name);
        return layer >= 0
            ? layer
            : throw new ArgumentException(
                $"There is no layer \"{name}\". Known are: {string.Join(", ", Names)}.", nameof(name));
    }

    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names) mask |= 1 << Get(name);
        return mask;
    }
}
