/*
 * Turns a skill's data into a switched-off component on a creature's blueprint. Build adds the
 * component, then BindClip chooses its animation, Equip gives it what its kind hits or fires with,
 * and Bind ties the look's pictures and sounds to the skill's events. Pictures become orders in
 * skill.objects, and the handlers remember them by index, so entries must not be removed or
 * reordered afterwards.
 */
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// Builds one skill into a creature's blueprint: its component, hitbox, projectiles, clip, pictures and sounds.
/// </summary>
internal sealed class SkillTemplate(SkillData data, SceneObject creature, SceneObject facing)
{
    /// <summary>
    /// How much farther than the attack range a swing reaches, so that nobody swings at nothing for ever.
    /// </summary>
    private const float ExtraReach = .2f, FanDegrees = 80;
    private const ObjectSpawn.Option Loose = ObjectSpawn.Option.독립 | ObjectSpawn.Option.수동제거;

    /// <summary>
    /// Set first in Build's callback, because the steps after it read it; null before that.
    /// </summary>
    private SkillBehaviour skill = null!;

    /// <summary>
    /// Used only inside handlers, so the owner is looked up when the event is raised, not while the
    /// blueprint is being built.
    /// </summary>
    private CreatureController Controller => skill.Owner.Controller;

    public SkillBehaviour Build() => creature.Add<SkillBehaviour>(data.BehaviourType, added =>
    {
        skill = added;
        skill.Enabled = false;
        skill.data = data;
        BindClip();
        Equip();
        foreach (SkillLook.Show show in data.Look.Shows) Bind(show);
    });

    private void BindClip()
    {
        if (skill.IsImmediate) return;
        int clip = skill is IInterval or SacrificeBehaviour ? Clips.Cast : Clips.Attack;
        // The other plain attacks set their speed themselves.
        if (skill is AreaAttackBehaviour or ProjectilesBehaviour)
            On(eSkillEvent.Attack).Bind(() => Controller.Pace(skill));
        On(eSkillEvent.Attack).Bind(() => Controller.Animation(clip));
    }

    private void Equip()
    {
        // An AreaAttackBehaviour is a SkillMeleeBehaviour too, so its case must stay ahead of the
        // general one, which would otherwise take it.
        switch (skill)
        {
            case AreaAttackBehaviour area:
                HitboxFan fan = AddHitbox<HitboxFan>(area);
                // Worked out at each enabling, so the fan follows the attack range of that moment:
                // a range of 2 reaches 2.2, over 160 degrees in all.
                On(eSkillEvent.Enable).Bind(() => fan.collider = new(Reach(), new(-FanDegrees, FanDegrees)));
                break;
            case SkillMeleeBehaviour melee:
                HitboxCycle circle = AddHitbox<HitboxCycle>(melee);
                On(eSkillEvent.Enable).Bind(() => circle.radius = Reach());
                break;
            case SkillRangeBehaviour ranged:
                ranged.projectile = Order(0);
                break;
            case ProjectilesBehaviour volley:
                volley.projectiles = [.. Enumerable.Range(0, data.Look.Projectiles.Length).Select(Order)];
                break;
            case HealingAoEBehaviour healing:
                healing.effect = data.Look.Effect?.Asset ?? default;
                On(eSkillEvent.Attack).Bind(healing.SetTargeting);
                break;
            case SatelliteAttackBehaviour strike:
                foreach (SkillPicture picture in data.Look.Strike)
                {
                    // Declared inside the loop, so each handler keeps the index of its own
                    // picture.
                    int index = AddOrder(new(picture.Asset, option: ObjectSpawn.Option.월드좌표 | ObjectSpawn.Option.수동제거));
                    On(eSkillEvent.Impact).Bind(() => strike.SpawnEffect(index));
                }
                break;
        }
    }

    /// <summary>
    /// A picture that repeats stays on the owner until the play ends; the others play out where they began.
    /// </summary>
    private void Bind(SkillLook.Show show)
    {
        if (show.Sound is { } sound) On(show.On).Bind(() => Audio.Play(sound));
        foreach (SkillPicture picture in show.Pictures)
        {
            int index = AddOrder(new(picture.Asset, facing, option: picture.Data.Loop ? 0 : Loose));
            On(show.On).Bind(() => skill.Spawn(index));
        }
    }

    private ObjectSpawn Order(int index)
    {
        // A ranged skill asks for recipe 0 even if the look has none. That is logged and yields an
        // empty order, so the rest of the creature can still be built.
        if (data.Look.Projectiles.ElementAtOrDefault(index) is not { } recipe)
        {
            Log.Error($"The skill \"{data.Name}\" has nothing to fire. Give its record \"projectiles\".");
            return default;
        }
        AssetReference asset = ProjectileTemplate.Add($"Skills/{data.Name}/{index}", recipe, data);
        // What circles its owner goes with him, but doesn't turn with him.
        return recipe.Arm > 0
            ? new(asset, creature, position: recipe.From)
            : new(asset, facing, position: recipe.From, option: Loose);
    }

    private int AddOrder(ObjectSpawn order)
    {
        // The index stays valid for ranged skills because their Objects list puts the projectile
        // after these orders.
        skill.objects.Add(order);
        return skill.objects.Count - 1;
    }

    private T AddHitbox<T>(SkillMeleeBehaviour melee) where T : Hitbox, new() =>
        (T)(melee.hitbox = new SceneObject(data.Name, facing).Add<T>());

    private float Reach() => skill.AttackRange + ExtraReach;

    private SceneEvent On(eSkillEvent type)
    {
        // Adds the entry on first use, so that Find has one to return; later calls for the same
        // type share its event and add handlers to it.
        if (!skill.skillEvents.Exists(known => known.type == type)) skill.skillEvents.Add(new(type));
        return skill.skillEvents.Find(known => known.type == type).onEvent;
    }
}
