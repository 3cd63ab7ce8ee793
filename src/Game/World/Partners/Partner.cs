using System.Numerics;
using Brix.IdleGame;
using Brix.Server;
using Engine;

namespace Brix.Q5;

/// <summary>The way to the player's partners: their table, their levels and grades, and the two who fight.</summary>
public sealed partial class Partner : InitializeAsset
{
    private static readonly string[] grades = ["", "★", "★★", "★★★"];

    /// <summary>There from the moment the content is loaded.</summary>
    public static Partner Instance { get; private set; } = null!;

    /// <summary>The stats of the player's two partners stand under these names in "Field".</summary>
    public static IReadOnlyList<string> FieldName { get; } = ["Partner_0", "Partner_1"];

    /// <summary>None until the game scene has begun with a hero.</summary>
    public static PartnerCharacter? character { get; private set; }

    public static PartnerCharacter? Character => character;

    public Vector3[] positions { get; init; } = [new(0, 0, 2), new(0, 0, 4)];

    /// <summary>Euler angles in degrees.</summary>
    public Vector3[] rotations { get; init; } = new Vector3[PartnerCharacter.MaxSlot];

    /// <summary>A change of language brings a new one.</summary>
    public static DictionaryObject Table => Data.Root.Dictionary("Partner", true);

    public static int MaxPropertyLv => Table.Int("능력치_최대레벨");

    /// <summary>The levels of one grade.</summary>
    public static int MaxLv => Table.Int("최대_레벨");
    public static int MaxGrade => Table.Int("최대_각성");

    /// <summary>The partners as the content describes them.</summary>
    public static Partner Read(DictionaryReader settings) => new()
    {
        positions = [.. settings.List(nameof(positions)).Cast<ListReader>().Select(WorldAssets.Vector)],
        rotations = [.. settings.List(nameof(rotations)).Cast<ListReader>().Select(WorldAssets.Vector)],
        awakenings = [.. settings.List(nameof(awakenings)).Cast<DictionaryReader>().SelectMany(ReadAwakenings)],
    };

    public override void Initialize() => Instance = this;

    public static (int Grade, int Level) TotalLv2GradeLv(int totalLv) => BlackboardNet.TotalLv2GradeLv(totalLv, MaxLv);

    /// <summary>"Lv.7" or "Lv.7 / 50"; once awakened, the split and the grade's stars follow.</summary>
    public static string TotalLv2GradeString(int totalLv, string split, bool maxLv)
    {
        (int grade, int level) = TotalLv2GradeLv(totalLv);
        string text = maxLv ? $"Lv.{level} / {MaxLv}" : $"Lv.{level}";
        return grade == 0 ? text : $"{text}{split}<color=#FFDDBB>{grades[Math.Min(grade, grades.Length - 1)]}</color>";
    }

    /// <summary>The total level of one of the player's partners.</summary>
    public static int PartnerLV(string character) => Player.User.Dictionary("동료정보").List(character).Int(0);

    /// <summary>A new and empty set of partners for the player, in place of the one he had.</summary>
    public PartnerCharacter InitializeCharacter()
    {
        character?.Dispose();
        return character = new(Data.Root.Dictionary("User", true), positions, rotations);
    }

    /// <summary>Spawns the two partners whom the player has chosen.</summary>
    public void Spawn()
    {
        for (int slot = 0; slot < PartnerCharacter.MaxSlot; slot++)
            character?.SpawnFollower(
                slot, FieldName[slot], BlackboardQ5.Layer.Player, positions[slot], rotations[slot]);
    }

    /// <summary>
    /// One partner's creature with the stats given, waiting for "시작". None for a name that is not catalogued.
    /// </summary>
    /// <param name="rotation">Euler angles in degrees.</param>
    public static CreatureBehaviour? Spawn(
        string name, TeamLayer team, DictionaryObject properties, Vector3 position, Vector3 rotation)
    {
        if (Manager.Instance.Spawn(name, team, null, position, Rotations.Euler(rotation)) is not { } creature)
            return null;
        if (creature.Object.Get<ModelPartner>() is null) creature.Object.Add<ModelPartner>();
        creature.Properties = properties;
        return creature;
    }

    /// <summary>A partner's row; none for a name that is no partner's.</summary>
    internal static DictionaryObject? Row(string name) =>
        Data.Root.Dictionary("Characters", true).Dictionary(name, false);

    internal static void Reset()
    {
        Instance = null!;
        character = null;
    }
}
