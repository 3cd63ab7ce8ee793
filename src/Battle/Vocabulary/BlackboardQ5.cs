using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The words that data, state graphs and code share: names of stats, states and events, layers, and a few limits.
/// </summary>
public static partial class BlackboardQ5
{
    public const int MaxWhisper = 100;
    public const int MaxWhisperer = 100;
    public const int MaxSkillSlot = 5;
    public const int MaxSkillGroup = 5;

    /// <summary>Copies of an item that make the next one.</summary>
    public const int ItemSynthesis = 5;

    public static readonly int ShaderPropertyTintColor = ShaderValues.Id("_TintColor");

    public static DictionaryObject Monsters => Data.Root.Dictionary("Monsters", false) ?? [];

    /// <summary>Whether one of that name may fight beside the party without being of it.</summary>
    public static bool IsHelper(string name) =>
        Monsters.ContainsKey(name) || Data.Root.Dictionary("Summons", false)?.ContainsKey(name) == true;

    /// <summary>Runs once at the start, after the settings: names that were looked up go with their language.</summary>
    public static void Initialize()
    {
        if (Setup.Instance is { } setup) setup.onPrevChangeLanaguage += Property.Reset;
        IdleGame.Blackboard.Initialize();
    }

    /// <summary>The place of a partner's value whose name holds the key, −1 when there is none.</summary>
    public static int PartnerPropertyIndex(string key) =>
        Array.FindIndex(Enum.GetNames<PartnerInfo>(), name => name.Contains(key));

    /// <summary>What stands for a user in lists: the chosen icon, else the costume, else the hero.</summary>
    public static string IconName(DictionaryReader user)
    {
        ListReader worn = user.List("장착");
        string icon = worn.String((int)(worn.Count > (int)EquipIndex.아이콘 ? EquipIndex.아이콘 : EquipIndex.코스튬), "");
        return icon.Length > 0 ? icon : user.String("CreatureID", "");
    }

    internal static void Reset()
    {
        Cache.Tables.Clear();
        Property.Reset();
    }
}
