namespace Engine;

/// <summary>Settles all rectangles below an element in one go.</summary>
// PERF: runs every frame over the whole tree, so it walks arrays, and lists by their index.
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
        List<SceneObject> children = element.ChildList;
        for (int i = 0; i < children.Count; i++) Measure(children[i], axis);
        foreach ((Component part, ILayout layout) in element.Parts?.Layouts ?? [])
            if (part.Enabled) layout.Measure(axis);
    }

    private static void Arrange(SceneObject element, int axis)
    {
        if (!element.Active) return;
        InterfaceParts.Layout[] parts = element.Parts?.Layouts ?? [];
        foreach ((Component part, ILayout layout) in parts)
            if (part.Enabled) layout.Fit(axis);
        foreach ((Component part, ILayout layout) in parts)
            if (part.Enabled) layout.Arrange(axis);
        List<SceneObject> children = element.ChildList;
        for (int i = 0; i < children.Count; i++) Arrange(children[i], axis);
    }

    private static void Finish(SceneObject element)
    {
        if (!element.Active) return;
        List<SceneObject> children = element.ChildList;
        for (int i = 0; i < children.Count; i++) Finish(children[i]);
        foreach ((Component part, ILayout layout) in element.Parts?.Layouts ?? [])
            if (part.Enabled) layout.Settled();
    }
}
