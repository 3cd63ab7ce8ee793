using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>The title's words and buttons leave the middle to the picture: they stand at its head or at its foot.</summary>
internal static class TitlePlaces
{
    public const float ButtonWidth = 800;

    /// <summary>From edge to edge, and growing downwards with what it holds.</summary>
    public static SceneObject AtHead(this SceneObject column, float above) =>
        column.AlongTop(above, 0, Look.Space.Edge).Growing(from: 1);

    /// <summary>From edge to edge, and growing upwards with what it holds.</summary>
    public static SceneObject AtFoot(this SceneObject column, float below) =>
        column.AlongBottom(below, 0, Look.Space.Edge).Growing(from: 0);

    private static SceneObject Growing(this SceneObject column, float from)
    {
        column.Rect!.Pivot = new(.5f, from);
        return column.Fitted(width: false);
    }
}
