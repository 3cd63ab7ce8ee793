namespace Engine;

// The event goes to the nearest element, from the one that was hit upwards, that has a component with the interface.
// All such components of that element are called.

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Told when the pointer comes over the element or anything in it, and when it leaves.</summary>
public interface IPointerHover
{
    void OnPointerHover(PointerEvent pointer, bool over);
}

public interface IDrag
{
    /// <summary>False leaves the drag to the elements further up.</summary>
    bool OnDragBegin(PointerEvent pointer);
    void OnDrag(PointerEvent pointer);
    void OnDragEnd(PointerEvent pointer);
}

public interface IWheel
{
    /// <summary>False leaves the wheel to the elements further up.</summary>
    bool OnWheel(PointerEvent pointer);
}

/// <summary>Pressed by keyboard: Enter or the space bar while the element has the focus.</summary>
public interface ISubmit
{
    void OnSubmit();
}
