/*
 * Checks reading and writing the data root by path, first through Data's typed getters and then
 * through DataReference, which splits a path into keys and an extension. The tests that store
 * values compare the whole root at the end, so a stray write shows up as well.
 */
using static Brix.Tests.Trees;

namespace Brix.Tests;

public class DataTests : DataRootTest
{
    [Fact]
    public void Reads_by_path_store_their_default()
    {
        Data.Root["T"] = Dic(("n", 3), ("l", List(1, Dic())));
        // The first read creates A and B and stores x, which is why the second gets x and not its
        // own default.
        Assert.Equal("x", Data.String("A/B/C", "x"));
        Assert.Equal("x", Data.String("A/B/C", "y"));
        // An int is not taken for a long: the default is returned and the stored 3 remains.
        Assert.Equal(5, Data.Long("T/n", 5));
        // A place beyond the end of the list gives the default without storing it, whereas the
        // dictionary at T/l/1 takes in k.
        Assert.True(Data.Bool("T/l/7", true));
        Assert.True(Data.Bool("T/l/1/k", true));
        Assert.Equal("z", Data.String("", "z"));
        Assert.Equal("{T:{n:3,l:[1,{k:True}]},A:{B:{C:'x'}}}", Show(Data.Root));
    }

    /// <summary>
    /// Only the last dot of the last part splits off the extension, so the dot in "a.b/c" stays in
    /// its key. Empty parts are kept as empty keys.
    /// </summary>
    [Theory]
    [InlineData("Items/list.count", "Items|list", "count")]
    [InlineData("a/b.c.d", "a|b.c", "d")]
    [InlineData("a/b.", "a|b.", "")]
    [InlineData("a.b/c", "a.b|c", "")]
    [InlineData(".key", "", "key")]
    [InlineData("/a//b/", "|a||b|", "")]
    public void Reference_keys(string path, string keys, string extention)
    {
        DataReference reference = DataReference.Parse(path);
        Assert.Equal(keys, string.Join('|', reference.Keys!));
        Assert.Equal(extention, reference.Extention);
    }

    [Fact]
    public void Reference_values()
    {
        Data.Root["Items"] = Dic(("list", List(1, 2, 3)), ("n", 5L));
        Assert.Equal(3, DataReference.Parse("Items/list.count").Value);
        Assert.Equal(3, DataReference.Parse("Items/list.COUNT").Get(0));
        // The default also sets the type wanted: the count is an int, so asking with a long gives
        // back the default 9.
        Assert.Equal(9L, DataReference.Parse("Items/list.count").Get(9L));
        Assert.Equal(0, DataReference.Parse("Items/none.count").Value);
        Assert.Equal("none", DataReference.Parse("Items/none.key").Value);
        Assert.Equal(7, DataReference.Parse("Items/n").Get(7));
        Assert.Null(DataReference.Parse("").Value);
        // Set leaves the extension out and stores at x, creating "new" on the way. It returns
        // false below n, which is a number, and for a reference without keys.
        Assert.True(DataReference.Parse("Items/new/x.count").Set(1));
        Assert.False(DataReference.Parse("Items/n/x").Set(1));
        Assert.False(default(DataReference).Set(1));
        Assert.Equal("{Items:{list:[1,2,3],n:5L,new:{x:1}}}", Show(Data.Root));
    }

    [Fact]
    public void Reference_placeholders_and_texts()
    {
        DataReference reference = DataReference.Parse("String/{Name}/완료.key");
        DataReference copy = reference;
        Assert.True(reference.Replace("{Name}", "12"));
        // The placeholder is already gone, so there is nothing left to replace. The copy made
        // before keeps it.
        Assert.False(reference.Replace("{Name}", "13"));
        Assert.Equal("String/12/완료.key", reference.FullPath);
        Assert.Equal("String/{Name}/완료.key", copy.FullPath);
        // Negative indexes count from the end, and those outside the three keys give an empty
        // text.
        Assert.Equal(["완료", "12", "", ""], new[] { -1, 1, 3, -4 }.Select(reference.GetKey));
        Assert.Equal(".../완료", reference.ToString());
        reference.Restore();
        Assert.Equal("String/{Name}/완료.key", reference.FullPath);
        Assert.Equal("String", DataReference.Parse("String").ToString());
    }

    /// <summary>
    /// Here b,d is expected to be false although the two end the path side by side: the first b is
    /// followed by c.
    /// </summary>
    [Theory]
    [InlineData("b,c", true)]
    [InlineData("b,d", false)]
    [InlineData("c,d", false)]
    [InlineData("b,d,b", false)]
    public void Reference_contains_keys_in_a_row(string keys, bool expected) =>
        Assert.Equal(expected, DataReference.Parse("a/b/c/b/d").Contains(keys.Split(',')));
}
