/*
 * Checks DictionaryTracer and ListTracer, which write to a live tree and record what changed.
 * Update holds the new values and Origin the first old ones, both shaped like the tree. Child
 * tracers report into their parent's record, so most tests write through children and then check
 * both records at the root with AssertChanges. The last test merges Update into a copy to show
 * that it is complete.
 */
using static Brix.Tests.Trees;

namespace Brix.Tests;

public class TracerTests
{
    private static void AssertChanges(DictionaryTracer tracer, string update, string origin)
    {
        Assert.Equal(update, Show(tracer.Update));
        Assert.Equal(origin, Show(tracer.Origin));
        // IsUpdate must agree with Update: false exactly when nothing was recorded.
        Assert.Equal(update != "{}", tracer.IsUpdate);
    }

    [Fact]
    public void Writes_land_at_once_and_first_values_are_remembered()
    {
        DictionaryObject data = Dic(("same", 1), ("twice", 1), ("gone", 1), ("read", 1));
        var tracer = new DictionaryTracer(data);
        // A copied tracer shares its record with the first, so "twice" shows 3 as new and 1 as
        // old.
        DictionaryTracer copy = tracer;
        tracer.Set("same", 1);
        copy.Set("twice", 2);
        tracer.Set("twice", 3);
        tracer.Remove("gone");
        tracer.Set("new", 4L);
        tracer.Remove("never there");
        Assert.Equal("{same:1,twice:3,new:4L,read:1}", Show(data));
        // Writing an equal value still counts, removal shows as null in Update, and a new key
        // shows as null in Origin. Removing an absent key leaves no trace.
        AssertChanges(tracer, "{same:1,twice:3,gone:null,new:4L}", "{same:1,twice:1,gone:1,new:null}");
    }

    [Fact]
    public void Children_report_only_what_was_written_through_them()
    {
        DictionaryObject data = Dic(("a", Dic(("x", 1), ("y", 2))), ("l", List(1, null, 3)), ("quiet", Dic()));
        var tracer = new DictionaryTracer(data);
        tracer.Dictionary("quiet", true);
        // Creates the node in the tree, yet creation alone is not reported.
        tracer.Dictionary("created", true);
        Assert.False(tracer.IsUpdate);
        Assert.False(tracer.Dictionary("absent", false).IsValid);

        tracer.Dictionary("a", true).Set("x", 5);
        tracer.List("l", true).Set(1, "was null");
        tracer.List("l", true).Add(4);
        // A dictionary reports only written keys, but a list appears whole, as the live list
        // itself. In its Origin null marks both an unwritten position and an old null, and the
        // added 4 has no entry.
        AssertChanges(tracer, "{a:{x:5},l:[1,'was null',3,4]}", "{a:{x:1},l:[null,null,null]}");
        Assert.Same(data["l"], tracer.Update["l"]);
    }

    [Fact]
    public void A_written_key_is_reported_whole_beside_a_kept_child()
    {
        DictionaryObject data = Dic(("first", Dic(("x", 1))), ("later", 1), ("gone", Dic(("x", 1), ("y", 2))));
        var tracer = new DictionaryTracer(data);
        DictionaryTracer old = tracer.Dictionary("first", true);
        tracer.Set("first", Dic(("new", 1)));
        // The replaced node now stands in Origin, so this write shows up there and not in the
        // tree.
        old.Set("x", "into the node that left the tree");
        tracer.Dictionary("first", true).Set("second", 2);

        tracer.Set("later", Dic(("z", 1)));
        tracer.Dictionary("later", true);

        tracer.Dictionary("gone", true).Set("x", 3);
        // Origin keeps only what the child had recorded, {x:1}; the unwritten "y" is missing from
        // it.
        tracer.Remove("gone");
        AssertChanges(tracer, "{first:{new:1,second:2},later:{z:1},gone:null}",
            "{first:{x:'into the node that left the tree'},later:1,gone:{x:1}}");
    }

