namespace Brix.IdleGame;

/// <summary>
/// A buff that a skill has put on a creature. It remembers by how much it changed the "버프_" stats and takes exactly
/// that back at its end or the creature's death; it is just forgotten when those stats are gone anyway.
/// </summary>
public sealed class BuffInteract : IDisposable
{
    private const string Prefix = "버프_";

    private readonly PropertyController stats;
    private CreatureController? controller;

    public BuffInteract(SkillBehaviour skill, CreatureController target)
    {
        CreatureBehaviour creature = target.Creature;
        Blackboard.Interaction.Last.Clear();
        skill.Interact(creature);
        controller = target;
        stats = target.Properties;
        Properties = [];

        creature.onRelease.Add(Clear);
        creature.AddEvent(CreatureTrigger.Restore, OnRestore);
        creature.AddEvent(CreatureTrigger.DeadTrigger, OnDead);
        stats.Disposed += Clear;

        foreach ((string key, Blackboard.Interaction change) in Blackboard.Interaction.Last)
            if (key.StartsWith(Prefix, StringComparison.Ordinal)) Properties[key] = change.chg;
        foreach (string key in Properties.Keys) stats.UpdatedEvent(key);

        if (!CreaturesBuffs.TryGetValue(target, out List<BuffInteract>? buffs)) CreaturesBuffs[target] = buffs = [];
        buffs.Add(this);
    }

    /// <summary>The buffs that are in force, for every creature that has any.</summary>
    public static Dictionary<CreatureController, List<BuffInteract>> CreaturesBuffs { get; } = [];

    /// <summary>The change it made to each stat; none once it has ended.</summary>
    public DictionaryObject? Properties { get; private set; }

    /// <summary>Nothing to do: each buff hears of its creature's release by itself.</summary>
    public static void ReleaseBuffs(CreatureController controller) { }

    /// <summary>Nothing to do: each buff hears of its creature's revival by itself.</summary>
    public static void RestoreBuffs(CreatureController controller) { }

    /// <summary>Rebuilds a creature's stats with its buffs, which go on.</summary>
    public static void Keep(CreatureController? controller, Action rebuild)
    {
        BuffInteract[] running = controller is not null && CreaturesBuffs.TryGetValue(controller, out var buffs)
            ? [.. buffs] : [];
        foreach (BuffInteract buff in running) buff.stats.Disposed -= buff.Clear;
        rebuild();
        foreach (BuffInteract buff in running)
        {
            buff.stats.Disposed += buff.Clear;
            foreach ((string key, object? change) in buff.Properties!)
                buff.stats.AddProperty(key, change as IComparable);
        }
    }

    /// <summary>Ends the buff and takes its changes back.</summary>
    public void Dispose()
    {
        if (Properties is not { } changes) return;
        Clear();
        foreach ((string key, object? change) in changes)
            stats.AddProperty(key, INumerics.Negate(change as IComparable));
    }

    /// <summary>Forgets the buff without taking anything back.</summary>
    public void Clear()
    {
        if (controller is null) return;
        if (CreaturesBuffs.TryGetValue(controller, out List<BuffInteract>? buffs)
            && buffs.Remove(this) && buffs.Count == 0)
            CreaturesBuffs.Remove(controller);

        CreatureBehaviour creature = controller.Creature;
        creature.onRelease.Remove(Clear);
        creature.RemoveEvent(CreatureTrigger.Restore, OnRestore);
        creature.RemoveEvent(CreatureTrigger.DeadTrigger, OnDead);
        stats.Disposed -= Clear;
        controller = null;
        Properties = null;
    }

    public void OnRestore(CreatureBehaviour creature) => Clear();

    private void OnDead(CreatureBehaviour creature)
    {
        if (creature.IsReleasing) Clear();
        else Dispose();
    }
}
