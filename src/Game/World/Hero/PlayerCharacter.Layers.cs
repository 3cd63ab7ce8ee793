using System.Globalization;
using Brix.IdleGame;
using Brix.Q5;
using Brix.Server;
using Engine;
using static Brix.StatsExtensions;

namespace Brix;

// Each layer gathers one source of bonuses from the hero's own document. What the tables lack is logged and skipped.
public sealed partial class PlayerCharacter
{
    private const int WornItems = Player.WornItems, Artifacts = 3, CodexRowsPerKind = 1_000_000;
    private const int EntryLevel = 1, EntryRefineLevel = 2, EntryAbilities = 3;

    /// <summary>The items that the model was dressed with, by part.</summary>
    private readonly Dictionary<int, int> items = [];

    /// <summary>
    /// Fills the custom layer of every hero on a field; without a handler that layer is empty.
    /// </summary>
    public static event Action<KeepData>? onCustomBuff;

    public KeepData propertiesEquipments { get; }
    public KeepData propertiesPartnerBuff { get; }
    public KeepData promotionBuff { get; }
    public KeepData collectionBuff { get; }
    public KeepData fiefdomBuff { get; }
    public KeepData abilities { get; }
    public KeepData customBuff { get; }

    private KeepData[] Layers =>
        [
            propertiesEquipments, propertiesPartnerBuff, promotionBuff,
            collectionBuff, fiefdomBuff, abilities, customBuff,
        ];

    private DictionaryReader Document => user;
    private static DictionaryReader Tables => Data.Root;

    /// <summary>Works out all layers and stats anew. Life is full afterwards; the buffs of skills go on.</summary>
    public void UpdateData() => BuffInteract.Keep(controller, Rebuild);

    private void Rebuild()
    {
        Manager.ClearProperties(Properties);
        UpdatedEquipments();
        UpdatePartnerBuffs();
        UpdatePromotionBuff();
        UpdateCollectionsBuff();
        UpdateFiefdomBuff();
        UpdateAbilities();
        if (controller is not null && onCustomBuff is { } fill) fill(customBuff);
        else customBuff.Dispose();

        // Without a creature no formula may stay listening, but the sums of the layers must come back all the same.
        if (controller is null) properties.Dispose();
        Manager.Instance.InitializeProperties(CreatureName, Properties, controller is null ? null : properties);
        if (Creature is { } creature) HPBar.Find(creature)?.OnChangeLife();
    }

    public void UpdatedEquipments() => propertiesEquipments.Refill(UpdateEquipment(user));

    /// <summary>Dresses the hero as the document says, and returns the stats of weapon, shield and cloak.</summary>
    public DictionaryObject UpdateEquipment(DictionaryReader user)
    {
        DictionaryObject stats = [];
        ListReader equipped = user.List("장착");
        Costume = equipped.String((int)EquipIndex.코스튬, "")!;
        for (int place = 0; place < WornItems; place++)
        {
            if (Inventory.Instance.Worn(equipped, place) is { } item) Equip(user.Dictionary("인벤토리"), item, stats);
            else if (place == (int)EquipIndex.망토 && items.Remove(place) && controller?.Model is { } model)
                Player.WearNoCloak(model);
        }
        Helmet = equipped.String((int)EquipIndex.투구, Equipment.DefaultHelmet)!;
        return stats;
    }

    /// <summary>Adds an item's stats, and dresses the hero when it is new on him.</summary>
    public void Equip(DictionaryReader inventory, int itemID, DictionaryObject stats)
    {
        int part = BlackboardNet.ItemPart(itemID);
        Model? undressed = items.GetValueOrDefault(part, -1) == itemID ? null : controller?.Model;
        if (undressed is not null) items[part] = itemID;
        Inventory.Instance.Equip(itemID, Player.InventoryEntry(inventory, itemID).Int(EntryLevel), stats, undressed);
    }

    public void UpdatePartnerBuffs() =>
        propertiesPartnerBuff.Refill(Player.RetentionBuffToPlayerBuff(partner.CurrentRetentionBuffs));

