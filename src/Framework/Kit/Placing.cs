using System.Numerics;
using Engine;

namespace Brix.Kit;

/// <summary>
/// Says where a part stands, how large it is, and hands out its pieces, in the middle of an expression.
/// </summary>
public static class Placing
{
    public static SceneObject Named(this SceneObject part, string name)
    {
        part.Name = name;
        return part;
    }

    public static SceneObject Tagged(this SceneObject part, string tag)
    {
        part.Tag = tag;
        return part;
    }

    /// <summary>Puts the part into a scene, as a root when there is no parent; from now on it runs.</summary>
    public static SceneObject Under(this SceneObject part, SceneObject? parent)
    {
        part.SetParent(parent, keepWorld: false);
        return part;
    }

    /// <summary>Empty places are left out, so a part may be there or not.</summary>
    public static SceneObject Holding(this SceneObject part, params ReadOnlySpan<SceneObject?> children)
    {
        foreach (SceneObject? child in children) child?.SetParent(part, keepWorld: false);
        return part;
    }

    /// <summary>Hands out a component of the part, or of what is in it.</summary>
    public static SceneObject Get<T>(this SceneObject part, out T piece) where T : class
    {
        piece = part.GetBelow<T>(inactive: true)
            ?? throw new InvalidOperationException($"{part.Path} has no {typeof(T).Name} to hand out.");
        return part;
    }

    public static SceneObject Get(this SceneObject part, out SceneObject self) => self = part;

    /// <summary>Sets a component of the part, or of what is in it; one that isn't there is added to the part.</summary>
    public static SceneObject With<T>(this SceneObject part, Action<T> set) where T : Component, new()
    {
        set(part.GetBelow<T>(inactive: true) ?? part.Add<T>());
        return part;
    }

    /// <summary>Adds a component that was made with its pieces.</summary>
    public static SceneObject With<T>(this SceneObject part, T made) where T : Component
    {
        part.Add(made);
        return part;
    }

    /// <summary>A fixed size, whatever the layout around the part.</summary>
    public static SceneObject Size(this SceneObject part, float width, float height) =>
        part.Width(width).Height(height);

    public static SceneObject Size(this SceneObject part, float side) => part.Size(side, side);

    public static SceneObject Width(this SceneObject part, float width)
    {
        part.Rect!.SetSize(0, width);
        return part.Asking(i => i.MinWidth = i.Width = width);
    }

    public static SceneObject Height(this SceneObject part, float height)
    {
        part.Rect!.SetSize(1, height);
        return part.Asking(i => i.MinHeight = i.Height = height);
    }

    /// <summary>Not narrower than this, however little is in it.</summary>
    public static SceneObject AtLeast(this SceneObject part, float width) => part.Asking(i => i.MinWidth = width);

    /// <summary>Takes a share of what is left over, along and across.</summary>
    public static SceneObject Grow(this SceneObject part, float share = 1) =>
        part.Asking(i => i.ShareX = i.ShareY = share);

    /// <summary>Takes a share of the width that is left over.</summary>
    public static SceneObject GrowX(this SceneObject part, float share = 1) => part.Asking(i => i.ShareX = share);

    /// <summary>Leaves the part out of the layout around it.</summary>
    public static SceneObject Free(this SceneObject part) => part.Asking(i => i.Ignored = true);

    /// <summary>A rectangle as the look writes it: from the upper left corner of the parent, y down.</summary>
    public static SceneObject At(this SceneObject part, Rect area) => part.At(area.X, area.Y, area.Width, area.Height);

    public static SceneObject At(this SceneObject part, float x, float y, float width, float height)
    {
        part.Size(width, height);
        return part.Pin(0, 0, x, y);
    }

