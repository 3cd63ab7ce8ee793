using Brix.Server;

namespace Brix.Host;

/// <summary>
/// What a usual player has when he opens a stage: the content's sample player, cut back to the pace of the game.
/// Stages are given by their <see cref="StageNumbers"/>.
/// </summary>
/// <param name="pace">Milestones by stage; between two of them everything grows evenly.</param>
internal sealed class Growth(ListObject pace, DictionaryObject sample)
{
    private const int WornItems = 3, ItemLevel = 1;
    private const string Healer = "C";

    public long Level(int stage) => At(stage, "LV");

    /// <summary>How many trials he has passed; each brings a hat, the first the heroes' own.</summary>
    public int Promotions(int stage) => (int)At(stage, "승급") - 1;

    /// <summary>The ids of weapon, shield and cloak; none at the first level.</summary>
    public IEnumerable<string?> Gear(int stage) => Enumerable.Range(0, WornItems).Select(part =>
        Level(stage) > 1 ? BlackboardNet.IDToHex(BlackboardNet.InventoryID(part, BestItem(stage, part))) : null);

    /// <param name="taste">Decides which of his partners he takes along.</param>
    public DictionaryObject Document(int stage, string hero, int taste)
    {
        DictionaryObject user = sample.CloneInChildren();
        double share = Share(stage), growing = Growing(stage);
        user["CreatureID"] = hero;
        user["LV"] = Level(stage);
        user["승급진행"] = At(stage, "승급");
        user.Dictionary("스테이지", true)["오픈"] =
            user.Dictionary("스테이지", true)["현재"] = BlackboardNet.IDToHex(StageNumbers.ToID(stage));
        ListObject worn = [.. Gear(stage), hero, null, "A"];
        user["장착"] = worn;
        DictionaryObject enhanced = user.Dictionary("강화레벨", true);
        Scale(enhanced, At(stage, "강화") / enhanced.Double("공격력"));
        Scale(user.Dictionary("성장레벨", true), growing);
        foreach (ListObject levels in user.Dictionary("도감", true).Values.OfType<ListObject>()) Scale(levels, share);
        foreach (DictionaryObject building in user.Dictionary("영지", true).Values.OfType<DictionaryObject>())
            Scale(building, share);
        CutInventory(user.Dictionary("인벤토리", true), stage);
        CutSkills(user, stage);
        CutPartners(user, stage, hero, taste);
        return user;
    }

    private static void Scale(DictionaryObject levels, double share)
    {
        foreach (string key in levels.Keys.Where(key => levels[key] is long or int).ToArray())
            levels[key] = (long)(levels.Long(key) * share);
    }

    private static void Scale(ListObject levels, double share)
    {
        for (int i = 0; i < levels.Count; i++) levels[i] = (long)(levels.Long(i) * share);
    }

    private long At(int stage, string key)
    {
        int next = 1;
        while (next < pace.Count - 1 && pace.Dictionary(next, true).Int("스테이지") <= stage) next++;
        DictionaryObject from = pace.Dictionary(next - 1, true), to = pace.Dictionary(next, true);
        double way = (stage - from.Double("스테이지")) / (to.Double("스테이지") - from.Double("스테이지"));
        return (long)double.Lerp(from.Double(key), to.Double(key), Math.Clamp(way, 0, 1));
    }

    /// <summary>How much he has of what the sample has, where the pace says nothing.</summary>
    private double Share(int stage) => Math.Min(1, Growing(stage));

    /// <summary>The same for what goes on growing with his level.</summary>
    private double Growing(int stage) => Level(stage) / sample.Double("LV");

    // Better gear comes quickly at first.
    private int BestItem(int stage, int part)
    {
        int best = sample.Dictionary("인벤토리", true).List(BlackboardNet.Inventories[part], true).Count - 1;
        return (int)(best * Math.Pow(Share(stage), .7));
    }

    private void CutInventory(DictionaryObject inventory, int stage)
    {
        for (int part = 0; part <= WornItems; part++)
        {
            ListObject owned = inventory.List(BlackboardNet.Inventories[part], true);
            ListObject kept = part < WornItems
                ? [.. owned.Take(BestItem(stage, part)), owned[^1]]
                : [.. owned.Take((int)(owned.Count * Share(stage)))];
            foreach (ListObject item in kept.OfType<ListObject>())
                item[ItemLevel] = (long)(item.Long(ItemLevel) * Growing(stage));
            inventory[BlackboardNet.Inventories[part]] = kept;
        }
    }

    /// <summary>
    /// An opponent uses every skill that he has, so he keeps only the newest, one for each of his slots.
    /// </summary>
    private void CutSkills(DictionaryObject user, int stage)
    {
        DictionaryObject all = user.Dictionary("스킬", true), kept = [];
        long level = (long)(all.Values.OfType<DictionaryObject>().Average(skill => skill.Long("LV")) * Growing(stage));
        foreach (string name in all.Keys.Take((int)At(stage, "스킬")).TakeLast((int)At(stage, "칸")))
            kept[name] = new DictionaryObject { ["LV"] = level };
        ListObject preset = [.. kept.Keys];
        user["스킬"] = kept;
        user["스킬슬롯"] = new ListObject { preset };
    }

    private void CutPartners(DictionaryObject user, int stage, string hero, int taste)
    {
        DictionaryObject all = user.Dictionary("동료정보", true), kept = [];
        foreach (string name in all.Keys.Take((int)At(stage, "동료")))
        {
            Scale(all.List(name, true), Share(stage));
            // The first partner is the hero who wasn't chosen.
            kept[name == hero ? sample.String("CreatureID", "") : name] = all[name];
        }
        string[] fighters = [.. kept.Keys.Where(name => name != Healer)];
        string first = fighters.Length > 0 ? fighters[taste % fighters.Length] : "";
        user["동료정보"] = kept;
        user["동료선택"] = new ListObject { first, kept.ContainsKey(Healer) ? Healer : "" };
    }
}
