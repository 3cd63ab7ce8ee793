namespace Engine;

/// <summary>What an element asks of the layout around it, along axis 0 (width) or 1 (height).</summary>
public interface ILayoutSize
{
    /// <summary>The smallest length that still shows everything.</summary>
    float Smallest(int axis);

    /// <summary>The length it would like to have.</summary>
    float Preferred(int axis);

    /// <summary>Its share of what is left over; 0 takes none.</summary>
    float Share(int axis) => 0;
}

/// <summary>
/// Places its own or its children's rectangles. Widths settle before heights, so that a text can wrap and then say
/// how high it is: first all measure from the leaves up, then all arrange from the root down.
/// </summary>
public interface ILayout
{
    void Measure(int axis) { }

    /// <summary>Gives its own element a place and size, before anything arranges what is in it.</summary>
    void Fit(int axis) { }
    void Arrange(int axis) { }

    /// <summary>All rectangles of the frame have their final size.</summary>
    void Settled() { }
}
