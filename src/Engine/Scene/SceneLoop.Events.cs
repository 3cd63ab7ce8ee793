namespace Engine;

public sealed partial class SceneLoop
{
    /// <summary>First in every fixed step, with its length.</summary>
    public event Action<float>? StepHook;
    /// <summary>Last in every fixed step.</summary>
    public event Action<float>? StepEnd;
    /// <summary>
    /// Once a frame in place of the steps while the time scale is 0, for what was promised for the next step.
    /// </summary>
    public event Action? Standstill;

    /// <summary>After the starts, before the components' frame hooks.</summary>
    public event Action<float>? FrameHook;
    /// <summary>Before the components' late hooks.</summary>
    public event Action<float>? LateHook;
    /// <summary>The interface settles its rectangles.</summary>
    public event Action? Layout;
    /// <summary>
    /// The cameras have drawn; the interface draws over them. Not raised while the window is minimised.
    /// </summary>
    public event Action? Draw;
    /// <summary>The picture is complete and readable.</summary>
    public event Action? EndOfFrame;
    /// <summary>The program is about to end; the scenes still stand.</summary>
    public event Action? Quitting;

    // One failing listener is logged and costs only itself.
    private static void Raise(Action? listeners)
    {
        foreach (Action listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(); }
            catch (Exception e) { Log.Error(e); }
        }
    }

    private static void Raise(Action<float>? listeners, float delta)
    {
        foreach (Action<float> listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(delta); }
            catch (Exception e) { Log.Error(e); }
        }
    }
}
