using System.Numerics;
using Brix.IdleGame;
using Brix.Server;
using Engine;

namespace Brix.Q5;

/// <summary>
/// The battlefield on which the player stands: its row, its scenery, and everybody and everything on it.
/// One object serves all fields in turn: <see cref="Create"/>, waves, <see cref="Release"/>. Hero and partners stay.
/// </summary>
public sealed partial class Field : Component, IBrixSpawn
{
    private readonly List<Bag> bags = [];
    private DictionaryObject? battlefield;
    private Action? releaseAll;

    /// <summary>What happens when a kind of field is entered or left.</summary>
    public readonly record struct FieldEntry(BlackboardNet.Map map, SceneEvent onField);

    /// <summary>Runs once, at the next release.</summary>
    public event Action? onReleaseAll
    {
        add => releaseAll += value;
        remove => releaseAll -= value;
    }

    public static Field? Instance { get; private set; }

    /// <summary>The bag of gold that a fallen monster leaves, where gold is paid.</summary>
    public AssetReference dropItem { get; set; }

    /// <summary>Raised with the field's id, as text, when its scenery stands.</summary>
    public SceneEvent<string> onCreated { get; } = new();
    public SceneEvent onMonsterSpawned { get; } = new();
    public SceneEvent<CreatureBehaviour> onMonsterDead { get; } = new();

    /// <summary>No monster is left and none is to come. Added listeners last one field.</summary>
    public SceneEvent onMonsterExterminate { get; } = new();
    public SceneEvent onReleased { get; } = new();

    public List<FieldEntry> onFields { get; } = [];
    public List<FieldEntry> outFields { get; } = [];

    /// <summary>−1 before the first field.</summary>
    public int id { get; private set; } = -1;
    public int ID => id;

    /// <summary>The id as eight hexadecimal digits.</summary>
    public string FieldID { get; private set; } = "";

    /// <summary>The field's row.</summary>
    public DictionaryObject BattleField =>
        battlefield ?? throw new InvalidOperationException("There is no field yet: wait for Field.onCreated.");

    /// <summary>The field is the furthest stage that the player has opened.</summary>
    public bool IsFirstClear { get; private set; }

    /// <summary>The field's id is that of the last stage, or lies behind it.</summary>
    public bool IsEndField { get; private set; }

    public BlackboardNet.Map FieldMap => BlackboardNet.FieldMap(id);

    /// <summary>The chapter of a quest, −1 on any other field.</summary>
    public int QuestChapter => FieldMap == BlackboardNet.Map.Quest ? BlackboardNet.ChapterIndex(id) : -1;

    internal DictionaryReader Settings => BattleField.Dictionary("설정", false);
    internal ListReader Waves => BattleField.List("소환", true);

    public void Create(string id)
    {
        spawnMonstersCount = 0;
        deadMonster = 0;
        BlackboardNet.Map oldMap = BlackboardNet.FieldMap(FieldID), map = BlackboardNet.FieldMap(id);
        bool mapChanged = this.id == -1 || map != oldMap;
        FieldID = id;
        this.id = BlackboardNet.HexToID(id, 0);
        if (mapChanged) RaiseFirst(outFields, oldMap);

        IsFirstClear = id == Stages.Open;
        IsEndField = string.CompareOrdinal(id, Stages.Last) >= 0;
        battlefield = FieldTable.GetField(id);
        totalMonster = Enumerable.Range(0, Waves.Count).Sum(wave => MonstersIn(Waves.List(wave)));
        if (mapChanged) RaiseFirst(onFields, map);

        if (map is BlackboardNet.Map.Stage or BlackboardNet.Map.Quest) onMonsterDead.Add(OnSpawnDropItem);
        LoadScenery();
    }

    /// <summary>All bags fly to the hero.</summary>
    public void ShowGetDropItems()
    {
        foreach (Bag bag in bags) bag.FaceToPlayer();
    }

    /// <param name="inSight">Those who have fallen last are left to dissolve.</param>
    public void Release(bool inSight = false)
    {
        StopSequence();
        disableSpawnMonsters = false;
        onMonsterDead.Remove(OnSpawnDropItem);
        OnceList.Run(ref releaseAll);
        ReleaseCreatures(inSight);
        onMonsterExterminate.ClearAdded();
        onReleased.Raise();
    }

    protected override void OnCreated()
    {
        Instance = this;
        published = Data.Root.Dictionary("Field", true);
        foreach (CreatureBehaviour member in Party.Members) AddCreature(member, "", extra: false);
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    internal static void Reset()
    {
        Instance = null;
        Data.Root.Remove("Field");
    }

    internal static int MonstersIn(ListReader wave) =>
        Enumerable.Range(0, wave.Count).Sum(kind => (int)wave.Long(kind));

    private static void RaiseFirst(List<FieldEntry> entries, BlackboardNet.Map map) =>
        entries.Find(entry => entry.map == map).onField?.Raise();

    private void OnSpawnDropItem(CreatureBehaviour monster)
    {
        if (!dropItem.HasKey) return;
        Vector3 above = monster.Position.AddY(monster.Data.height);
        var bag = (Bag)BrixPoolManager.Spawn(this, dropItem, Object, above, Quaternion.Identity);
        bags.Add(bag);
        bag.onRelease.Add(() => bags.Remove(bag));
    }
}
