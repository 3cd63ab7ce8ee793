/*
 * Calls a component's hooks, leaving out those its class does not override and logging what one
 * throws. Settle and Release send their hooks through Guard, which tests them against the mask in
 * Hooks. Find builds that mask by reflection once per type, and each component then keeps its own
 * copy. Start takes a component from Created to Started only while it is switched on.
 */
using System.Reflection;

namespace Engine;

public abstract partial class Component
{
    /// <summary>
    /// Find puts "On" before each name to get its method, so a member and its virtual method must
    /// be renamed together.
    /// </summary>
    [Flags]
    internal enum Hook
    {
        Created = 1, Enabled = 2, Started = 4, Frame = 8, LateFrame = 16,
        Step = 32, Disabled = 64, Destroyed = 128, Pause = 256, Quit = 512,
    }

    private static readonly Dictionary<Type, Hook> Overridden = [];

    /// <summary>The hooks that the component's class has taken over; the others are never called.</summary>
    internal Hook Hooks
    {
        get
        {
            if (field == 0) field = Find(GetType());
            return field;
        }
    }

    /// <summary>Where the component stands in the lists of the loop, so that it never joins one twice.</summary>
    internal Hook Joined;

    internal bool IsStarted => stage == Stage.Started;

    internal void Start()
    {
        if (stage != Stage.Created || !on) return;
        // Set before the hook runs, so neither a nested call nor a failing OnStarted leads to a
        // second start.
        stage = Stage.Started;
        Guard(Hook.Started);
    }

    /// <summary>Runs one hook. A failing one is logged and costs only itself.</summary>
    internal void Guard(Hook hook, float delta = 0, bool paused = false)
    {
        if ((Hooks & hook) == 0) return;
        try
        {
            switch (hook)
            {
                case Hook.Created: OnCreated(); break;
                case Hook.Enabled: OnEnabled(); break;
                case Hook.Started: OnStarted(); break;
                case Hook.Frame: OnFrame(delta); break;
                case Hook.LateFrame: OnLateFrame(delta); break;
                case Hook.Step: OnStep(delta); break;
                case Hook.Disabled: OnDisabled(); break;
                case Hook.Destroyed: OnDestroyed(); break;
                case Hook.Pause: OnPause(paused); break;
                case Hook.Quit: OnQuit(); break;
            }
        }
        catch (Exception e)
        {
            Log.Error(e, Object);
            OnHookFailed();
        }
    }

    private static Hook Find(Type type)
    {
        if (Overridden.TryGetValue(type, out Hook found)) return found;
        // A bit that no hook uses keeps the mask from being 0, which Hooks reads as not looked up
        // yet. A class that overrides only OnFrame gets 1 << 30 | 8.
        found = (Hook)(1 << 30);
        foreach (Hook hook in Enum.GetValues<Hook>())
        {
            MethodInfo method = type.GetMethod(
                "On" + hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic,
                hook switch
                {
                    Hook.Frame or Hook.LateFrame or Hook.Step => [typeof(float)],
                    Hook.Pause => [typeof(bool)],
                    _ => [],
                })!;
            if (method.DeclaringType != typeof(Component)) found |= hook;
        }
        return Overridden[type] = found;
    }
}
