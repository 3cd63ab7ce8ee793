using Brix.Server;

namespace Brix;

/// <summary>One thing that a rule gave, by the name that an <see cref="IItem"/> takes.</summary>
/// <param name="Text">Stands in place of the count.</param>
public readonly record struct Gain(string Name, NumberUnit Count, string? Text = null);

/// <summary>
/// Finds what the player gained by comparing the values that rules wrote with those that stood there before.
/// </summary>
public static class Gains
{
    private const string Inventory = "인벤토리", Partners = "동료정보";
    private const int Copies = 0, Experience = (int)BlackboardQ5.PartnerInfo.Exp;

    public static IEnumerable<Gain> Between(DictionaryObject origin, DictionaryObject update) =>
        update.SelectMany(entry => Of(entry, origin));

    /// <summary>Whether an entry at the top of the document is of a kind that is shown.</summary>
    public static bool IsShown(KeyValuePair<string, object?> entry) =>
        entry is { Value: uint } or { Key: Inventory or Partners, Value: DictionaryObject }
        || IsGoods(entry.Key, entry.Value);

    /// <summary>
    /// A copy of the earlier values in which all that the rule added stands as zero. What is still empty then was not
    /// touched, and a later result that is merged in can't pass its own earlier values off as these.
    /// </summary>
    public static DictionaryObject Completed(DictionaryObject origin, DictionaryObject update)
    {
        DictionaryObject copy = origin.CloneInChildren();
        Complete(copy, update);
        return copy;
    }

    /// <summary>Adds a further call to the sum of several.</summary>
    /// <param name="origin">The <see cref="Completed"/> values before them.</param>
    public static void Join(MethodResult call, DictionaryObject origin, DictionaryObject result)
    {
        DictionaryObject found = call.Origin.Dictionary("User", true), update = call.Update.Dictionary("User", true);
        LeaveOutOthers(origin, result, found);
        Completed(found, update).AddInChildren(origin);
        update.UpdateInChildren(result);
    }

    /// <summary>
    /// Moves the earlier amounts of a sum by what has come or gone since its last call, so that it counts only its own.
    /// </summary>
    /// <param name="now">The values that its next call has found.</param>
    public static void LeaveOutOthers(DictionaryObject origin, DictionaryObject result, DictionaryObject now)
    {
        foreach ((string key, object? found) in now)
        {
            if (found is uint || !IsGoods(key, found) || result.Numeric(key, null) is not { } left) continue;
            origin[key] = INumerics.Add(origin.Numeric(key, 0L), INumerics.Subtract((IComparable)found!, left));
        }
        foreach ((string part, object? items) in now.Dictionary(Inventory, false) ?? [])
        {
            for (int i = 0; i < (items as ListObject)?.Count; i++)
            {
                if (Item(now, part, i) is [long found, ..] && Item(result, part, i) is [long left, ..]
                    && Item(origin, part, i) is { } first)
                    first[Copies] = first.Long(Copies) + found - left;
            }
        }
    }

    private static ListObject? Item(DictionaryObject user, string part, int index) =>
        user.Dictionary(Inventory, false)?.List(part, false)?.ElementAtOrDefault(index) as ListObject;

    private static IEnumerable<Gain> Of(KeyValuePair<string, object?> entry, DictionaryObject origin) => entry switch
    {
        // The missions' points are no growth points.
        { Key: "마스크" or "미션" } => [],
        { Value: uint mask } => OfMask(entry.Key, mask & ~origin.UInt(entry.Key)),
        { Key: Inventory, Value: DictionaryObject parts } => OfItems(origin.Dictionary(Inventory, false), parts),
        { Key: Partners, Value: DictionaryObject partners } => OfPartners(origin.Dictionary(Partners, false), partners),
        { Value: DictionaryObject below } => Between(origin.Dictionary(entry.Key, false) ?? [], below),
        _ when IsGoods(entry.Key, entry.Value) =>
            Counted(entry.Key, INumerics.Subtract((IComparable)entry.Value!, origin.Numeric(entry.Key, 0L))),
        _ => [],
    };

    private static void Complete(DictionaryObject origin, DictionaryObject update)
    {
        foreach ((string key, object? value) in update)
        {
            switch (value)
            {
                case DictionaryObject parts when key == Inventory:
                    foreach ((string part, object? items) in parts)
                        for (int i = 0; i < (items as ListObject)?.Count; i++)
                            CompleteItem(origin.Dictionary(key, true).List(part, true), i);
                    break;
                case DictionaryObject partners when key == Partners:
                    foreach (string name in partners.Keys)
                        Pad(origin.Dictionary(key, true).List(name, true), Experience);
                    break;
                case DictionaryObject below:
                    Complete(origin.Dictionary(key, true), below);
                    break;
                case IComparable when origin.Numeric(key, null) is null:
                    origin[key] = value is uint ? 0u : (object)0L;
                    break;
            }
        }
    }

    private static void CompleteItem(ListObject items, int index)
    {
        if (index == items.Count) items.Add(new ListObject());
        if (items[index] is ListObject entry) Pad(entry, Copies);
    }

    private static void Pad(ListObject list, int last)
    {
        while (list.Count <= last) list.Add(0L);
    }

    private static bool IsGoods(string key, object? value) =>
        INumerics.KindOf(value) != NumberKind.None && key is [var first, ..] && char.IsLetter(first)
            && SpriteAtlasLoader.GetSprite(key) is not null;

    private static IEnumerable<Gain> Counted(string name, IComparable gain) =>
        INumerics.CompareTo(gain, 0) > 0 ? [new(name, NumberUnit.FromNumeric(gain))] : [];

    private static IEnumerable<Gain> OfMask(string key, uint bits) =>
        BlackboardNet.MaskToAlphabet(bits).Select(letter => new Gain($"Icon/{key}{letter}", (NumberUnit)1));

    private static IEnumerable<Gain> OfItems(DictionaryReader origin, DictionaryReader update)
    {
        foreach (string name in update.Keys)
        {
            int part = Array.IndexOf(BlackboardNet.Inventories, name);
            for (int i = 0; part >= 0 && i < update.List(name).Count; i++)
            {
                long gain = Growth(origin.List(name).List(i), update.List(name).List(i), Copies);
                if (gain > 0) yield return new(BlackboardNet.IDToHex(BlackboardNet.ItemID(part, i)), (NumberUnit)gain);
            }
        }
    }

    private static IEnumerable<Gain> OfPartners(DictionaryReader origin, DictionaryReader update) =>
        update.Keys.Select(name =>
        {
            long gain = Growth(origin.List(name), update.List(name), Experience);
            return new Gain("Icon/Character" + name, (NumberUnit)1, gain == 0 ? null : $"{gain}");
        });

    private static long Growth(ListReader before, ListReader now, int index) =>
        now.Long(index) - before.Long(index, now.Long(index));
}