    /// <summary>Only the last step that he has passed counts.</summary>
    public void UpdatePromotionBuff()
    {
        DictionaryObject stats = [];
        DictionaryReader step = Tables.Dictionary("Promotion").Dictionary($"{user.Int("승급진행") - 1}");
        foreach ((string key, IComparable? value) in step.Dictionary("능력치").Numerics) stats[Buff + key] = value;
        promotionBuff.Refill(stats);
    }

    public void UpdateCollectionsBuff()
    {
        DictionaryObject stats = [];
        DictionaryReader codex = Document.Dictionary("도감");
        foreach (string key in codex.Keys)
        {
            ListReader levels = codex.List(key);
            int kind = int.TryParse(key, CultureInfo.InvariantCulture, out int number) ? number : -1;
            for (int i = 0; i < levels.Count; i++)
                if (levels.Int(i) != 0) AddCollection(stats, $"{kind * CodexRowsPerKind + i:D8}", levels.Int(i));
        }
        collectionBuff.Refill(stats);
    }

    public void UpdateFiefdomBuff()
    {
        DictionaryObject stats = [];
        DictionaryReader buildings = Document.Dictionary("영지");
        foreach (string building in buildings.Keys)
        {
            int lv = buildings.Dictionary(building).Int("LV");
            foreach ((string key, object? effect) in Tables.Dictionary("Fiefdom")
                .Dictionary(building).Dictionary("보유효과"))
                if (effect is DataCurve curve && curve.Double(lv) is var value and not 0)
                    stats.Raise(Buff + key, value);
        }
        fiefdomBuff.Refill(stats);
    }

    public void UpdateAbilities()
    {
        DictionaryObject stats = [];
        DictionaryReader inventory = Document.Dictionary("인벤토리");
        for (int part = 0; part < WornItems; part++)
            AddAbilities(stats, inventory.List(BlackboardNet.Inventories[part]));
        AddAtifacts(stats, inventory.List(BlackboardNet.Inventories[Artifacts]));
        abilities.Refill(stats);
    }

    /// <summary>Adds what the forged items of a part give, worn or not.</summary>
    public static void AddAbilities(DictionaryObject stats, ListReader entries)
    {
        for (int i = 0; i < entries.Count; i++)
        {
            int refined = entries.List(i).Int(EntryRefineLevel);
            ListReader gained = entries.List(i).List(EntryAbilities);
            for (int j = 0; refined > 0 && j < gained.Count; j += 2)
            {
                string group = gained.String(j, "")!;
                string key = gained.String(j + 1, "")!;
                ListReader values = Tables.Dictionary("Abilities").Dictionary(group).List(key);
                AddListed(stats, key, values, refined, $"Abilities/{group}/{key}");
            }
        }
    }

    public static void AddAtifacts(DictionaryObject stats, ListReader entries)
    {
        for (int i = 0; i < entries.Count; i++)
        {
            int lv = entries.List(i).Int(EntryLevel, -1), id = BlackboardNet.InventoryID(Artifacts, i);
            if (lv < 0) continue;
            DictionaryReader row = Inventory.Instance.Table.GetValueOrDefault(id);
            AddListed(stats, row.String("능력", "")!, row.List("능력치"), lv, $"Inventory/{id:X8}");
        }
    }

    internal static void Reset() => onCustomBuff = null;

    private static void AddCollection(DictionaryObject stats, string id, int level)
    {
        DictionaryReader row = Tables.Dictionary("Collections").Dictionary(id);
        if (!row.IsValid) Log.Warn($"\"Collections/{id}\" is missing: the hero gets nothing from it.");
        ListReader buffs = row.List("버프");
        for (int j = 0; j < buffs.Count; j += 2)
            AddListed(stats, buffs.String(j, "")!, buffs.List(j + 1), level - 1, "Collections/" + id);
    }

    private static void AddListed(DictionaryObject stats, string key, ListReader values, int index, string source)
    {
        if (index >= 0 && index < values.Count) stats.Raise(Buff + key, values.Double(index));
        else Log.Warn($"\"{source}\" has no value {index}: the hero gets nothing from it.");
    }
}
