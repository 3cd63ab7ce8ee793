using System.Numerics;
using Brix.IdleGame;

namespace Brix.Q5;

public sealed partial class Field
{
    private const int Usual = 10;

    /// <summary>The names under which the stats of creatures stand in the data tree's "Field".</summary>
    private readonly Dictionary<CreatureBehaviour, string> keys = [];
    private DictionaryObject published = [];

    /// <summary>The living ones.</summary>
    public List<CreatureBehaviour> Monsters { get; } = new(Usual);

    /// <summary>Monsters that have fallen and are still to be seen.</summary>
    public List<CreatureBehaviour> Deadings { get; } = new(Usual);

    /// <summary>All who are no monsters: hero, partners, summons, a script's cast.</summary>
    public List<CreatureBehaviour> AddCreatures { get; } = new(Usual);

    /// <summary>Those of the added ones that end with the field.</summary>
    public List<CreatureBehaviour> ExtraCreatures { get; } = new(Usual);

    public IEnumerable<CreatureBehaviour> Creatures => Monsters.Concat(AddCreatures);

    public int deadMonster { get; private set; }

    internal bool HasBoss
    {
        get
        {
            // PERF: asked every frame.
            for (int i = 0; i < Monsters.Count; i++)
                if (Manager.Instance.Bosses.ContainsKey(Monsters[i].Data.name)) return true;
            return false;
        }
    }

    /// <summary>One monster outside of any wave; none for a name that the catalogue doesn't know.</summary>
    public CreatureBehaviour? SpawnMonster(string name, long level, Vector3 position, Quaternion rotation)
    {
        if (Manager.Instance.SpawnMonster(name, level, Object, position, rotation) is not { } monster) return null;
        IEnumerable<string> numbered = Enumerable.Range(0, Monsters.Count).Select(i => $"{name}_{i}");
        AddMonster(monster, numbered.FirstOrDefault(key => !published.ContainsKey(key)));
        return monster;
    }

    public void AddMonster(CreatureBehaviour monster, string? fieldName)
    {
        Monsters.Add(monster);
        monster.AddEvent(CreatureTrigger.DeadTrigger, OnDeadMonster);
        monster.SetParent(Object, true);
        Publish(monster, fieldName);
    }

    /// <param name="extra">It is released with the field.</param>
    public void AddCreature(CreatureBehaviour? creature, string? dataKey, bool extra)
    {
        if (creature is null || AddCreatures.Contains(creature)) return;
        AddCreatures.Add(creature);
        if (extra) ExtraCreatures.Add(creature);
        creature.onRelease.Add(() =>
        {
            AddCreatures.Remove(creature);
            ExtraCreatures.Remove(creature);
        });
        creature.SetParent(Object, true);
        Publish(creature, dataKey);
    }

    /// <summary>A copy, for the list changes while its creatures die or are released.</summary>
    private static CreatureBehaviour[] LastToFirst(List<CreatureBehaviour> creatures) =>
        [.. Enumerable.Reverse(creatures)];

    private void OnDeadMonster(CreatureBehaviour monster)
    {
        // The whole scene goes down.
        if (!EnabledInHierarchy) return;
        deadMonster++;
        Monsters.Remove(monster);
        monster.AddEvent(CreatureTrigger.Restore, OnRestoreMonster, once: true);
        Deadings.Add(monster);
        monster.onRelease.Add(() => Deadings.Remove(monster));
        Withdraw(monster);
        onMonsterDead.Raise(monster);
        if (!IsMonterExists) onMonsterExterminate.Raise();
    }

    private void OnRestoreMonster(CreatureBehaviour monster)
    {
        deadMonster--;
        monster.AddEvent(CreatureTrigger.DeadTrigger, OnDeadMonster);
        Publish(monster, keys.GetValueOrDefault(monster, monster.Object.Name));
        Monsters.Add(monster);
        Deadings.Remove(monster);
    }

    /// <summary>The entry lasts while the creature lives.</summary>
    private void Publish(CreatureBehaviour creature, string? key)
    {
        if (string.IsNullOrEmpty(key)) return;
        if (!keys.ContainsKey(creature))
        {
            creature.AddEvent(CreatureTrigger.Restore, Show);
            creature.onRelease.Add(() => keys.Remove(creature));
        }
        keys[creature] = key;
        Show(creature);
    }

    private void Show(CreatureBehaviour creature)
    {
        published[keys[creature]] = creature.Properties;
        creature.RemoveEvent(CreatureTrigger.DeadTrigger, Withdraw);
        creature.AddEvent(CreatureTrigger.DeadTrigger, Withdraw);
    }

    /// <summary>An entry that another creature has taken over meanwhile stays.</summary>
    private void Withdraw(CreatureBehaviour creature)
    {
        if (keys.TryGetValue(creature, out string? key) && published.Dictionary(key, false) == creature.Properties)
            published.Remove(key);
    }

    private void ReleaseCreatures(bool inSight)
    {
        foreach (CreatureBehaviour monster in LastToFirst(Monsters))
        {
            monster.RemoveEvent(CreatureTrigger.DeadTrigger, OnDeadMonster);
            monster.Release();
        }
        Monsters.Clear();
        if (!inSight)
            foreach (CreatureBehaviour fallen in LastToFirst(Deadings)) fallen.Release();
        ReleaseExtras();
    }

    internal void ReleaseExtras()
    {
        foreach (CreatureBehaviour extra in LastToFirst(ExtraCreatures)) extra.Release();
        ExtraCreatures.Clear();
    }
}
