using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix.Q5;

/// <summary>
/// The catalogue of all that can fight: it spawns creatures from their pools, works out their stats and lays out waves.
/// It starts the battle clock, and lives for the whole run.
/// </summary>
public sealed partial class Manager : InitializeAsset, IBrixSpawn
{
    private readonly Dictionary<string, CreatureComponent> components = [];
    private Action? releaseAll;

    public event Action? onReleaseAll
    {
        add => releaseAll += value;
        remove => releaseAll -= value;
    }

    public static Manager Instance { get; private set; } = null!;

    public IReadOnlyDictionary<string, CreatureComponent> CreatureComponents => components;
    public Dictionary<string, Character> Characters { get; } = [];
    public Dictionary<string, Character> Bosses { get; } = [];
    public IReadOnlyList<CreatureSpawn> Creatures => creatures;

    /// <summary>Strips stats down to their nested dictionaries; where there are none yet, new ones are made.</summary>
    public static DictionaryObject ClearProperties(ref DictionaryObject? properties) =>
        properties = ClearProperties(properties);

    public static DictionaryObject ClearProperties(DictionaryObject? properties)
    {
        properties ??= [];
        foreach (string key in properties.Keys.ToArray())
            if (properties[key] is not DictionaryObject) properties.Remove(key);
        return properties;
    }

    public override void Initialize()
    {
        Instance = this;
        if (IdleGame.Timer.Frame < 0) IdleGame.Timer.Initialize();
        if (creatures.Count == 0) ReadContent();

        foreach (CreatureSpawn creature in creatures)
        {
            string name = creature.table.Name;
            PropertiesSetup setup = propertiesSetup.Find(known => creature.table.Contains(known.key.Keys))
                ?? throw new InvalidDataException($"No stat formulas are set up for the creature \"{name}\".");
            if (!components.TryAdd(name, new(FSM(name), creature.table, creature.pawn, setup.properties)))
                throw new InvalidDataException($"There are two creatures \"{name}\".");
        }
        foreach (Character character in characters) Characters.Add(character.table.Name, character);
        foreach (Character boss in bosses) Bosses.Add(boss.table.Name, boss);
    }

    public CreatureData GetCreatureData(string name)
    {
        if (IdleGame.Creatures.Data.TryGetValue(name, out CreatureData? known)) return known;
        CreatureData data = creatures.Find(creature => creature.table.Name == name)?.data ?? throw Unknown(name);
        data.Initialize();
        return data;
    }

    public FSM FSM(string name) =>
        FSMArray.Find(entry => entry.table.Any(path => path.Name == name))?.fsm ?? defaultFSM;

    /// <summary>
    /// Runs the creature's formulas. With a detector their results follow what they read from then on.
    /// </summary>
    public DictionaryObject InitializeProperties(
        string name, DictionaryObject properties, PropertyController? dataEvent = null)
    {
        dataEvent?.Dispose();
        if (!components.TryGetValue(name, out CreatureComponent? component)) return properties;
        properties["Table"] = component.table;
        component.operations.Evaluation(properties.ToParameters(), properties, dataEvent);
        return properties;
    }

    public DictionaryObject InitializeMonsterProperties(string name, long lv, DictionaryObject? properties = null)
    {
        properties = ClearProperties(properties);
        properties["LV"] = lv;
        return InitializeProperties(name, properties);
    }

    /// <summary>A creature without stats, held until it is sent "시작". None for a name that is not catalogued.</summary>
    public CreatureBehaviour? Spawn(
        string name, TeamLayer team, SceneObject? parent, Vector3 position, Quaternion rotation)
    {
        if (Take(name, parent, position) is not { } creature) return null;
        creature.Rotation = rotation;
        creature.Team = team;
        Characters.GetValueOrDefault(name)?.SetModel(creature);
        return creature;
    }

    public CreatureBehaviour? Spawn(
        string name, Team team, SceneObject? parent, Vector3 position, Quaternion rotation) =>
        Spawn(name, new TeamLayer(team), parent, position, rotation);

    /// <summary>At the origin, and on no team.</summary>
    public CreatureBehaviour? Spawn(string name, SceneObject? parent)
    {
        if (Take(name, parent, Vector3.Zero) is not { } creature) return null;
        Characters.GetValueOrDefault(name)?.SetModel(creature);
        return creature;
    }

    public CreatureBehaviour? SpawnMonster(string name, long lv, SceneObject? parent, Vector3 coor, Quaternion rotation)
    {
        if (Spawn(name, Team.Outside, parent, coor, rotation) is not { } monster) return null;
        monster.Properties = InitializeMonsterProperties(name, lv);
        return monster;
    }

    public void ReleaseAllCreatures()
    {
        Action? releases = releaseAll;
        releaseAll = null;
        releases?.Invoke();
    }

    internal static void Reset() => Instance = null!;

    private static KeyNotFoundException Unknown(string name) =>
        new($"There is no creature \"{name}\" in the catalogue.");

    private CreatureBehaviour? Take(string name, SceneObject? parent, Vector3 position)
    {
        if (!components.TryGetValue(name, out CreatureComponent? component)) return null;
        var creature = (CreatureBehaviour)BrixPoolManager.Spawn(
            this, component.asset, parent, position, Quaternion.Identity);
        creature.Object.Name = name;
        creature.FSM = component.fsm;
        return creature;
    }
}
