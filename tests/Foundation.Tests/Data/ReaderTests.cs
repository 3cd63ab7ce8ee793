/*
 * Checks DictionaryReader and ListReader, views that wrap a node without copying it. Reads go
 * through to the node, nested nodes come back wrapped, and a view without a node answers with
 * defaults. Writes through the collection interfaces throw.
 */
using static Brix.Tests.Trees;

namespace Brix.Tests;

public class ReaderTests
{
    [Fact]
    public void Nested_nodes_come_back_as_views()
    {
        DictionaryObject child = Dic(("b", 1));
        DictionaryReader reader = Dic(("a", child), ("l", List(1, child, List(2))), ("t", "x"));
        Assert.Equal(1, ((DictionaryReader)reader["a"]!).Int("b"));
        // Enumerating a dictionary view gives the stored node itself, while its indexer wraps it;
        // a list view wraps in its enumeration too.
        Assert.Same(child, reader.First().Value);
        Assert.Null(reader["missing"]);
        Assert.Equal("x", reader.Numeric("t"));
        Assert.Equal(0L, reader.Numeric("missing"));

        ListReader list = reader.List("l");
        Assert.Equal([typeof(int), typeof(DictionaryReader), typeof(ListReader)],
            list.Select(value => value!.GetType()));
        Assert.Null(list.IList(0, null));
        Assert.Throws<ArgumentOutOfRangeException>(() => list[3]);
    }

    [Fact]
    public void A_view_of_nothing_reads_defaults()
    {
        DictionaryObject node = Dic();
        // Nothing is created by asking for a missing child, so the chained reads below leave the
        // node empty.
        DictionaryReader missing = new DictionaryReader(node).Dictionary("missing");
        Assert.False(missing.IsValid);
        Assert.Equal(5, missing.Int("x", 5));
        Assert.Equal(5, missing.DataGet(5, 0, "x", "y"));
        Assert.False(missing.List("x").Dictionary(3).IsValid);
        Assert.Null(missing.List("x")[3]);
        Assert.Empty(node);

        // With a node behind the view, DataGet does build the path and stores the default in it.
        Assert.Equal(5, new DictionaryReader(node).DataGet(5, 0, "x", "y"));
        Assert.Equal("{x:{y:5}}", Show(node));
    }

    [Fact]
    public void Every_write_fails_and_says_so()
    {
        DictionaryObject node = Dic(("Gold", 1));
        // The interfaces are needed to reach these members as a plain collection user would.
        IDictionary<string, object?> dictionary = new DictionaryReader(node);
        System.Collections.IList list = new ListReader(List(1));
        (string Message, Action Write)[] writes =
        [
            ("쓰기불가!!: Gold", () => dictionary["Gold"] = 2),
            ("추가불가!!: Gold", () => dictionary.Add("Gold", 2)),
            ("추가불가!!: Gold", () => dictionary.Add(new KeyValuePair<string, object?>("Gold", 2))),
            ("지우기불가!!: Gold", () => dictionary.Remove("Gold")),
            ("지우기불가!!: Gold", () => dictionary.Remove(new KeyValuePair<string, object?>("Gold", 1))),
            ("초기화 불가", dictionary.Clear),
            ("지원하지 않습니다.!!", () => list[0] = 2),
            ("지원하지 않습니다.!!", () => list.Add(2)),
            ("지원하지 않습니다.!!", () => list.RemoveAt(0)),
            ("지원하지 않습니다.!!", list.Clear),
        ];
        // The texts are compared exactly and some carry the key, so rewording a message breaks
        // this test.
        foreach ((string message, Action write) in writes)
            Assert.Equal(message, Assert.Throws<NotImplementedException>(write).Message);
        Assert.Equal("{Gold:1}", Show(node));
    }
}
