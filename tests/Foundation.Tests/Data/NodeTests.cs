/*
 * Pins down how DictionaryObject and ListObject store, find and convert values. Dic and List from
 * Trees build the nodes, and Show turns them into text that reveals order and number kind, so one
 * string checks a whole node. Several tests run the same read on both containers, because the two
 * agree on typed getters but differ in Numeric.
 */
using static Brix.Tests.Trees;

namespace Brix.Tests;

public class NodeTests
{
    /// <summary>
    /// Rows hold the getter, the stored value and the expected result; -1, 9u and "none" are the
    /// defaults passed below. 4294967297 is 2^32 + 1, so Int keeps the low 32 bits and gives 1.
    /// Fractions are cut toward zero. A uint is not converted to Int, nor an int to UInt.
    /// </summary>
    public static TheoryData<string, object?, object> Reads => new()
    {
        { "Int", 4294967297L, 1 },
        { "Int", 2.9, 2 },
        { "Int", -2.9, -2 },
        { "Int", 7u, -1 },
        { "Int", "7", -1 },
        { "Int", true, -1 },
        { "Int", null, -1 },
        { "UInt", 7u, 7u },
        { "UInt", 7, 9u },
        { "Bool", true, true },
        { "Bool", 1, false },
        { "Bool", "true", false },
        { "Long", 3, 3L },
        { "Long", (IntInfinity)5000, 5000L },
        { "Double", 3, 3.0 },
        { "Float", 0.5, 0.5f },
        { "String", "x", "x" },
        { "String", 1, "none" },
    };

    [Theory]
    [MemberData(nameof(Reads))]
    public void Getters_convert_between_number_kinds_only(string getter, object? stored, object expected)
    {
        DictionaryObject dictionary = Dic(("k", stored));
        // A stored null has static type object here, so it becomes one null element and not a null
        // array.
        ListObject list = List(stored);
        (object? byKey, object? byIndex) = getter switch
        {
            "Int" => ((object?)dictionary.Int("k", -1), (object?)list.Int(0, -1)),
            "UInt" => (dictionary.UInt("k", 9), list.UInt(0, 9)),
            "Bool" => (dictionary.Bool("k"), list.Bool(0)),
            "Long" => (dictionary.Long("k"), list.Long(0)),
            "Double" => (dictionary.Double("k"), list.Double(0)),
            "Float" => (dictionary.Float("k"), list.Float(0)),
            _ => (dictionary.String("k", "none"), list.String(0, "none")),
        };
        Assert.Equal(expected, byKey);
        Assert.Equal(expected, byIndex);
    }

    [Fact]
    public void Missing_places_give_the_default()
    {
        Assert.Equal(5, Dic().Int("k", 5));
        Assert.Equal(5, List(1).Int(1, 5));
        Assert.Equal(5, List(1).Int(-1, 5));
        Assert.Equal("x", List(1).Value(3, "x"));
        // A stored null counts as present, so the default is not used. The brackets matter: a bare
        // null would be passed as the array itself.
        Assert.Null(List([null]).Value(0, "x"));
    }

    [Fact]
    public void Numeric_reads_of_dictionary_and_list()
    {
        DictionaryObject dictionary = Dic(("a", 1), ("b", "x"), ("c", true), ("d", null), ("e", 2.5), ("f", List()));
        // Without a default, text reads as 0; with one, the text itself comes back and only null
        // gives the 9.
        Assert.Equal([0, "x", 0, 9],
            new[]
            {
                dictionary.Numeric("b"),
                dictionary.Numeric("b", 9),
                dictionary.Numeric("d"),
                dictionary.Numeric("d", 9),
            });
        // Numerics keeps numbers and nulls, and skips text, booleans and nodes.
        Assert.Equal("a=1 d= e=2.5",
            string.Join(' ',
                dictionary.Numerics.Select(pair => FormattableString.Invariant($"{pair.Key}={pair.Value}"))));
        ListObject list = List("x", 2.5, null);
        // Unlike the dictionary, a list gives the default for text, but 0 for null and for an
        // index past the end.
        Assert.Equal([9, 2.5, 0, 0],
            new[] { list.Numeric(0, 9), list.Numeric(1, 9), list.Numeric(2, 9), list.Numeric(8, 9) });
    }

    [Fact]
    public void Keys_keep_their_places()
    {
        DictionaryObject dictionary = Dic(("a", 1), ("b", 2), ("c", 3));
        var keys = dictionary.Keys;
        object?[] values = dictionary.Values;
        dictionary["a"] = 9;
        dictionary.Remove("b");
        dictionary.Add("d", 4);
        // "d" takes the place "b" left free, so order is not insertion order. Keys follows later
        // changes, while Values is an array taken at the time of the call.
        Assert.Equal("{a:9,d:4,c:3}", Show(dictionary));
        Assert.Equal(["a", "d", "c"], keys);
        Assert.Equal([1, 2, 3], values);
    }

    [Fact]
    public void Children_are_created_where_asked()
    {
        DictionaryObject dictionary = Dic(("k", List(1)));
        Assert.Null(dictionary.Dictionary("k", false));
        // Asking with true replaces the list stored under "k" with a new dictionary.
        Assert.Same(dictionary.Dictionary("k", true), dictionary["k"]);

        ListObject list = List(5, 6);
        Assert.Null(list.List(1, false));
        Assert.Same(list.List(1, true), list[1]);
        // Position 2 is past the end, so the caller gets a usable list that is not attached to the
        // parent.
        list.List(2, true).Add("stays outside");
        Assert.Equal("[5,[]]", Show(list));
    }

    [Fact]
    public void Equality_is_exact()
    {
        DictionaryObject node = Dic();
        ListObject list = List(5L, node, float.NaN, null);
        // The number kind must match (5 is not 5L), nodes match by identity, and NaN finds itself.
        Assert.Equal([-1, 0, -1, 1, 2, 3], new object?[] { 5, 5L, Dic(), node, float.NaN, null }.Select(list.IndexOf));
        Assert.False(Dic(("a", 1)).Remove(new KeyValuePair<string, object?>("a", 1L)));
    }

    [Fact]
    public void Copies_end_with_the_room()
    {
        var pairs = new KeyValuePair<string, object?>[1];
        // The copy stops when the array is full instead of throwing.
        Dic(("a", 1), ("b", 2)).CopyTo(pairs, 0);
        Assert.Equal("a", pairs[0].Key);
        var values = new object?[3];
        List(1, 2, 3, 4, 5).CopyTo(values, 1);
        Assert.Equal([null, 1, 2], values);
        Assert.Throws<InvalidCastException>(() => List(1, "x").ConvertArray<int>());
        // Null cannot become an int, though it is accepted for string. The optional argument below
        // is the index to start from.
        Assert.Throws<InvalidCastException>(() => List(1, null).ConvertArray<int>());
        Assert.Equal(2, List(null, "x").ConvertArray<string?>().Length);
        Assert.Equal(["x"], List(1, "x").ConvertArray<string>(1));
    }
}
