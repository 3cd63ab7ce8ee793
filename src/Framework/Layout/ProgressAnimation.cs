using Engine;

namespace Brix;

/// <summary>A bar that moves to its value. It is enabled only while it moves.</summary>
public sealed class ProgressAnimation : Progress
{
    private float goal, waiting;

    /// <summary>The directions in which it moves; in the others it jumps.</summary>
    [Flags]
    public enum Flag { Forward = 1, Backward = 2 }

    public Flag flag { get; set; }

    /// <summary>Seconds before it moves.</summary>
    public float wait { get; set; }

    /// <summary>Seconds for the whole way from 0 to 1.</summary>
    public float duration { get; set; } = 1;

    /// <summary>Raised with the value shown.</summary>
    public SceneEvent<float> onUpdate { get; } = new();

    public override float Value
    {
        get => base.Value;
        set
        {
            float now = base.Value;
            goal = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (!Stands) Show(goal);
            else if (value != now && flag.HasFlag(now > value ? Flag.Backward : Flag.Forward)) Enabled = true;
            else Jump();
        }
    }

    public override void Initialize()
    {
        Value = start;
        Jump();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        goal = start;
        Jump();
    }

    protected override void OnEnabled() => waiting = wait;
    protected override void OnDisabled() => Show(goal);

    protected override void OnFrame(float delta)
    {
        if (delta == 0) return;
        if (waiting > 0 && (waiting -= delta) > 0) return;
        float now = base.Value, step = delta / duration;
        float next = now < goal ? MathF.Min(now + step, goal) : MathF.Max(now - step, goal);
        if (next == goal) Enabled = false;
        else Show(next);
        onUpdate.Raise(next);
    }

    // On an object that is switched off, disabling runs no hook that would show the goal.
    private void Jump()
    {
        Enabled = false;
        Show(goal);
    }
}
