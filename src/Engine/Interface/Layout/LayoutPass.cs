namespace Engine;

/// <summary>Settles all rectangles below an element in one go.</summary>
// PERF: runs every frame over the whole tree, so it walks lists by index: their enumerators would be garbage.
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
        if (element.Parts?.Layouts is not { } parts) return;
        for (int i = 0; i < parts.Count; i++)
            if (parts[i].Part.Enabled) parts[i].Lays.Measure(axis);
    }

    private static void Arrange(SceneObject element, int axis)
    {
        if (!element.Active) return;
        if (element.Parts?.Layouts is { } parts)
        {
            for (int i = 0; i < parts.Count; i++)
                if (parts[i].Part.Enabled) parts[i].Lays.Fit(axis);
            for (int i = 0; i < parts.Count; i++)
                if (parts[i].Part.Enabled) parts[i].Lays.Arrange(axis);
        }
        List<SceneObject> children = element.ChildList;
        for (int i = 0; i < children.Count; i++) Arrange(children[i], axis);
    }

    private static void Finish(SceneObject element)
    {
        if (!element.Active) return;
        List<SceneObject> children = element.ChildList;
        for (int i = 0; i < children.Count; i++) Finish(children[i]);
        if (element.Parts?.Layouts is not { } parts) return;
        for (int i = 0; i < parts.Count; i++)
            if (parts[i].Part.Enabled) parts[i].Lays.Settled();
    }
}
