using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Finds controls by their names, for whoever points at them or presses them in the player's place.</summary>
public static class Controls
{
    /// <summary>
    /// The controls that show below an object and are called by the path's last name. Names before it narrow the choice
    /// to what stands in objects of those names, however deep: "공격력/Up" is the button "Up" in the row "공격력".
    /// </summary>
    public static IEnumerable<Selectable> Find(SceneObject root, string path)
    {
        string[] names = path.Split('/');
        return root.GetAllBelow<Selectable>().Where(control =>
            control.Object.Name == names[^1] && StandsIn(control.Object, names));
    }

    /// <summary>
    /// Scrolls the lists around a control or a row just so far that it is seen, and all around it that has room.
    /// </summary>
    public static T Revealed<T>(this T part) where T : Component
    {
        part.Object.GetUp<Canvas>()?.SettleLayout();
        for (SceneObject? around = part.Object; around is not null; around = around.Parent)
            if (around.Get<ScrollView>() is { Content: { } content, Viewport: { } seen } list)
                list.Reveal(RowOf(part.Object, content.Object, seen.Rect.Size).Rect!);
        return part;
    }

    private static SceneObject RowOf(SceneObject part, SceneObject list, Vector2 room)
    {
        while (part.Parent is { } around && around != list && around.Rect is { Rect.Size: var size }
            && size.X <= room.X && size.Y <= room.Y)
            part = around;
        return part;
    }

    private static bool StandsIn(SceneObject control, string[] names)
    {
        int next = names.Length - 2;
        for (SceneObject? around = control.Parent; around is not null && next >= 0; around = around.Parent)
            if (around.Name == names[next]) next--;
        return next < 0;
    }
}
