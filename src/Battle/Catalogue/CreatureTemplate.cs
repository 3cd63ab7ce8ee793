using Engine;
using static Brix.BlackboardQ5;

namespace Brix.IdleGame;

/// <summary>
/// The blueprint of every creature: its parts, and what its states and the blows on it look and sound like.
/// </summary>
public static class CreatureTemplate
{
    private const string Critical = "치명타";

    private static readonly (string State, int Clip)[] stateClips =
        [(State.정지, Clips.Idle), (State.이동, Clips.Move), (State.스턴, Clips.Stun)];

    /// <param name="withModel">False for one that is given its model at each spawn.</param>
    public static void Build(SceneObject root, CreatureData data, float figureScale, float hitShare, bool withModel)
    {
        // Queries read the layer of the collider's object, so nothing that is drawn may share it.
        SceneObject facing = new("Facing", root);
        // It is hit where it is seen; the rest of its radius is the room that keeps a fight readable.
        CylinderCollider collider = new() { Radius = data.radius * hitShare, Height = data.height };
        CreatureBehaviour creature = root.Add(new CreatureBehaviour { Data = data, Collider = collider });
        root.Add(collider);
        creature.AddModel(facing.Transform);

        CreatureController controller = data.skills.Exists(skill => skill is HealingData)
            ? root.Add<HealerController>()
            : root.Add<CreatureController>();
        controller.animationEvent |= CreatureController.BindEvent.Impacted;

        foreach (SkillData skill in data.skills)
        {
            SkillBehaviour behaviour = skill.AddTo(root, facing);
            // The hero has at hand only what the player chose.
            behaviour.Select = data.name != CreatureData.Hero;
            creature.Skills.Add(new(behaviour));
        }

        if (withModel) controller.Model = ModelTemplate.Build(new("Model", root), data.figure, figureScale);
        Bind(creature, controller);
    }

    /// <summary>The stars that circle over the stunned.</summary>
    public static void BuildStars(SceneObject root, float figureScale)
    {
        root.Add<BrixObject>();
        SceneObject picture = new("Picture", root) { Layer = Layer.Field };
        picture.Add<EffectRenderer>(e =>
        {
            e.Effect = "stun";
            e.Scale = figureScale;
            e.SortingOrder = 10;
        });
        picture.Add<Upright>();
    }

    private static void Bind(CreatureBehaviour creature, CreatureController controller)
    {
        foreach ((string state, int clip) in stateClips)
            creature.GetStateEvent(state).onEnter.Bind(() => { if (!creature.IsDead) controller.Animation(clip); });
        creature.GetStateEvent(State.죽음).onEnter.Bind(() => Fall(controller));
        creature.BindEvent(CreatureTrigger.Restore, _ => { if (creature.IsDead) controller.Animation(Clips.Idle); });

        creature.BindInteractEvent(Property.생명력, Interaction.Trigger.감소, () => Hurt(controller));
        creature.BindInteractEvent(Property.생명력, Interaction.Trigger.감소 | Interaction.Trigger.Zero, controller.TryDead);
    }

    private static void Fall(CreatureController controller)
    {
        if (!controller.Creature.Initialized) return; // somebody who heard of its death has already put it away
        controller.Animation(Clips.Death);
        Audio.Play("death");
    }

    private static void Hurt(CreatureController controller)
    {
        CreatureBehaviour creature = controller.Creature;
        bool critical = Blackboard.Interaction.Last.TryGetValue(Property.생명력, out var blow)
            && blow.roles.Contains(Critical);
        Audio.Play(critical ? "critical" : creature.Data.hitSound);
        controller.MatcapEffect();
        // In any other state the clip would cut a swing or a walk short.
        if (creature.State == State.정지) controller.Animation(Clips.Hurt);
    }
}
