namespace Brix.IdleGame;

/// <summary>
/// A ranged skill with a cooldown that fires once in a play: at its target or, when that is gone, at the nearest.
/// </summary>
public abstract class SkillSingleShot : SkillRangeInterval
{
    private bool spawn;

    protected IController Controller { get; private set; } = null!;

    public override IProjectile? SpawnProjectile()
    {
        if (spawn) return null;
        spawn = true;
        if (Target is null)
        {
            Target = Controller.GetNearTarget(this);
            Controller.Face(Target);
        }
        return base.SpawnProjectile();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Controller = Object.Get<IController>()!;
    }

    protected override void OnDisabled()
    {
        spawn = false;
        base.OnDisabled();
    }
}
