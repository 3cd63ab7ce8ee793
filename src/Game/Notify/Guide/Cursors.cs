using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>How a cursor is made and put on a control, for the guide bar and for a <see cref="Clicker"/>.</summary>
internal static class Cursors
{
    /// <summary>A live cursor, which is destroyed when it is released.</summary>
    public static BrixObject Make(AssetReference template, SceneObject? parent, Action<BrixObject> released)
    {
        BrixObject cursor = template.Instantiate(parent).Get<BrixObject>()!;
        cursor.Object.Add<Unplaced>();
        cursor.Initialize();
        cursor.BindReleased(released);
        cursor.BindReleased(gone => gone.cacheGo?.Destroy());
        return cursor;
    }

    /// <summary>The cursor covers the target, and hears the control there.</summary>
    public static void Place(BrixObject cursor, RectTransform target, RectTransform? toParent)
    {
        SceneObject part = cursor.Object;
        part.SetParent(target.Object, keepWorld: false);
        part.Cover().Transform.LocalScale = Vector3.One;
        // Where its sign lies over a neighbour, a press on it is one on the control.
        SceneObject sign = part.Find("Sign")!;
        sign.Get<Image>()!.Hit = toParent is null;
        sign.Get<Nod>()!.Target = target.Object.Get<Selectable>();
        // Behind the control's own dot.
        part.ToBack();
        if (toParent is not null) part.Pin(.5f, .5f).SetParent(toParent.Object, keepWorld: true);
        (part.Get<DotAbove>() ?? part.Add<DotAbove>()).Control = toParent is null ? null : target.Object;
        (part.Get<StaysOn>() ?? part.Add<StaysOn>()).Target = toParent is null ? null : target;
        part.Get<SelectableEvent>()?.FindSelectable(target.Object);
    }

    public static bool Shows([NotNullWhen(true)] RectTransform? target) =>
        target is not null && target.Object.Alive() && target.Object.ActiveInHierarchy;

    /// <summary>The rectangle so many parents up, if that is one.</summary>
    public static RectTransform? Above(RectTransform? target, int levels)
    {
        SceneObject? at = target?.Object;
        for (int i = 0; i < levels; i++) at = at?.Parent;
        return at?.Rect;
    }

    /// <summary>
    /// In a scrolling list the cursor is lifted out of its row, or the next row would cover its sign.
    /// </summary>
    public static RectTransform? ListAround(SceneObject control) => control.GetUp<ScrollView>()?.Content;

    /// <summary>By then a screen that was just opened has its layout.</summary>
    public static void AtEndOfFrame(Action place) =>
        BehaviourManager.AddEvent(BehaviourManager.Mode.EndOfFrame, _ => place(), once: true);
}
