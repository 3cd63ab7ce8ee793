namespace Brix.IdleGame;

/// <summary>A skill that fires a projectile and has a cooldown, which runs from the start of each play.</summary>
public abstract class SkillRangeInterval : SkillRangeBehaviour, IInterval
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

    /// <summary>The target when it is within the attack range, else none.</summary>
    public CreatureBehaviour? CheckTarget(CreatureBehaviour? target) =>
        Collision.Range(Owner.Position, AttackRange, target) ? target : null;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        UpdateSkillTime();
    }
}
