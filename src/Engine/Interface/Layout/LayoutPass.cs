namespace Engine;

/// <summary>Settles all rectangles below an element in one go.</summary>
// PERF: runs every frame, so it walks lists by index: their enumerators would be garbage.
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
        for (int i = 0; i < element.Children.Count; i++) Measure(element.Children[i], axis);
        for (int i = 0; i < element.Components.Count; i++)
        {
            if (element.Components[i] is ILayout layout and Component { Enabled: true }) layout.Measure(axis);
        }
    }

    private static void Arrange(SceneObject element, int axis)
    {
        if (!element.Active) return;
        for (int i = 0; i < element.Components.Count; i++)
        {
            if (element.Components[i] is ILayout layout and Component { Enabled: true }) layout.Fit(axis);
        }
        for (int i = 0; i < element.Components.Count; i++)
        {
            if (element.Components[i] is ILayout layout and Component { Enabled: true }) layout.Arrange(axis);
        }
        for (int i = 0; i < element.Children.Count; i++) Arrange(element.Children[i], axis);
    }

    private static void Finish(SceneObject element)
    {
        if (!element.Active) return;
        for (int i = 0; i < element.Children.Count; i++) Finish(element.Children[i]);
        for (int i = 0; i < element.Components.Count; i++)
        {
            if (element.Components[i] is ILayout layout and Component { Enabled: true }) layout.Settled();
        }
    }
}
