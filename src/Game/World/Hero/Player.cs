using System.Numerics;
using Brix.Server;

namespace Brix;

/// <summary>
/// The way to the player's hero: his document, his table, where he stands in the game and what he can wear.
/// </summary>
public sealed partial class Player : InitializeAsset
{
    /// <summary>The hero's stats stand under this name in "Field".</summary>
    public const string FieldName = "Player";

    private static DictionaryObject? row;

    /// <summary>There from the moment the content is loaded.</summary>
    public static Player Instance { get; private set; } = null!;

    public Vector3 position { get; init; }

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 rotation { get; init; }

    /// <summary>The hero's row. Its last key is his name among the creatures.</summary>
    public DataReference table { get; init; } = DataReference.Parse("Player");

    /// <summary>Its last key is the skill that is always selected.</summary>
    public DataReference basicSkill { get; init; }

    /// <summary>The hero's figures by "CreatureID". The first stands in for an id that nobody knows.</summary>
    public OrderedDictionary<string, string> model { get; init; } = [];

    public Q5.Equipment equipment { get; init; } = new();

    /// <summary>The player's document. It is changed by rules only.</summary>
    public static DictionaryReader User => Data.Root.Dictionary("User", false);

    public static bool HasMask(Server.BlackboardNet.UserMask flag) =>
        (User.Dictionary("기록").UInt("마스크") & (uint)flag) != 0;

    /// <summary>The hero's row. A change of language brings a new one.</summary>
    public static DictionaryObject Table => row ??= Instance.table.Get<DictionaryObject>([]);

    public static string CharacterID => User.String("CreatureID", "")!;
    public static string StageID => User.Dictionary("스테이지").String("현재", Stages.First)!;
    public static string LastStageID => User.Dictionary("스테이지").String("오픈", Stages.First)!;
    public static int ChapterIndex => BlackboardNet.ChapterIndex(BlackboardNet.HexToID(StageID, 0));
    public static int StageIndex => BlackboardNet.FieldIndex(BlackboardNet.HexToID(StageID, 0));

    /// <summary>The wave that is being fought.</summary>
    public static int BattleIndex => User.Dictionary("플레이").Int("단계");

    public static bool ExistsPartner => User.List("동료선택").String(0, "") != "";

    /// <summary>The hero as the content describes him.</summary>
    public static Player Read(DictionaryReader party, DictionaryReader items)
    {
        DictionaryReader hero = party.Dictionary("hero");
        return new()
        {
            position = WorldAssets.Vector(hero.List(nameof(position))),
            rotation = WorldAssets.Vector(hero.List(nameof(rotation))),
            table = DataReference.Parse(hero.String(nameof(table), "")),
            basicSkill = DataReference.Parse(hero.String(nameof(basicSkill), "")),
            model = new(hero.Dictionary(nameof(model)).Select(figure =>
                KeyValuePair.Create(figure.Key, (string)figure.Value!))),
            equipment = Q5.Equipment.Read(items),
        };
    }

    public override void Initialize()
    {
        Instance = this;
        row = null;
        if (Setup.Instance is { } setup) setup.onPrevChangeLanaguage += OnChangeLanguage;
    }

    public static long ItemCount(int itemID) => InventoryEntry(itemID).Long(0);

    public static bool HasCostume(string character) => Instance.equipment.GetCostume(character).asset is not null;

    public static bool ExistsCostume(string creature) => HasCostume(creature);

    /// <summary>The costume of that id, none when there is no such one.</summary>
    public static Costume? LoadCostume(string? id) => Instance.equipment.GetCostume(id).asset;

    /// <summary>The figure of the hero with that "CreatureID".</summary>
    public static string Figure(string? character) =>
        Instance.model.GetValueOrDefault(character ?? "") ?? Instance.model.GetAt(0).Value;

    /// <summary>What the player has of an item: count, level, forging level, abilities.</summary>
    internal static ListReader InventoryEntry(int itemID) => InventoryEntry(User.Dictionary("인벤토리"), itemID);

    internal static ListReader InventoryEntry(DictionaryReader inventory, int itemID) =>
        inventory.List(BlackboardNet.InventoryString(itemID)).List(BlackboardNet.ItemIndex(itemID));

    internal static void Reset()
    {
        Instance = null!;
        row = null;
        character = null;
        DataUpdateEvent.Remove(OnCodexChanged, codex);
        DataUpdateEvent.Remove(OnSkillsChanged, skills);
        PlayerCharacter.Reset();
    }

    private static void OnChangeLanguage()
    {
        row = null;
        if (character is { IsInitialized: true }) character.Properties["Table"] = Table;
    }
}
