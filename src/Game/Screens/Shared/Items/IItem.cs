using Engine;

namespace Brix;

/// <summary>
/// Shows goods by their name or an item by its id, with a count, and explains them when it is pressed.
/// </summary>
public interface IItem
{
    Sprite? Icon { get; }

    /// <summary>Whether a press may open a tooltip.</summary>
    bool Tooltip { get; }

    SceneObject Object { get; }

    /// <param name="max">Zero for none.</param>
    void Initialize(string name, NumberUnit num, NumberUnit max = default);

    void SetText(string text);

    /// <summary>Keeps title and explanation, or none, and gives what opens them.</summary>
    Action TooltipAction(string[]? tooltip);
}
