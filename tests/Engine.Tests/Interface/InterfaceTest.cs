using System.Numerics;
using Brix;

namespace Engine.Tests.Interface;

/// <summary>
/// Base of the interface's tests: a canvas of 1080 x 1920 in a window of that size, used by fed input events.
/// </summary>
public abstract class InterfaceTest : SceneTest
{
    protected Canvas Canvas { get; }

    protected InterfaceTest()
    {
        new SceneObject("EventSystem").Add<EventSystem>();
        SceneObject root = new("Canvas", rect: true);
        root.Add<WindowScaler>();
        Canvas = root.Add<Canvas>();
    }

    /// <summary>
    /// An element by its distance from the upper left corner of its parent; without size it is left to a layout.
    /// </summary>
    protected static SceneObject Box(
        string name, SceneObject parent, float x = 0, float y = 0,
        float width = 100, float height = 100, bool visible = true)
    {
        SceneObject box = new(name, parent, rect: true);
        RectTransform rect = box.Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0, 1);
        rect.AnchoredPosition = new(x, -y);
        rect.SizeDelta = new(width, height);
        if (visible) box.Add<Image>();
        return box;
    }

    /// <summary>The element's rectangle in the window, x and y from the upper left corner.</summary>
    protected static Rect Seen(SceneObject element)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        element.Rect!.WorldCorners(corners);
        return new(
            corners[1].X, Screen.Height - corners[1].Y, corners[3].X - corners[1].X, corners[1].Y - corners[3].Y);
    }

    protected static void Point(InputKind kind, float x, float y, int pointer = 0) =>
        Input.Feed(new(kind, pointer, new(x, Screen.Height - y)));

    protected static void Tap(float x, float y, int pointer = 0)
    {
        Point(InputKind.PointerMove, x, y, pointer);
        Point(InputKind.PointerDown, x, y, pointer);
        Frame();
        Point(InputKind.PointerUp, x, y, pointer);
        Frame();
    }

    /// <summary>Presses, moves in even steps of one frame each, and lets go unless told to hold.</summary>
    protected static void Drag(Vector2 from, Vector2 to, int steps = 5, bool hold = false)
    {
        Point(InputKind.PointerDown, from.X, from.Y);
        Frame();
        for (int i = 1; i <= steps; i++)
        {
            Vector2 at = Vector2.Lerp(from, to, i / (float)steps);
            Point(InputKind.PointerMove, at.X, at.Y);
            Frame();
        }
        if (hold) return;
        Point(InputKind.PointerUp, to.X, to.Y);
        Frame();
    }

    protected static void Press(Key key, KeyModifiers with = KeyModifiers.None)
    {
        Input.Feed(new(InputKind.KeyDown, Key: key, Modifiers: with));
        Input.Feed(new(InputKind.KeyUp, Key: key, Modifiers: with));
        Frame();
    }
}
