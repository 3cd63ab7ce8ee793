/*
 * Checks the operations on whole trees: UpdateInChildren, where the source wins, AddInChildren,
 * which fills gaps, CloneInChildren and Compare. Both merges change the destination passed in, and
 * the tests compare its text afterwards. Expected strings depend on entry order, while Compare
 * does not.
 */
using static Brix.Tests.Trees;

namespace Brix.Tests;

public class TreeMergeTests
{
    /// <summary>
    /// In the first row "a" is appended before the null removes "b", so it stands last. Nulls are
    /// dropped from a newly created child too. Lists take the source's length; plain values
    /// replace, nulls included, and in the third row {r:3} joins the destination's last element.
    /// </summary>
    public static TheoryData<object, object, string> Updates => new()
    {
        {
            Dic(("a", 1), ("b", null), ("c", Dic(("x", 2)))),
            Dic(("b", 5), ("c", Dic(("y", 3))), ("d", 4)),
            "{c:{y:3,x:2},d:4,a:1}"
        },
        { Dic(("c", Dic(("x", null), ("y", 1)))), Dic(), "{c:{y:1}}" },
        { List(Dic(("r", 3))), List(Dic(("p", 1)), Dic(("q", 2))), "[{q:2,r:3}]" },
        { List(1, null), List(7, 8, 9), "[1,null]" },
        { List(1, 2, 3), List(9), "[1,2,3]" },
    };

    [Theory]
    [MemberData(nameof(Updates))]
    public void Update_merge(object source, object destination, string expected)
    {
        if (source is DictionaryObject dictionary) dictionary.UpdateInChildren((DictionaryObject)destination);
        else ((ListObject)source).UpdateInChildren((ListObject)destination);
        Assert.Equal(expected, Show(destination));
    }

    /// <summary>
    /// Existing values stay and nulls are filled. In a dictionary a child node still replaces the
    /// number 7, but in a list the 7 stays.
    /// </summary>
    public static TheoryData<object, object, string> Fillings => new()
    {
        { Dic(("a", 1), ("b", Dic(("x", 1))), ("c", 2)), Dic(("a", 5), ("b", 7), ("c", null)), "{a:5,b:{x:1},c:2}" },
        { List(1, null, 3), List(null, 5), "[1,5,3]" },
        { List(Dic(("x", 1)), Dic()), List(Dic(("y", 2)), 7), "[{y:2,x:1},7]" },
    };

    [Theory]
    [MemberData(nameof(Fillings))]
    public void Filling_merge(object source, object destination, string expected)
    {
        if (source is DictionaryObject dictionary) dictionary.AddInChildren((DictionaryObject)destination);
        else ((ListObject)source).AddInChildren((ListObject)destination);
        Assert.Equal(expected, Show(destination));
    }

    [Fact]
    public void Merged_nodes_are_never_shared()
    {
        DictionaryObject child = Dic(("x", 1));
        DictionaryObject source = Dic(("c", child), ("l", List(child)));
        // The same child is in both trees, so the merge must give the destination a node of its
        // own, or the later write would show there.
        DictionaryObject destination = Dic(("c", child));
        source.UpdateInChildren(destination);
        child["x"] = 2;
        Assert.Equal("{c:{x:1},l:[{x:1}]}", Show(destination));
    }

    [Fact]
    public void Copies_are_equal_and_share_no_nodes()
    {
        var toggle = new BitToggle(1, 4);
        DictionaryObject tree = Dic(("a", Dic(("b", List(1, Dic(("t", toggle)))))), ("n", double.NaN));
        DictionaryObject copy = tree.CloneInChildren();
        Assert.True(tree.Compare(copy));
        // Only nodes are copied; other objects are carried over by reference.
        Assert.Same(toggle, Table.DataFind(copy, 0, "a", "b", "1", "t"));
        Table.DataSet(copy, 2L, 0, "a", "b", "0");
        Assert.False(tree.Compare(copy));
    }

    [Fact]
    public void Comparison_minds_kinds_and_not_order()
    {
        Assert.True(Dic(("a", 1), ("b", 2)).Compare(Dic(("b", 2), ("a", 1))));
        Assert.False(Dic(("a", 1)).Compare(Dic(("a", 1L))));
        Assert.False(Dic(("a", null)).Compare(Dic(("b", null))));
        // Stricter than Table.DataEqual, which treats null and 0 as equal.
        Assert.False(List([null]).Compare(List(0)));
        Assert.False(List(List()).Compare(List(Dic())));
    }
}