    [Fact]
    public void After_a_removal_from_a_list_writes_reach_the_element_now_there()
    {
        DictionaryObject data = Dic(("l", List(Dic(("n", 0)), Dic(("n", 1)), Dic(("n", 2)), Dic(("n", 3)))));
        ListTracer list = new DictionaryTracer(data).List("l", true);
        // Fetches the children beforehand, so that the removal has to deal with tracers already
        // handed out.
        for (int i = 0; i < 4; i++) Assert.Equal(i, list.Dictionary(i, true).Int("n"));
        list.Dictionary(3, true).Set("n", 30);
        list.RemoveAt(1);
        list.Dictionary(1, true).Set("n", 20);
        list.Dictionary(2, true).Set("m", 33);
        Assert.Equal("[{n:0},{n:20},{n:30,m:33}]", Show(data["l"]));
        // Origin goes by position and does not shift: 1 keeps the removed {n:1}, 2 has the "m"
        // written after the removal, and 3 has the "n" written before it.
        Assert.Equal("[null,{n:1},{m:null},{n:3}]", Show(list.Origin));
    }

    [Fact]
    public void List_writes()
    {
        ListObject data = List(1, null, 3);
        var list = new ListTracer(data);
        list.Set(4, "far");
        Assert.Equal("[1,null,3,null,'far']", Show(data));
        list.SetRange(1, 7, 8L);
        Assert.False(list.Remove("missing"));
        Assert.True(list.Remove("far"));
        Assert.Equal("[1,7,8L,null]", Show(data));
        list.Clear();
        Assert.True(list.IsUpdate);
        // Clearing still reports the values from before the first write, at the old length.
        Assert.Equal("[1,null,3]", Show(list.Origin));
    }

    [Fact]
    public void Paths_record_every_level()
    {
        DictionaryObject data = Dic(("l", List(Dic(("a", 1)), 5)), ("p", 1));
        var tracer = new DictionaryTracer(data);
        tracer.DataSet(2, 0, "l", "0", "a");
        // The number stored at "p" gives way to a dictionary, where Table.DataSet would refuse.
        tracer.DataSet(3, 0, "p", "q");
        tracer.DataSet(4, 0, "l", "-1", "a");
        // The second argument is the index of the first key used, so only "r" counts. In the calls
        // below the second number limits the keys: -1 takes the rest, 2 leaves out "unused", and 0
        // gives no valid list.
        tracer.DataSet(5, 1, "skipped", "r");
        tracer.DictionaryInChildren(0, -1, "n", "m").Set("k", 6);
        tracer.ListInChildren(0, 2, "n", "list", "unused").Add(7);
        Assert.False(tracer.ListInChildren(0, 0, "n").IsValid);
        AssertChanges(tracer, "{l:[{a:2},5],p:{q:3},r:5,n:{m:{k:6},list:[7]}}",
            "{l:[{a:1},null],p:{q:null},r:null,n:{m:{k:null},list:[]}}");
    }

    [Fact]
    public void Without_a_node_reads_give_defaults_and_writes_do_nothing()
    {
        // The default value has no node; even asking for children with true yields tracers whose
        // writes vanish.
        DictionaryTracer tracer = default;
        tracer.Set("a", 1);
        tracer.Remove("a");
        tracer.DataSet(1, 0, "a", "b");
        tracer.Dictionary("a", true).List("b", true).Add(1);
        Assert.Equal(5, tracer.Int("a", 5));
        Assert.Equal(5, tracer.DataGet(5, 0, "a"));
        Assert.Empty(tracer);
        AssertChanges(tracer, "{}", "{}");
    }

    [Fact]
    public void Merging_the_new_values_into_a_copy_gives_the_live_tree()
    {
        var random = new Random(7);
        for (int round = 0; round < 200; round++)
        {
            // Lists hold numbers only, because the merge replaces such a list whole, whereas lists
            // of dictionaries are merged by element.
            DictionaryObject data = RandomTree.Dictionary(random, depth: 3, scalarListsOnly: true);
            DictionaryObject copy = data.CloneInChildren();
            var tracer = new DictionaryTracer(data);
            for (int i = 0; i < 20; i++) RandomTree.WriteScalar(random, tracer);
            // The copy dates from before the writes; nulls in Update remove the keys that were
            // removed from the live tree.
            tracer.Update.UpdateInChildren(copy);
            Assert.True(data.Compare(copy), $"round {round}: {Show(data)} is not {Show(copy)}");
        }
    }
}
