using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>The game's pooled marks, and the way to give a part of a screen its red dot.</summary>
public static class Stickers
{
    /// <summary>The addresses of the red dot, and of the cursor that guide and tutorial put on a control.</summary>
    public const string Dot = "Assets/UI/Prefab/Dot", Cursor = "Assets/UI/Prefab/Cursor";

    /// <summary>The part shows a red dot while one of these paths is on, or one that it was given before.</summary>
    public static SceneObject Dotted(this SceneObject part, params ReadOnlySpan<string> paths)
    {
        foreach (string path in paths)
            (part.Get<NotificationReceive>() ?? part.Add<NotificationReceive>()).Listen(path);
        return part;
    }

    /// <summary>Puts the cursor on a control, until it is released.</summary>
    public static BrixObject PointAt(SceneObject control) => StickerPool.Get(Cursor).Spawn(control.Rect, default);

    internal static void AddTemplates()
    {
        Loadables.Add(Dot, () =>
            SceneObject.Template(() => Parts.Dot().With<DotLook>(_ => { }).With<BrixObject>(_ => { }).Hidden()));
        Loadables.Add(Cursor, () =>
            SceneObject.Template(() => Parts.Cursor().With<SelectableEvent>(GoesWhenUsed).Hidden()));
    }

    /// <summary>Holds once whoever placed the cursor has told it its control.</summary>
    private static void GoesWhenUsed(SelectableEvent cursor)
    {
        cursor.autoFind = false;
        cursor.onEvent.Bind(cursor.Release);
    }
}
