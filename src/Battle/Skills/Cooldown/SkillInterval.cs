/*
 * Keeps no timer of its own: each access wraps Properties in a new Cooldown, so clearing or
 * replacing those values changes the wait too.
 */
namespace Brix.IdleGame;

/// <summary>A skill with a cooldown, which runs from the start of each play.</summary>
public abstract class SkillInterval : SkillBehaviour, IInterval
{
    public event Action? onUpdatedSkillTime;

    public float Interval => Cooldown.Interval;
    public virtual float IntervalLerp => Cooldown.Left;
    public bool IsReadyInterval => Cooldown.IsOver;
    public override bool IsReady => base.IsReady && IsReadyInterval;

    private Cooldown Cooldown => new(Properties);

    public void UpdateSkillTime()
    {
        Cooldown.Begin();
        onUpdatedSkillTime?.Invoke();
    }

    public void ResetSkillTime()
    {
        Cooldown.End();
        onUpdatedSkillTime?.Invoke();
    }

    protected override void OnEnabled()
    {
        // This already runs Attack, so the cooldown is written after the first swing has begun.
        base.OnEnabled();
        UpdateSkillTime();
    }
}
