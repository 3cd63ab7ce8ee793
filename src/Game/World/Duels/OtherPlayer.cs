namespace Brix;

/// <summary>
/// What comes from another player may be damaged, or made up by him. Stats are formulas over a document, and those
/// trust it: so a hero is built over a copy in which every value is of its kind and within what the tables know.
/// </summary>
public static class OtherPlayer
{
    private const string FirstHero = "A";
    private const int Worn = 6, PartnerEntries = 6, ItemLevel = 1, LongestLevel = 9999;

    private static DictionaryReader Hero => Player.Table;
    private static DictionaryReader Characters => Tables.Of("Characters");

    /// <summary>The name of a character whose face there is.</summary>
    public static string Face(string name) => Characters.ContainsKey(name) ? name : FirstHero;

    public static DictionaryObject Mended(DictionaryObject document)
    {
        DictionaryReader given = document;
        DictionaryObject user = document.CloneInChildren(), partners = Partners(given.Dictionary("동료정보"));
        user["CreatureID"] = Face(given.String("CreatureID", "")!);
        user["LV"] = Within(given.Long("LV"), Hero.List("공격력").Count - 1);
        DictionaryReader prices = Hero.Dictionary("강화_테이블"), growth = Hero.Dictionary("능력치 성장");
        user["강화레벨"] = Levels(given.Dictionary("강화레벨"), prices.Keys, stat => prices.List(stat).Count);
        user["성장레벨"] = Levels(given.Dictionary("성장레벨"), growth.Keys, stat => growth.Dictionary(stat).Long("Max"));
        user["스킬"] = Skills(given.Dictionary("스킬"));
        user["장착"] = Listed(Worn, place => given.List("장착").String(place, null));
        user["동료정보"] = partners;
        user["동료선택"] = Chosen(given.List("동료선택"), partners);
        foreach (ListObject part in user.Dictionary("인벤토리", true).Values.OfType<ListObject>())
            foreach (ListObject item in part.OfType<ListObject>().Where(item => item.Count > ItemLevel))
                item[ItemLevel] = Math.Clamp(item.Long(ItemLevel, -1), -1, LongestLevel);
        return user;
    }

    private static DictionaryObject Levels(DictionaryReader given, IEnumerable<string> stats, Func<string, long> most)
    {
        DictionaryObject levels = [];
        foreach (string stat in stats) levels[stat] = Within(given.Long(stat), most(stat));
        return levels;
    }

    private static DictionaryObject Skills(DictionaryReader given)
    {
        DictionaryObject skills = [];
        foreach (string name in given.Keys)
        {
            if (Hero.Dictionary(name).Long("MaxLV") is > 0 and var most)
                skills[name] = new DictionaryObject { ["LV"] = Within(given.Dictionary(name).Long("LV"), most) };
        }
        return skills;
    }

    /// <summary>An entry is the total level, the experience, and the levels of the partner's stats.</summary>
    private static DictionaryObject Partners(DictionaryReader given)
    {
        DictionaryReader limits = Tables.Of("Partner");
        long stages = limits.Long("최대_각성") + 1;
        long level = stages * limits.Long("최대_레벨"), stat = stages * limits.Long("능력치_최대레벨");
        DictionaryObject partners = [];
        foreach (string name in given.Keys.Where(Characters.ContainsKey))
            partners[name] = Listed(PartnerEntries, place =>
                Within(given.List(name).Long(place), place == 0 ? level : stat));
        return partners;
    }

    private static ListObject Chosen(ListReader given, DictionaryObject owned) =>
        Listed(PartnerCharacter.MaxSlot, slot =>
            given.String(slot, "") is { } name && owned.ContainsKey(name) && given.IndexOf(name) == slot ? name : "");

    private static ListObject Listed(int count, Func<int, object?> entry) =>
        [.. Enumerable.Range(0, count).Select(entry)];

    private static long Within(long value, long most) => Math.Clamp(value, 0, most);
}
