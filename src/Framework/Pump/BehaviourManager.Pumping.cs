/*
 * Connects the engine's loop to the callbacks registered with AddEvent. Each hook turns one moment
 * of the loop into one or more modes, and Pump hands the seconds to that mode's entry in onEvents.
 * The hooks are set in OnCreated and taken off by Quit or OnDestroyed, so Hook and Unhook must
 * name the same handlers.
 */
using Engine;

namespace Brix;

public sealed partial class BehaviourManager
{
    // Armed by every frame and used up by the first camera that draws.
    private bool beginRenderArmed;

    protected override void OnCreated()
    {
        if (Exists)
            throw new InvalidOperationException(
                $"{this} is a second update pump beside {instance}. Keep one for the whole run.");
        instance = this;
        Scenes.KeepAcrossScenes(Object);
        Hook();
        // Comes last: the registrations that waited check Exists again, and without an instance
        // they would only go back to waiting.
        OnceList.Run(ref onAwaked);
    }

    protected override void OnDestroyed()
    {
        // A second manager, refused in OnCreated, must not unhook the first or clear its
        // callbacks.
        if (instance != this && instance is not null) return;
        Unhook();
        Array.Clear(onEvents);
        ApplicationQuit = true;
    }

    internal static void Reset()
    {
        instance = null;
        ApplicationQuit = false;
        onApplicationQuit = null;
        onAwaked = null;
        fixedOnce.Clear();
        Array.Clear(onEvents);
        FrameTime.Delta = 0;
    }

    private void Hook()
    {
        SceneLoop loop = SceneLoop.Current;
        loop.StepHook += PumpStep;
        loop.Standstill += RunFixedOnce;
        loop.FrameHook += PumpFrame;
        loop.LateHook += PumpLate;
        loop.EndOfFrame += PumpEndOfFrame;
        loop.Quitting += Quit;
        Camera.Beginning += PumpBeginRender;
    }

    private void Unhook()
    {
        SceneLoop loop = SceneLoop.Current;
        loop.StepHook -= PumpStep;
        loop.Standstill -= RunFixedOnce;
        loop.FrameHook -= PumpFrame;
        loop.LateHook -= PumpLate;
        loop.EndOfFrame -= PumpEndOfFrame;
        loop.Quitting -= Quit;
        Camera.Beginning -= PumpBeginRender;
    }

    private void PumpStep(float step)
    {
        FrameTime.Delta = step;
        Pump(Mode.PhysicsStep, step);
        // Follows the callbacks, so one-shot work that they queue still runs in this same step.
        RunFixedOnce();
    }

    private void PumpFrame(float delta)
    {
        FrameTime.Delta = delta;
        Pump(Mode.Frame, delta);
        beginRenderArmed = true;
    }

    private void PumpLate(float delta)
    {
        Pump(Mode.LateFrame, delta);
        Pump(Mode.UnscaledTime, Clock.UnscaledDelta);
        Pump(Mode.UnscaledOrPause, Clock.TimeScale == 0 ? 0 : Clock.UnscaledDelta);
    }

    private void PumpBeginRender(Camera camera)
    {
        if (!beginRenderArmed) return;
        beginRenderArmed = false;
        Pump(Mode.BeginRender, Clock.Delta);
    }

    private void PumpEndOfFrame() => Pump(Mode.EndOfFrame, Clock.Delta);

    private void Quit()
    {
        Unhook();
        Array.Clear(onEvents);
        instance = null;
        // Set before the quit actions run, so that AddEvent and SceneObjectPool.ReleaseAll already
        // do nothing when these call them.
        ApplicationQuit = true;
        OnceList.Run(ref onApplicationQuit);
    }

    private static void RunFixedOnce() => fixedOnce.Run();

    /// <summary>
    /// A failing callback ends the pump of its mode for this time; the next one runs the whole list again.
    /// </summary>
    private static void Pump(Mode mode, float seconds)
    {
        // The delegate is read once and can't change under way: a callback added now waits for the
        // next pump, and a one-time callback can take itself out while it runs.
        try { onEvents[(int)mode]?.Invoke(seconds); }
        catch (Exception fault) { Log.Error(fault); }
    }
}
