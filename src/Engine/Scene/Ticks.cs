namespace Engine;

/// <summary>The components that the loop calls, in the order in which they were enabled.</summary>
internal static class Ticks
{
    private static readonly List<Component> Starting = [], Frame = [], Late = [], Step = [];
    private static int started;

    /// <summary>
    /// Enters an enabled component into the lists of the hooks it has. Leaving is left to the lists themselves.
    /// </summary>
    public static void Join(Component component)
    {
        if (!component.IsStarted) Join(component, Component.Hook.Started, Starting);
        if ((component.Hooks & Component.Hook.Frame) != 0) Join(component, Component.Hook.Frame, Frame);
        if ((component.Hooks & Component.Hook.LateFrame) != 0) Join(component, Component.Hook.LateFrame, Late);
        if ((component.Hooks & Component.Hook.Step) != 0) Join(component, Component.Hook.Step, Step);
    }

    /// <summary>
    /// Starts what was enabled since; components that a start brings in are started too. A start may ask for it again.
    /// </summary>
    public static void RunStarts()
    {
        while (started < Starting.Count)
        {
            Component next = Starting[started++];
            next.Joined &= ~Component.Hook.Started;
            next.Start();
        }
        Starting.Clear();
        started = 0;
    }

    public static void RunFrame(float delta) => Run(Frame, Component.Hook.Frame, delta);
    public static void RunLate(float delta) => Run(Late, Component.Hook.LateFrame, delta);
    public static void RunStep(float step) => Run(Step, Component.Hook.Step, step);

    public static void Reset()
    {
        Starting.Clear();
        started = 0;
        Frame.Clear();
        Late.Clear();
        Step.Clear();
    }

    private static void Join(Component component, Component.Hook hook, List<Component> list)
    {
        if ((component.Joined & hook) != 0) return;
        component.Joined |= hook;
        list.Add(component);
    }

    /// <summary>Calls those that stood in the list at its start, and drops those that are no longer enabled.</summary>
    private static void Run(List<Component> list, Component.Hook hook, float delta)
    {
        int count = list.Count, kept = 0;
        for (int i = 0; i < count; i++)
        {
            Component component = list[i];
            if (component.EnabledInHierarchy && component.IsStarted) component.Guard(hook, delta);
            if (component.EnabledInHierarchy) list[kept++] = component;
            else component.Joined &= ~hook;
        }
        list.RemoveRange(kept, count - kept);
    }
}
