namespace Engine;

/// <summary>Settles all rectangles below an element in one go.</summary>
public static class LayoutPass
{
    public static void Settle(SceneObject root)
    {
        for (int axis = 0; axis < 2; axis++)
        {
            Measure(root, axis);
            Arrange(root, axis);
        }
        Finish(root);
    }

    private static void Measure(SceneObject element, int axis)
    {
        if (!element.Active) return;
        foreach (SceneObject child in element.Children) Measure(child, axis);
        foreach (Component part in element.Components)
        {
            if (part is ILayout layout && part.Enabled) layout.Measure(axis);
        }
    }

    private static void Arrange(SceneObject element, int axis)
    {
        if (!element.Active) return;
        foreach (Component part in element.Components)
        {
            if (part is ILayout layout && part.Enabled) layout.Arrange(axis);
        }
        foreach (SceneObject child in element.Children) Arrange(child, axis);
    }

    private static void Finish(SceneObject element)
    {
        if (!element.Active) return;
        foreach (SceneObject child in element.Children) Finish(child);
        foreach (Component part in element.Components)
        {
            if (part is ILayout layout && part.Enabled) layout.Settled();
        }
    }
}
