using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>
/// The title's words and buttons leave the middle to the picture: they stand at its head or at its foot.
/// </summary>
internal static class TitlePlaces
{
    public const float ButtonWidth = 800;

    /// <summary>
    /// How far name and prompt move towards each other in a wide window, where no picture is between them.
    /// </summary>
    public const float ToEyeLevel = 340;

    /// <summary>From edge to edge, and growing downwards with what it holds.</summary>
    public static SceneObject AtHead(this SceneObject column, float above) =>
        column.AlongTop(above, 0, Look.Space.Edge).Growing(from: 1);

    /// <summary>From edge to edge, and growing upwards with what it holds.</summary>
    public static SceneObject AtFoot(this SceneObject column, float below) =>
        column.AlongBottom(below, 0, Look.Space.Edge).Growing(from: 0);

    /// <summary>Clicks beside the title's column count too, wherever in the window they fall.</summary>
    public static SceneObject Everywhere(this SceneObject button)
    {
        const float anyWindow = 10_000;
        button.Get<HitArea>()!.HitMargin = anyWindow;
        return button;
    }

    /// <summary>Call it once the part has its place. A negative way leads down.</summary>
    public static SceneObject RaisedWhenWide(this SceneObject part, float by)
    {
        RectTransform place = part.Rect!;
        float tall = place.AnchoredPosition.Y;
        return part.Shaped(wide =>
            place.AnchoredPosition = place.AnchoredPosition with { Y = wide ? tall + by : tall });
    }

    private static SceneObject Growing(this SceneObject column, float from)
    {
        column.Rect!.Pivot = new(.5f, from);
        return column.Fitted(width: false);
    }
}
