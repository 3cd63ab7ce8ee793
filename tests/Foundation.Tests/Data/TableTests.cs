/*
 * Covers the path functions of Table: reading with a default, writing, finding, summing and
 * comparing. A path is a run of keys, where a key names a dictionary entry or, in a list, a
 * position. Most tests show the whole tree afterwards, since what a call leaves alone matters as
 * much as what it returns.
 */
using static Brix.Tests.Trees;

namespace Brix.Tests;

public class TableTests
{
    [Fact]
    public void A_read_builds_its_missing_path()
    {
        DictionaryObject root = Dic(("n", 3), ("l", List(Dic(), 5)), ("none", null));
        Assert.Equal(7L, Table.DataGet(root, 7L, 0, "a", "b"));
        // The call before stored 7L at a/b, so the new default 9L is ignored.
        Assert.Equal(7L, Table.DataGet(root, 9L, 0, "a", "b"));
        // The stored int does not fit the long default: 8L is returned and "n" stays 3. The same
        // restraint holds below for a position past the end, a number in the way and a stored
        // null.
        Assert.Equal(8L, Table.DataGet(root, 8L, 0, "n"));
        Assert.Equal(8L, Table.DataGet(root, 8L, 0, "l", "2", "x"));
        Assert.Equal(8L, Table.DataGet(root, 8L, 0, "l", "1", "x"));
        Assert.Equal(8L, Table.DataGet(root, 8L, 0, "none", "x"));
        // Element 0 is a dictionary, so the missing "x" is added to it.
        Assert.Equal(8L, Table.DataGet(root, 8L, 0, "l", "0", "x"));
        Assert.Same(root, Table.DataGet((object)root, new DictionaryObject(), 0));
        Assert.Equal("{n:3,l:[{x:8L},5],none:null,a:{b:7L}}", Show(root));
    }

    [Fact]
    public void A_write_never_replaces_what_stands_in_the_way()
    {
        DictionaryObject root = Dic(("n", 3), ("l", List(1)));
        Assert.True(Table.DataSet(root, "x", 0, "a", "b"));
        // Position keys may have spaces and a plus sign. The last place on a path is overwritten,
        // here 1 by 'x'; only values in the middle of a path block the write.
        Assert.True(Table.DataSet(root, "x", 0, "l", " +0 "));
        Assert.False(Table.DataSet(root, "x", 0, "n", "b"));
        // A list of one element is not extended.
        Assert.False(Table.DataSet(root, "x", 0, "l", "1"));
        Assert.False(Table.DataSet(root, "x", 0, "l", "one"));
        Assert.Equal("{n:3,l:['x'],a:{b:'x'}}", Show(root));
        Assert.Null(Table.DataFind(root, 0, "a", "missing", "b"));
    }

    [Theory]
    [InlineData("a/*/b", 7)] // a child list reads "b" as a position
    [InlineData("a/*/0", 10)]
    [InlineData("a/x.count", 2)]
    [InlineData("a/x.COUNT", 2)]
    [InlineData("a/n.count", 0)]
    [InlineData("a/l/1.count", 1)]
    [InlineData("a/*", 5)]
    [InlineData("a/missing/b", 0)]
    [InlineData("a/l/*", 10)]
    [InlineData("b", 100)]
    [InlineData("", 0)]
    public void Long_query(string path, long expected)
    {
        DictionaryObject root = Dic(
            ("a",
                Dic(("x", Dic(("b", 3), ("c", "text"))), ("y", Dic(("b", 4L))), ("l", List(10, List(1))), ("n", 5.9))),
            ("b", 100));
        Assert.Equal(expected, Table.LongQuery(root, path));
    }

