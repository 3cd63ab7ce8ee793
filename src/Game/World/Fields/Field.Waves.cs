using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix.Q5;

public sealed partial class Field
{
    private const float FadeInSeconds = .5f;

    /// <summary>How far behind the middle every second group of a sequence appears.</summary>
    private const float SequenceDepth = 2;

    private static readonly Wait betweenGroups = new Wait.Seconds(1);

    private Routine? sequence;
    private bool spawing;

    /// <summary>Waves bring no monsters, until the field is released: a script places its own.</summary>
    public bool disableSpawnMonsters { get; set; }

    public int totalMonster { get; private set; }

    /// <summary>The waves that have been spawned on this field.</summary>
    public int spawnMonstersCount { get; private set; }

    /// <summary>A monster lives, or a sequence has more to bring.</summary>
    public bool IsMonterExists => Monsters.Count > 0 || spawing;

    /// <summary>Spawns the wave that the player's document names; behind the last one they begin again.</summary>
    public void SpawnMonsters()
    {
        if (disableSpawnMonsters)
        {
            onMonsterSpawned.Raise();
            return;
        }
        var formation = (Formation)Settings.Int("진형");
        List<List<(string, long)>> groups = CurrentWave();
        if (formation == Formation.시퀀스)
        {
            spawing = true;
            sequence = Run(SpawnSequence(groups));
            return;
        }
        SpawnGroup([.. groups.SelectMany(group => group)], formation, CaclSpawnPosition() with { Z = 0 });
        EndSpawning();
    }

    /// <summary>Ends the wave at once.</summary>
    public void AllMonsterDead()
    {
        StopSequence();
        if (Monsters.Count == 0) onMonsterExterminate.Raise();
        else
        {
            foreach (CreatureBehaviour monster in LastToFirst(Monsters)) monster.Controller.TryDead();
        }
    }

    internal Vector3 CaclSpawnPosition() => spawnMonstersCount == 0 ? Vector3.Zero : PartyFront();

    /// <summary>Of those on the hero's side of the field, where the one nearest to the middle stands.</summary>
    internal static Vector3 PartyFront()
    {
        if (Player.Creature is not { } hero) return Vector3.Zero;
        Vector3 front = hero.Position;
        bool right = front.X > 0;
        foreach (CreatureBehaviour partner in Party.Partners)
        {
            float x = partner.Position.X;
            if (right ? x > 0 && x < front.X : x < 0 && x > front.X) front.X = x;
        }
        return front;
    }

    /// <summary>One group for each kind of monster.</summary>
    private List<List<(string, long)>> CurrentWave()
    {
        ListReader kinds = BattleField.List("몬스터", false);
        ListReader wave = Waves.List(Waves.Count > 0 ? Player.BattleIndex % Waves.Count : Player.BattleIndex);
        List<List<(string, long)>> groups = [];
        for (int i = 0; i < wave.Count; i++)
            groups.Add([.. Enumerable.Repeat((kinds.String(2 * i, "")!, kinds.Long(2 * i + 1)), wave.Int(i))]);
        return groups;
    }

    private IEnumerator<Wait?> SpawnSequence(List<List<(string, long)>> groups)
    {
        float x = spawnMonstersCount > 0 && Player.Creature is { Position.X: >= 0 } ? -CaclSpawnPosition().X : 1;
        for (int i = 0; i < groups.Count; i++)
        {
            if (groups[i].Count == 0) continue;
            if (i > 0) yield return betweenGroups;
            bool even = i % 2 == 0;
            if (even) x = -x;
            SpawnGroup(groups[i], Formation.쐐기꼴, new(x, 0, even ? 0 : SequenceDepth));
        }
        spawing = false;
        EndSpawning();
    }

    private void SpawnGroup(List<(string, long)> group, Formation formation, Vector3 centre)
    {
        if (group.Count == 0) return;
        foreach (CreatureBehaviour monster in Manager.Instance.SpawnMonster(centre, Object, formation, group))
        {
            Monsters.Add(monster);
            monster.FSM!.Transition(BlackboardQ5.Event.시작);
            monster.AddEvent(CreatureTrigger.DeadTrigger, OnDeadMonster);
            monster.Controller.Look(centre);
            monster.Controller.MaterialEffect?.AlphaFadeIn(FadeInSeconds, BlackboardQ5.ShaderPropertyTintColor, false);
            Publish(monster, monster.Object.Name);
        }
    }

    private void EndSpawning()
    {
        onMonsterSpawned.Raise();
        spawnMonstersCount++;
    }

    /// <summary>Whoever of the wave has not come yet stays away.</summary>
    internal void StopSequence()
    {
        Stop(sequence);
        sequence = null;
        spawing = false;
    }
}
