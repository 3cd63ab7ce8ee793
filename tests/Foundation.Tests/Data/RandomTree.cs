/*
 * Draws trees and random writes for tests that compare trees after many changes. Dictionary and
 * Value call each other, with depth falling until only numbers are left. WriteScalar changes a
 * tree through a tracer, while WriteAnything mixes tracer writes with direct writes to the nodes.
 * The result hangs on the exact sequence of draws, so adding or moving a call to random changes
 * the trees a seed gives.
 */
namespace Brix.Tests;

/// <summary>Trees and writes drawn from a seed: the same seed gives twins that share no node.</summary>
internal static class RandomTree
{
    private static string Key(Random random) => "abcdef"[random.Next(6)].ToString();

    public static DictionaryObject Dictionary(Random random, int depth, bool scalarListsOnly = false)
    {
        var dictionary = new DictionaryObject();
        // Makes up to six writes, but only six keys exist, so repeats overwrite and the dictionary
        // often ends up smaller.
        for (int i = random.Next(7); i > 0; i--) dictionary[Key(random)] = Value(random, depth, scalarListsOnly);
        if (random.Next(2) == 0) dictionary.Remove(Key(random)); // leaves a free place behind
        return dictionary;
    }

    private static object? Value(Random random, int depth, bool scalarListsOnly)
    {
        // At depth 0 no kind is drawn and the value is a number, which ends the recursion.
        switch (depth > 0 ? random.Next(4) : 3)
        {
            case 0 or 1: return Dictionary(random, depth - 1, scalarListsOnly);
            case 2:
                var list = new ListObject();
                for (int i = random.Next(4); i > 0; i--)
                    list.Add(Value(random, scalarListsOnly ? 0 : depth - 1, scalarListsOnly));
                return list;
            default: return random.Next(1, 100);
        }
    }

    /// <summary>Writes or removes a number somewhere below the tracer, and now and then changes a list.</summary>
    public static void WriteScalar(Random random, DictionaryTracer tracer)
    {
        string key = Key(random);
        // Goes down through existing dictionaries only, going on with a chance of two in three. It
        // may stop while key still names a dictionary; the second branch below then returns
        // without writing, so no subtree is replaced or removed.
        while (tracer.Dictionary(key, false) is { IsValid: true } child && random.Next(3) > 0)
        {
            tracer = child;
            key = Key(random);
        }
        // Positions run to 4 while generated lists hold at most three elements, so a write can
        // also extend the list.
        if (tracer.List(key, false) is { IsValid: true } list) list.Set(random.Next(5), random.Next(1, 100));
        else if (tracer.Dictionary(key, false).IsValid) return;
        else if (random.Next(3) == 0) tracer.Remove(key);
        else tracer.Set(key, random.Next(1, 100));
    }

    /// <summary>Any write there is, through change sets and past them.</summary>
    public static void WriteAnything(Random random, DictionaryObject root, DictionaryTracer tracer)
    {
        // This walk is independent of the tracer, so direct writes can hit nodes the tracer has
        // already handed out.
        DictionaryObject node = root;
        while (node.Dictionary(Key(random), false) is { } child && random.Next(3) > 0) node = child;
        string key = Key(random);
        ListObject? list = node.Values.OfType<ListObject>().FirstOrDefault();
        // One more than the count: with two elements index is 0, 1 or 2, and 2 is valid for Insert
        // only. RemoveAt and the indexer therefore test it first, a test that is false without a
        // list.
        int index = random.Next(list?.Count + 1 ?? 1);
        switch (random.Next(17))
        {
            case 0: WriteScalar(random, tracer); break;
            case 1: tracer.Dictionary(key, true).Set(key, Dictionary(random, 1)); break;
            case 2: tracer.DataSet(1, 0, key, Key(random), Key(random)); break;
            case 3: tracer.List(key, true).Add(1); break;
            case 4: node[key] = random.Next(); break;
            case 5: node.Remove(key); break;
            case 6: node.Clear(); break;
            // A read in name, but it builds the missing path and stores 5L there.
            case 7: Table.DataGet(node, 5L, 0, key, Key(random)); break;
            case 8: Dictionary(random, 2).UpdateInChildren(node); break;
            case 9: Dictionary(random, 2).AddInChildren(node); break;
            case 10: list?.Insert(index, Dictionary(random, 1)); break;
            case 11: if (index < list?.Count) list.RemoveAt(index); break;
            case 12: list?.AddRange([1, Dictionary(random, 1)]); break;
            case 13: list?.RemoveAll(value => value is int); break;
            case 14: if (index < list?.Count) list[index] = "set"; break;
            case 15: list?.Clear(); break;
            case 16: tracer.List(key, true).Clear(); break;
        }
    }
}