    [Fact]
    public void Differences_of_numbers_are_added_up()
    {
        DictionaryObject? result = Dic(("x", 10));
        // Adds new minus old to result: x is 10 + (5 - 3) = 12, and in the list 5 - 1 = 4 and 7L -
        // 2 = 5L. The null is skipped, and {z:1}, with no old partner, is taken over.
        Table.ChangeInChildren(Dic(("x", 5), ("v", null), ("c", Dic(("l", List(5, 7L, Dic(("z", 1))))))),
            Dic(("x", 3), ("c", Dic(("l", List(1, 2))))), ref result);
        Assert.Equal("{x:12,c:{l:[4,5L,{z:1}]}}", Show(result));

        DictionaryObject? nothing = null;
        Table.ChangeInChildren(Dic(("c", Dic())), null, ref nothing);
        // Without a number to add, result is not even created.
        Assert.Null(nothing);
    }

    /// <summary>
    /// The third item is the path of the first difference. Number kinds are ignored and an extra
    /// key in the second tree goes unnoticed, but lists of different length differ as a whole.
    /// </summary>
    public static TheoryData<object, object, string?> Pairs => new()
    {
        { Dic(("a", 1)), Dic(("a", 1L), ("b", 2)), null },
        { Dic(("a", 1)), Dic(("a", 2)), "/a" },
        { Dic(("a", List(1, 2))), Dic(("a", List(1))), "/a" },
        { Dic(("a", List(1, Dic(("b", "x"))))), Dic(("a", List(1, Dic(("b", "y"))))), "/a/1/b" },
    };

    [Theory]
    [MemberData(nameof(Pairs))]
    public void The_first_difference_is_found(object a, object b, string? expected) =>
        Assert.Equal(expected, Table.NoEqualValue(a, b, ""));

    /// <summary>
    /// Null equals zero and false but not empty text. 0.1f and 0.1 differ because widening the
    /// float does not give the nearest double.
    /// </summary>
    [Theory]
    [InlineData(5, 5L, true)]
    [InlineData(null, 0, true)]
    [InlineData(null, false, true)]
    [InlineData(0.1f, 0.1, false)]
    [InlineData(0u, null, true)]
    [InlineData("x", "x", true)]
    [InlineData("", null, false)]
    public void Values_are_equal_across_number_kinds(object? a, object? b, bool expected) =>
        Assert.Equal(expected, Table.DataEqual(a as IComparable, b as IComparable));

    [Fact]
    public void No_path_text_breaks_a_query()
    {
        var random = new Random(11);
        for (int round = 0; round < 20_000; round++)
        {
            string path = string.Concat(Enumerable.Range(0, random.Next(9)).Select(_ =>
                pieces[random.Next(pieces.Length)]));
            // Built anew each round, since the calls below write to it. The keys "", "0" and "*"
            // let odd paths hit real entries.
            DictionaryObject root =
                Dic(("a", Dic(("b", 1), ("0", List(1, Dic(("a", 2)))))), ("", List(List(3), "x")), ("*", 4));
            string[] keys = path.Split('/');
            _ = Table.LongQuery(root, 0, keys);
            object? before = Table.DataFind(root, 0, keys);
            // Only a long found beforehand is returned; an int, a node or nothing gives the
            // default.
            Assert.Equal(before is long ? before : 5L, Table.DataGet(root, 5L, 0, keys));
            if (Table.DataSet(root, 6L, 0, keys)) Assert.Equal(6L, Table.DataFind(root, 0, keys));

            DataReference reference = DataReference.Parse(path);
            Assert.Equal(reference.FullPath, DataReference.Parse(path).FullPath);
            Assert.Equal(reference.GetKey(-1), reference.Name);
        }
    }

    /// <summary>
    /// The slash is listed three times to make paths of several keys more likely. The long number
    /// exceeds the int range, and the last piece is half a surrogate pair.
    /// </summary>
    private static readonly string[] pieces =
        ["/", "/", "/", ".", ".count", ".key", "*", "a", "b", "0", "1", "-1", " ", "+", "99999999999", "\0", "\ud800"];
}