    /// <summary>
    /// Pins a point of the part to the same point of its parent, both as parts of the size from the upper left corner,
    /// and moves it from there, y down.
    /// </summary>
    public static SceneObject Pin(this SceneObject part, float partX, float partY, float x = 0, float y = 0)
    {
        RectTransform rect = part.Rect!;
        Vector2 size = rect.Rect.Size;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(partX, 1 - partY);
        rect.SizeDelta = size;
        rect.AnchoredPosition = new(x, -y);
        return part.Free();
    }

    /// <summary>Stretches along the parent's upper edge, so far below it and from its sides.</summary>
    public static SceneObject AlongTop(this SceneObject part, float distance, float height, float sides = 0) =>
        part.Along(1, -distance - height, height, sides);

    /// <summary>Stretches along the parent's lower edge, so far above it and from its sides.</summary>
    public static SceneObject AlongBottom(this SceneObject part, float distance, float height, float sides = 0) =>
        part.Along(0, distance, height, sides);

    /// <summary>Covers the parent, with margins inside its edges.</summary>
    public static SceneObject Cover(this SceneObject part, Margins margins = default)
    {
        part.Rect!.Fill(margins);
        return part.Free();
    }

    /// <summary>
    /// Stands where the window has its column for sheets and tabs: all of a tall one, the middle, or
    /// the right of a wide one.
    /// </summary>
    public static SceneObject InColumn(this SceneObject part) => part.InWindow(WindowPlace.Column);

    /// <summary>Covers what the window leaves to the scene.</summary>
    public static SceneObject InScene(this SceneObject part) => part.InWindow(WindowPlace.Scene);

    /// <summary>Gives a part placed by hand the size that its content prefers.</summary>
    public static SceneObject Fitted(this SceneObject part, bool width = true, bool height = true)
    {
        part.Add<ContentFitter>(f =>
        {
            f.Width = width;
            f.Height = height;
        });
        return part;
    }

    /// <summary>For a scrolling column in a popup: as high as its content, up to a limit.</summary>
    public static SceneObject AsHighAsContent(this SceneObject scroll, float most)
    {
        (scroll.Get<ScrollHeight>() ?? scroll.Add<ScrollHeight>()).Most = most;
        return scroll.Asking(i => i.ShareY = 0);
    }

    /// <summary>Margins between the part's edge and its children.</summary>
    public static SceneObject Padded(this SceneObject part, Margins margins) => part.Laying(l => l.Margins = margins);

    /// <summary>Where the content stands in the part when there is more room than it needs.</summary>
    public static SceneObject Aligned(this SceneObject part, float x, float y) => part.Laying(l => l.Align = new(x, y));

    /// <summary>All children of a line take an equal share of the room that is left over.</summary>
    public static SceneObject Evenly(this SceneObject part)
    {
        part.Get(out LineLayout line);
        line.Even = true;
        return part;
    }

    public static SceneObject Hidden(this SceneObject part, bool hidden = true)
    {
        part.Active = !hidden;
        return part;
    }

    /// <summary>The colour of the part's picture or text.</summary>
    public static SceneObject Tint(this SceneObject part, Color color)
    {
        part.Get(out Graphic graphic);
        graphic.Color = color;
        return part;
    }

    private static SceneObject Along(this SceneObject part, float edge, float low, float height, float sides)
    {
        RectTransform rect = part.Rect!;
        rect.AnchorMin = new(0, edge);
        rect.AnchorMax = new(1, edge);
        rect.OffsetMin = new(sides, low);
        rect.OffsetMax = new(-sides, low + height);
        return part.Free();
    }

    private static SceneObject InWindow(this SceneObject part, WindowPlace place)
    {
        part.Add<WindowPart>(w => w.Place = place);
        return part.Free();
    }

    private static SceneObject Laying(this SceneObject part, Action<LayoutGroup> set)
    {
        part.Get(out LayoutGroup group);
        set(group);
        return part;
    }

    private static SceneObject Asking(this SceneObject part, Action<LayoutItem> set)
    {
        set(part.Get<LayoutItem>() ?? part.Add<LayoutItem>());
        return part;
    }
}
