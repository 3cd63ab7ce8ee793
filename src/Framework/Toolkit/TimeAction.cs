using Engine;

namespace Brix;

/// <summary>Raises events one after the other at their times.</summary>
public class TimeAction : Component
{
    public readonly record struct Event(float time, SceneEvent onEvent);

    /// <summary>A step is a float, and may be a hair shorter than it is meant to be.</summary>
    private const double Rounding = 1 + 1e-6;

    private int next;

    // Doubles, so that sixty steps make a second.
    private double time;
    private bool started, run;

    /// <summary>Whose seconds count.</summary>
    public BehaviourManager.Mode update { get; set; } = BehaviourManager.Mode.PhysicsStep;
    public bool playOnEnable { get; set; }

    /// <summary>The earliest first.</summary>
    public List<Event> times { get; set; } = [];

    /// <summary>The time of the last event.</summary>
    public float Length => times is [.., var last] ? last.time : 0;

    /// <summary>Setting it on a running action changes nothing: it does not start over.</summary>
    public bool Running
    {
        get => run;
        set
        {
            if (run == value) return;
            if (value) Begin();
            else
            {
                run = false;
                BehaviourManager.RemoveEvent(update, Tick);
            }
        }
    }

    public void Play() => Running = true;

    protected override void OnStarted()
    {
        started = true;
        if (playOnEnable) Running = true;
    }

    protected override void OnEnabled()
    {
        if (playOnEnable && started) Running = true;
    }

    protected override void OnDisabled() => Running = false;

    private void Begin()
    {
        next = 0;
        time = 0;
        if (times.Count == 0) return;
        if (times[0].time == 0) times[next++].onEvent.Raise();
        // The event may have begun it anew.
        if (run || Length <= 0) return;
        run = true;
        BehaviourManager.AddEvent(update, Tick);
    }

    private void Tick(float seconds)
    {
        time += seconds;
        while (run && next < times.Count && time * Rounding >= times[next].time) times[next++].onEvent.Raise();
        if (run && next >= times.Count) Running = false;
    }
}
