using Brix.Server;

namespace Brix;

/// <summary>What the hero's table and the player's document say about skills and presets.</summary>
internal static class HeroSkills
{
    public const int Presets = 5, Slots = 5;

    /// <summary>What opens a slot, for an object that is named after the slot's number.</summary>
    public const string SlotConditions = "Player/스킬_슬롯/{Name}/조건";

    public static bool OwnsAny => Learnt.Count > 0;

    /// <summary>The skills that have levels, in the hero's order.</summary>
    public static string[] Upgradable =>
        [.. Player.Creature!.Skills.Select(skill => skill.data!.Name).Where(name => Row(name).ContainsKey("EndLV"))];

    private static DictionaryReader Learnt => Player.User.Dictionary("스킬");

    public static DictionaryReader Row(string skill) => Player.Table.Dictionary(skill, false);
    public static string DisplayName(string skill) => Row(skill).String("이름", "")!;

    /// <summary>The hero's level from which the skill can be learnt; 0 where none is asked for.</summary>
    public static int OpensAt(string skill) => INumerics.ToInt(
        Row(skill).List("조건").OfType<DataCondition>().FirstOrDefault(c => c.DesData.FullPath == "User/LV")?.SrcValue,
        0);

    public static bool Owns(string skill) => Learnt.ContainsKey(skill);
    public static int Level(string skill) => Learnt.Dictionary(skill).Int("LV");
    public static string[] LevelPath(string skill) => ["User", "스킬", skill, "LV"];
    public static ListReader Preset(int index) => Player.User.List("스킬슬롯").List(index);

    /// <summary>The skills of a preset, with "" for an empty slot.</summary>
    public static string[] SlotsOf(int preset) =>
        [.. Enumerable.Range(0, Slots).Select(slot => Preset(preset).String(slot, "")!)];

    /// <summary>Puts a new skill into the first empty slot of the preset in use, when that slot is open.</summary>
    public static bool TakeEmptySlot(string skill)
    {
        int preset = Options.스킬프리셋;
        string[] slots = SlotsOf(preset);
        int free = Array.IndexOf(slots, "");
        ListReader places = ((DictionaryReader)Player.Table).List("스킬_슬롯");
        if (free < 0 || slots.Contains(skill)
            || !BlackboardNet.Conditions(places.Dictionary(free).List("조건"))) return false;
        slots[free] = skill;
        // A preset without slots in the request stays as it is.
        return Press.Send("SkillSlot",
            new ListObject([.. Enumerable.Repeat(new ListObject(), preset), new ListObject(slots)]));
    }
}
