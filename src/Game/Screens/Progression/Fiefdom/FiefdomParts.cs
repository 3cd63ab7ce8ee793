using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.UI;

/// <summary>The small parts that map, sheets and construction list have in common.</summary>
internal static class FiefdomParts
{
    public static string Word(string name) => Words.Of("영지/" + name);

    /// <summary>A picture that a <see cref="SpriteSerialize"/> chooses.</summary>
    public static SceneObject Picture(float size) => Icon("menu_fiefdom", size).With<SpriteSerialize>(_ => { });

    /// <summary>A building's picture in a hollow.</summary>
    public static SceneObject Portrait(float size) =>
        Well(Picture(size - Look.Space.Edge)).Padded(default).Aligned(.5f, .5f).Size(size);

    /// <summary>The red dots of a building's level step, and the guide's.</summary>
    public static SceneObject DottedForStep(this SceneObject part, string key) =>
        part.Dotted(Estate.PathOf(key, "LV"), Estate.PathOf(key, Estate.StepEnd), "Guide/" + Estate.PathOf(key, "LV"));

    /// <summary>The button that leads to the construction list.</summary>
    public static SceneObject ListButton(Action show)
    {
        SceneObject button = Secondary(Word("건설목록"), show).Named("List").Unbroken();
        foreach (string key in Estate.Table.Keys) button.DottedForStep(key);
        return button;
    }
}
