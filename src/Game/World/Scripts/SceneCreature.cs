using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// A creature that a script has placed, as it was last seen, so that it can be spawned again.
/// The class finds the creatures that a script names, and keeps all else that lives as long as the script.
/// </summary>
public sealed partial class SceneCreature
{
    private static readonly Dictionary<string, SceneCreature> CacheCreatures = [];
    private static readonly List<CreatureController> Undeads = [];
    private static readonly Dictionary<string, (Action<float> Check, Action<bool>? Removed)> Updates = new(4);

    private readonly CreatureReference creature;
    private TeamLayer team;
    private DictionaryObject? properties;
    private SceneObject? parent;
    private Vector3 position;
    private Quaternion rotation;

    private SceneCreature(CreatureBehaviour placed)
    {
        creature = new(deadTrigger: true, placed);
        Remember(placed);
    }

    public static bool ExistUpdate => Updates.Count > 0;

    /// <summary>None once it has died or is released.</summary>
    public CreatureBehaviour? Creature => creature.Creature;

    public static void Place(string model, CreatureBehaviour creature) => CacheCreatures[model] = new(creature);

    /// <summary>Makes all mortal again, and takes the living that the script has placed off the field.</summary>
    public static void Clear()
    {
        foreach (CreatureController undead in Undeads.ToArray()) AddUndead(undead, false);
        foreach (SceneCreature placed in CacheCreatures.Values) placed.Creature?.Release();
        CacheCreatures.Clear();
    }

    public static void AddUndead(CreatureController? creature, bool add)
    {
        if (!creature.Alive() || add == Undeads.Contains(creature)) return;
        creature.AddDeadCheck(NeverDies, add);
        if (!add)
        {
            Undeads.Remove(creature);
            return;
        }
        Undeads.Add(creature);
        creature.Creature.onRelease.Add(() => AddUndead(creature, false));
    }

    /// <summary>Runs a check at the end of every frame, in place of the one that had this key.</summary>
    /// <param name="removed">Called when the check goes; with true if that is because the run has ended.</param>
    public static void AddUpdate(string key, Action<float> action, Action<bool>? removed = null)
    {
        RemoveUpdate(key);
        BehaviourManager.AddEvent(BehaviourManager.Mode.EndOfFrame, action);
        Updates[key] = (action, removed);
    }

    public static void RemoveUpdate(string key) => RemoveUpdate(key, runEnded: false);

    public static void RemoveUpdateAll()
    {
        foreach (string key in Updates.Keys.ToArray()) RemoveUpdate(key, runEnded: true);
    }

    public void UpdateTransform()
    {
        if (Creature is { } living) Remember(living);
    }

    internal static void Reset()
    {
        foreach (var update in Updates.Values)
            BehaviourManager.RemoveEvent(BehaviourManager.Mode.EndOfFrame, update.Check);
        Updates.Clear();
        CacheCreatures.Clear();
        Undeads.Clear();
    }

    private static bool NeverDies() => false;

    private static void RemoveUpdate(string key, bool runEnded)
    {
        if (!Updates.Remove(key, out var update)) return;
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.EndOfFrame, update.Check);
        update.Removed?.Invoke(runEnded);
    }

    private void Remember(CreatureBehaviour living)
    {
        team = living.Team;
        properties = living.Properties;
        parent = living.Object.Parent;
        position = living.Position;
        rotation = Rotations.Euler(living.Angles);
    }

    private CreatureBehaviour? Respawn(string name)
    {
        if (Q5.Manager.Instance.Spawn(name, team, parent.OrNull(), position, rotation) is not { } again) return null;
        again.Object.Name = name;
        again.Properties = properties;
        Place(name, again);
        return again;
    }
}
