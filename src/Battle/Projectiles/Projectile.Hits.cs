/*
 * Decides which creatures a projectile hits: direct calls, hitbox tests and arrival all end in
 * Hit, which lets each collider id through once until the set of ids is cleared.
 */
namespace Brix.IdleGame;

public abstract partial class Projectile
{
    private readonly HashSet<int> HitCreatures = [];
    private SkillInteraction interaction;
    private Action<CreatureBehaviour>? hit;

    private bool IsSpent => Has(Option.CollisionOne) && HitCreatures.Count > 0;

    public void SetInteraction(SkillInteraction interaction)
    {
        this.interaction.Dispose();
        this.interaction = interaction;
    }

    public void Hit(CreatureBehaviour? target)
    {
        // Add comes last, so a refused hit leaves no id behind. With CollisionOne the first id
        // recorded blocks all further hits.
        if (target is null || !interaction.IsValid || IsSpent || !HitCreatures.Add(target.Collider.Id)) return;
        interaction.Interact(lookTm, target);
        onHit.Raise(target);
    }

    /// <summary>Hits every creature of its layers in the hitbox.</summary>
    public void TryCollision()
    {
        if (!IsSpent) hitbox?.Hit(LayerMask, hit ??= Hit);
    }

    /// <summary>Lets all creatures be hit again.</summary>
    public void ClearHitCratures() => HitCreatures.Clear();

    private void HitOnArrival()
    {
        // The target goes before the hitbox test, so with CollisionOne it is preferred to others
        // standing in reach.
        if (TargetCreature is { } aimedAt && (Has(Option.CollisionAlways) || Touches(aimedAt))) Hit(aimedAt);
        TryCollision();
    }

    private bool Touches(CreatureBehaviour creature) =>
        hitbox is not null && (creature.Team.layerMask & LayerMask) != 0 && hitbox.Hit(creature);
}
