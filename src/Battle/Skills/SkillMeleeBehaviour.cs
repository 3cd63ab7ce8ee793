namespace Brix.IdleGame;

/// <summary>A skill that hits with a hitbox.</summary>
public abstract class SkillMeleeBehaviour : SkillBehaviour
{
    public Hitbox hitbox { get; set; } = null!;

    public void HitTarget()
    {
        if (Target is { } target && hitbox.Hit(target)) Interact(target);
    }
}
