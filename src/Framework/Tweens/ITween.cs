using Engine;

namespace Brix;

/// <summary>
/// Moves a value from a start to an end over a duration, as long as it is enabled. The kinds say which value; this base
/// keeps the time, the direction and the moments at which events run.
/// </summary>
public abstract partial class ITween : Component
{
    private TweenFactor factor = new();
    private float time, perDelta;
    private Action<float>? onEvaluate;

    // The mode it was registered under: the setting may change meanwhile.
    private BehaviourManager.Mode? running;

    public Flag flags { get; set; }
    public BehaviourManager.Mode update { get; set; } = BehaviourManager.Mode.PhysicsStep;

    /// <summary>The value's share of the way at each position; it may overshoot.</summary>
    public Curve _animation { get; set; } = Curve.Line;

    /// <summary>Seconds from enabling until the position moves.</summary>
    public float delay { get; set; }
    public float duration { get; set; } = 1;
    public List<Event> events { get; set; } = [];

    public Flag Flags => flags;
    public bool Forward { get => factor.forward; set => factor.forward = value; }

    public float Duration
    {
        get => duration;
        set
        {
            duration = value;
            perDelta = value > float.Epsilon ? 1 / value : 0;
        }
    }

    /// <summary>Set in the direction of play it is a step with its events; against it only the value follows.</summary>
    public float NormalizedPosition
    {
        get => factor.position;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (value == factor.position) return;
            if (value > factor.position == factor.forward)
            {
                UpdateFactor(value);
                return;
            }
            factor.position = value;
            Evaluate(value);
        }
    }

    /// <summary>Plays on from where it stands.</summary>
    public void Play(bool forward)
    {
        factor.finish = false;
        factor.end = default;
        factor.forward = forward;
        Enabled = true;
    }

    public void PlayForward(float position)
    {
        factor.position = position;
        Play(true);
    }

    public void PlayReserve(float position)
    {
        factor.position = position;
        Play(false);
    }

    public void Toggle() => factor.forward = !factor.forward;

    /// <summary>Shows the value of a position without going there.</summary>
    public void Evaluate(float position) => (onEvaluate ??= Evaluate())(_animation.At(position));

    /// <summary>The event of a moment, made when there is none.</summary>
    public SceneEvent GetEvent(When moment)
    {
        if (First(moment) is { } known) return known;
        var made = new SceneEvent();
        events.Add(new(moment, made));
        return made;
    }

    /// <summary>The kind's own part: what takes the share of the way. Asked for once.</summary>
    protected abstract Action<float> Evaluate();

    protected override void OnEnabled()
    {
        if (duration == 0) return;
        time = 0;
        perDelta = 1 / duration;
        running = update;
        BehaviourManager.AddEvent(update, Tick);
        Evaluate(factor.position);
        First(When.Enabled)?.Raise();
    }

    protected override void OnDisabled()
    {
        if (running is { } mode) BehaviourManager.RemoveEvent(mode, Tick);
        running = null;
        factor.finish = false;
        factor.end = default;
        First(When.Disabled)?.Raise();
    }

    private void Tick(float seconds)
    {
        if (seconds == 0 || running is null) return;
        if (time < delay)
        {
            time += seconds;
            if (time < delay) return;
        }
        UpdateFactor(factor.position + (factor.forward ? perDelta : -perDelta) * seconds);
    }

    private void UpdateFactor(float position)
    {
        factor.end = default;
        factor.SetPosition(position, flags);
        bool finish = factor.finish;
        When end = factor.end;
        Evaluate(factor.position);
        if (finish) Enabled = false;
        if (end == default) return;
        for (int i = 0; i < events.Count; i++)
        {
            if (events[i].when == When.FirstLastPosition || events[i].when == end) events[i].onEvent.Raise();
        }
    }

    private SceneEvent? First(When moment)
    {
        foreach (Event known in events)
        {
            if (known.when == moment) return known.onEvent;
        }
        return null;
    }
}

/// <summary>A tween between two values of one kind.</summary>
public abstract class ITween<T> : ITween
{
    public abstract T From { get; set; }
    public abstract T To { get; set; }

    public void SeValues(T from, T to)
    {
        From = from;
        To = to;
    }
}
