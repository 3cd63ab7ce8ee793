using Brix.IdleGame;
using Brix.Q5;

namespace Brix;

// The player's hero on the field, and the stats of anybody's hero.
public sealed partial class Player
{
    private static readonly string[] codex = ["User", "도감"], skills = ["User", "스킬"];

    /// <summary>None until the game scene has begun with a hero.</summary>
    public static PlayerCharacter? character { get; private set; }

    public static PlayerCharacter? Character => character;
    public static CreatureBehaviour? Creature => character?.Creature;
    public static CreatureController? Controller => character?.controller;

    /// <summary>
    /// Spawns hero and partners, in place of those of an earlier scene. Nothing happens while no hero is chosen.
    /// </summary>
    public static void OnInitialized()
    {
        if (CharacterID.Length == 0) return;
        Build();
        Spawn();
        Partner.Instance.Spawn();
        DataUpdateEvent.Remove(OnCodexChanged, codex);
        DataUpdateEvent.Add(OnCodexChanged, codex);
        DataUpdateEvent.Remove(OnSkillsChanged, skills);
        DataUpdateEvent.Add(OnSkillsChanged, skills);
    }

    /// <summary>Spawns the hero alone; after a release, a fresh one with a fresh and empty set of partners.</summary>
    public static void Spawn()
    {
        if (character is not { IsInitialized: true, controller: null }) Build();
        character!.Spawn(FieldName, BlackboardQ5.Layer.Player, Instance.position, Instance.rotation);
    }

    public static void Release() => Creature?.Release();

    /// <summary>The hero gets all that partners give by being owned; what is for everybody, as a buff.</summary>
    public static DictionaryObject RetentionBuffToPlayerBuff(DictionaryObject retentions)
    {
        DictionaryObject buffs = [];
        foreach ((string key, IComparable? value) in retentions.Numerics)
            buffs.Raise(Partner.SharedBuff(key) ?? key, value);
        return buffs;
    }

    /// <summary>
    /// A hero's stats for his profile, and the model dressed with his items.
    /// Fractions are told as their change against a hero who has nothing.
    /// </summary>
    /// <param name="properties">
    /// The stats of the living hero; without them they are worked out from the document.
    /// </param>
    public static DictionaryObject MakePropertiesAndEquipments(
        DictionaryObject user, DictionaryObject? properties, Model? model = null)
    {
        DictionaryObject shown = Manager.Instance.InitializeProperties(Instance.table.Name, []);
        if (properties is null)
        {
            using var hero = new PlayerCharacter(user, new(user));
            hero.UpdateData();
            properties = hero.Properties;
        }
        ListReader equipped = user.List("장착", false);
        for (int place = 0; place < WornItems; place++)
        {
            if (Inventory.Instance.Worn(equipped, place) is not { } item) continue;
            Inventory.Instance.Equip(item, InventoryEntry(user.Dictionary("인벤토리", false), item).Int(1), null, model);
        }
        foreach ((string key, object? value) in properties)
        {
            shown[key] = shown.TryGetValue(key, out object? plain) && (plain, value) is (double from, double to)
                ? (to - from) / (from == 0 ? 1 : from)
                : value;
        }
        return shown;
    }

    private static void Build()
    {
        character?.Dispose();
        character = new(Data.Root.Dictionary("User", true), Partner.Instance.InitializeCharacter());
    }

    /// <summary>A skill's new level counts at once, not only on the next field.</summary>
    private static void OnSkillsChanged(object? update)
    {
        if (Creature is not { Properties: not null } hero) return;
        foreach (CreatureSkill skill in hero.Skills) skill.behaviour!.RenewProperties();
    }

    private static void OnCodexChanged(object? update)
    {
        if (character is { IsInitialized: true }) character.UpdateCollectionsBuff();
    }
}
