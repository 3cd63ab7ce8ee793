/*
 * Works out what upgrades cost and whether a player can pay, without taking anything from him. A
 * price is a flat list of names and amounts in turn: ItemUpPrice and SkillUpPrice build such
 * lists, and CheckPrice walks one pair by pair. GetGoodsCount tells by a name's first character
 * whether to look among the user's goods or in the inventory. The other methods split levels into
 * grades, find the end of the catalogue and spread the artifacts' chances.
 */
using System.Globalization;

namespace Brix.Server;

public static partial class BlackboardNet
{
    /// <summary>The highest level key, compared as text.</summary>
    public static int EndLevel(IEnumerable<string> keys)
    {
        string end = "0";
        foreach (string key in keys)
        {
            if (key.Length > 0 && char.IsAsciiDigit(key[0]) && string.CompareOrdinal(key, end) > 0) end = key;
        }
        return int.Parse(end, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Levels within a grade run from 1 to perGrade: with 10, a total of 10 is (0, 10), 11 is (1,
    /// 1) and 20 is (1, 10). A perGrade of 0 means that there are no grades.
    /// </summary>
    public static (int Grade, int Level) TotalLv2GradeLv(int total, int perGrade)
    {
        if (total <= perGrade || perGrade == 0) return (0, total);
        return (Math.Max(0, (total - 1) / perGrade), (total - 1) % perGrade + 1);
    }

    /// <summary>
    /// Picks the row by the same grade steps as TotalLv2GradeLv, so with 10 per grade a total of 10
    /// still pays by row 0 and 11 by row 1.
    /// </summary>
    public static ListReader AwakeningPrice(
        int total, int perGrade, ListReader prices, DictionaryReader partners = default) =>
        prices.List(perGrade == 0 ? 0 : (total - 1) / perGrade);

    /// <summary>The copies of neighbouring items that an item's next level takes, or none.</summary>
    public static List<(int ID, int Count)>? EnhanceConsumItems(DictionaryReader manager, int item, int level)
    {
        ListReader costs = manager.Dictionary("장비강화").List(Decimal(level));
        var items = new List<(int, int)>();
        for (int i = 0; i + 1 < costs.Count; i += 2)
        {
            // Costs come in pairs of an offset from the item's index and a count: −1 and 3 for
            // item 01000005 take three of 01000004. Offsets that lead below index 0 are left out.
            int index = ItemIndex(item) + costs.Int(i, 0);
            if (index >= 0) items.Add((item & 0x7F000000 | index, costs.Int(i + 1, 0)));
        }
        return items.Count == 0 ? null : items;
    }

    public static ListObject ItemUpPrice(DictionaryReader manager, ListReader stones, int item, int level)
    {
        // Without this check a level past the list would fall back to the default of 0 stones.
        if (level < 0 || level >= stones.Count)
            throw new InvalidDataException($"No price for level {level} of item {IDToHex(item)}.");
        var price = new ListObject { "장비_강화석", stones.Long(level, 0) };
        foreach ((int id, int count) in EnhanceConsumItems(manager, item, level) ?? [])
        {
            price.Add(IDToHex(id));
            price.Add((long)count);
        }
        return price;
    }

    public static ListReader DisassemblyPrice(DictionaryReader manager, string item)
    {
        DictionaryReader refunds = manager.Dictionary("장비분해");
        // An item without a list of its own falls back to the common one.
        return refunds.List(item) is { IsValid: true } own ? own : refunds.List("일반");
    }

    /// <summary>What a skill's next level costs: a price for every level, and more at some levels.</summary>
    public static ListObject SkillUpPrice(DictionaryReader table, int level)
    {
        var price = new ListObject();
        foreach ((string key, object? value) in table)
        {
            if (value is not ListObject costs) continue;
            // A key that starts with no digit names a good, and its list is indexed by level. A
            // digit key is itself a level, whose pairs are added only when it matches.
            if (!char.IsAsciiDigit(key[0]))
            {
                if (level >= costs.Count)
                    throw new InvalidDataException($"No price in {key} for level {Decimal(level)}.");
                price.Add(key);
                price.Add(costs[level]);
            }
            else if (int.Parse(key, CultureInfo.InvariantCulture) == level)
            {
                // An odd count would shift names and amounts against each other for everything
                // added after it.
                if (costs.Count % 2 != 0)
                    throw new InvalidDataException($"The price of level {key} is no list of pairs.");
                price.AddRange(costs);
            }
        }
        return price;
    }

    /// <summary>Whether the player holds a whole price.</summary>
    public static bool CheckPrice(DictionaryReader user, ListReader price)
    {
        for (int i = 0; i < price.Count; i += 2)
        {
            if (GetGoodsCount(user, price.String(i, "")) < price.Long(i + 1, 0)) return false;
        }
        return true;
    }

    /// <summary>
    /// An item id's text starts with a digit from 0 to 7, as its part has seven bits, so a letter
    /// can only mean a good. The name must not be empty.
    /// </summary>
    public static long GetGoodsCount(DictionaryReader user, string name) =>
        char.IsLetter(name[0]) ? user.Long(name, 0) : InventoryItemCount(user, HexToID(name, 0));

    public static int InventoryItemCount(DictionaryReader user, int item) =>
        user.Dictionary("인벤토리").List(InventoryString(item)).List(ItemIndex(item)).Int(0, 0);

    /// <summary>The last item of a part in the catalogue, whose ids go without gaps; −1 when it has none.</summary>
    public static int LastInventoryItem(DictionaryReader catalogue, int part)
    {
        const int most = 998;
        for (int i = 0; i <= most; i++)
        {
            if (!catalogue.ContainsKey(IDToHex(ItemID(part, i), true))) return i == 0 ? -1 : ItemID(part, i - 1);
        }
        return 0;
    }

    /// <summary>
    /// Cumulative chances of the artifacts: four share a grade's chance, those at the highest level drop out.
    /// </summary>
    public static double[]? ArtifactRoles(long highestLevel, IReadOnlyList<double> chances, ListReader artifacts)
    {
        const int perGrade = 4;
        var roles = new double[chances.Count * perGrade];
        double sum = 0;
        for (int i = 0; i < roles.Length; i++)
        {
            int grade = i / perGrade;
            if (artifacts.List(i).Long(1, 0) >= highestLevel) continue;
            // The given chances are cumulative, so a grade's own share is the difference to the
            // one before: 0.5 and 0.8 leave 0.3, or 0.075 for each of its four.
            roles[i] = (chances[grade] - (grade == 0 ? 0 : chances[grade - 1])) / perGrade;
            sum += roles[i];
        }
        if (sum == 0) return null;
        double reached = 0;
        // Dividing by the sum hands the share of the dropped artifacts to the rest. A dropped one
        // repeats the value before it, so its span has no width.
        for (int i = 0; i < roles.Length; i++) roles[i] = reached += roles[i] / sum;
        return roles;
    }
}
