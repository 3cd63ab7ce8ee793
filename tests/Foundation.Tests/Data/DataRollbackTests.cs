/*
 * Checks that DataRollback undoes writes to a tree of dictionaries and lists. The first test makes
 * random writes from 2000 fixed seeds, so a failure can be repeated, and compares with an
 * untouched twin; the second nests rollbacks. Writes count as kept when a rollback is disposed
 * without Restore.
 */
using static Brix.Tests.Trees;

namespace Brix.Tests;

public class DataRollbackTests
{
    [Fact]
    public void Everything_is_back_where_it_was_whatever_was_written()
    {
        for (int seed = 0; seed < 2000; seed++)
        {
            DictionaryObject tree = RandomTree.Dictionary(new Random(seed), depth: 3);
            // The same seed builds an equal tree, which stands for the state before the writes.
            DictionaryObject twin = RandomTree.Dictionary(new Random(seed), depth: 3);
            object?[] children = tree.Values;

            using (DataRollback rollback = DataRollback.Begin())
            {
                Write(tree, seed, 1 + seed % 30);
                rollback.Restore();
            }

            Assert.Equal(Show(twin), Show(tree));
            // The children must be the same objects as before, not just look alike; equal values
            // are accepted too.
            Assert.True(children.Zip(tree.Values).All(pair =>
                ReferenceEquals(pair.First, pair.Second) || pair.First!.Equals(pair.Second)));

            // Even the places that were free are free again: later keys go where they would have gone.
            Write(tree, -seed, 10);
            Write(twin, -seed, 10);
            Assert.Equal(Show(twin), Show(tree));
        }

        static void Write(DictionaryObject root, int seed, int times)
        {
            var random = new Random(seed);
            var tracer = new DictionaryTracer(root);
            for (int i = 0; i < times; i++) RandomTree.WriteAnything(random, root, tracer);
        }
    }

    [Fact]
    public void An_outer_rollback_takes_back_what_an_inner_one_kept()
    {
        DictionaryObject tree = Dic(("a", 1));
        using (DataRollback outer = DataRollback.Begin())
        {
            // Disposed without Restore, so b stays for now, yet the outer rollback still takes it
            // back.
            using (DataRollback.Begin()) tree["b"] = 2;
            using (DataRollback inner = DataRollback.Begin())
            {
                tree.Clear();
                inner.Restore();
            }
            Assert.Equal("{a:1,b:2}", Show(tree));
            outer.Restore();
        }
        Assert.Equal("{a:1}", Show(tree));
        tree["c"] = 3;
        Assert.Equal("{a:1,c:3}", Show(tree));
    }
}
