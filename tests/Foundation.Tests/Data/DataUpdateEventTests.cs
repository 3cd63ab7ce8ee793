/*
 * Checks which listeners DataUpdateEvent calls, in what order and with which value. Two forms of
 * Notify are covered: a key with a change set, which hands out the changes, and a bare path, which
 * hands out what Data.Root holds. Listen registers a callback that writes its name and value to
 * calls, and the tests compare that log. Registrations are static and outlive a test, so Listen
 * also notes them in added for Dispose to undo.
 */
using static Brix.Tests.Trees;

namespace Brix.Tests;

public class DataUpdateEventTests : DataRootTest, IDisposable
{
    private readonly List<string> calls = [];
    private readonly List<(Action<object?> Action, string[] Keys)> added = [];

    private Action<object?> Listen(string name, params string[] keys) => Listen(name, null, keys);

    private Action<object?> Listen(string name, Action? then, params string[] keys)
    {
        Action<object?> action = value =>
        {
            // Logged before then runs, so calls made by a nested announcement come after this
            // entry.
            calls.Add($"{name} {Show(value)}");
            then?.Invoke();
        };
        DataUpdateEvent.Add(action, keys);
        added.Add((action, keys));
        return action;
    }

    /// <summary>
    /// Also repeats removals a test has already made, so removing an absent listener must stay
    /// harmless.
    /// </summary>
    public void Dispose() => added.ForEach(listener => DataUpdateEvent.Remove(listener.Action, listener.Keys));

    [Fact]
    public void Announcing_a_change_set_allocates_nothing()
    {
        int heard = 0;
        added.Add((_ => heard++, ["User", "기록", "LV"]));
        DataUpdateEvent.Add(added[0].Action, added[0].Keys);
        DictionaryObject update = new() { ["기록"] = new DictionaryObject { ["LV"] = 2L } };
        // An unmeasured first pass keeps one-time allocations out of the count; it also makes
        // heard 2 rather than 1.
        DataUpdateEvent.Notify("User", update);
        long before = GC.GetAllocatedBytesForCurrentThread();
        DataUpdateEvent.Notify("User", update);
        Assert.Equal((0, 2), (GC.GetAllocatedBytesForCurrentThread() - before, heard));
    }

    [Fact]
    public void Listeners_further_down_stay_when_the_last_one_above_them_leaves()
    {
        Listen("below", "User", "a", "x");
        // Leaves "a" without a listener of its own, yet the pass must still go through it to reach
        // "x".
        DataUpdateEvent.Remove(Listen("above", "User", "a"), "User", "a");
        DataUpdateEvent.Notify("User", Dic(("a", Dic(("x", 5)))));
        Assert.Equal(["below 5"], calls);
    }

    [Fact]
    public void Each_listener_receives_its_part_of_the_changes()
    {
        Listen("root");
        Listen("user", "User");
        Listen("first", "User", "a");
        Listen("second", "User", "a");
        Listen("below", "User", "a", "x");
        Listen("untouched", "User", "b");
        Listen("element", "User", "l", "1");
        Listen("whole", "User", "l");
        Listen("removed", "User", "gone");
        // Parents come before children, siblings follow the change set's order (gone, l, a), and
        // listeners on one node follow registration order. "root" stays silent because a change
        // set starts at its key, and "untouched" because "b" did not change.
        DataUpdateEvent.Notify("User", Dic(("gone", null), ("l", List(1, 2)), ("a", Dic(("x", 5)))));
        DataUpdateEvent.Notify("Letterbox", Dic());
        Assert.Equal(
            [
                "user {gone:null,l:[1,2],a:{x:5}}", "removed null", "whole [1,2]",
                "element 2", "first {x:5}", "second {x:5}", "below 5",
            ], calls);
    }

    [Fact]
    public void A_value_is_announced_to_everyone_along_its_path()
    {
        Data.Root["Setting"] = Dic(("a", 1));
        Listen("root");
        Listen("old", "Setting");
        Listen("new", "Setting");
        Listen("gone", "Setting", "b");
        Listen("below", "Setting", "b", "c");
        // The path form runs from the root down to the last key, newest listener first on a node,
        // hence "new" before "old". It stops at "b", so "below" is not called.
        DataUpdateEvent.Notify("Setting", "b");
        Assert.Equal(["root {Setting:{a:1}}", "new {a:1}", "old {a:1}", "gone null"], calls);
    }

    [Theory]
    [InlineData(false, "remover twice 2nd late")]
    [InlineData(true, "2nd twice remover")]
    public void A_pass_calls_those_registered_at_its_start_and_not_removed_since(bool alongPath, string expected)
    {
        string[] keys = ["User", "a"];
        Action<object?> victim = _ => calls.Add("victim !");
        Action<object?> self = null!;
        // The victim must come after the remover in the pass. A path pass calls the newest first,
        // so here it registers earlier; for a change set it registers later.
        if (alongPath) DataUpdateEvent.Add(victim, keys);
        self = Listen("remover", () =>
        {
            DataUpdateEvent.Remove(victim, keys);
            DataUpdateEvent.Remove(self, keys);
            // Registering and leaving at another path must not revive the victim in the running
            // pass.
            DataUpdateEvent.Add(victim, "User", "other");
            DataUpdateEvent.Remove(victim, "User", "other");
            Listen("added in the pass", keys);
        }, keys);
        if (!alongPath) DataUpdateEvent.Add(victim, keys);
        Listen("twice", keys);
        Listen("2nd", keys);
        if (!alongPath) Listen("late", keys);

        if (alongPath) DataUpdateEvent.Notify(keys);
        else DataUpdateEvent.Notify("User", Dic(("a", 1)));
        Assert.Equal(expected, string.Join(' ', calls.Select(call => call[..call.LastIndexOf(' ')])));
    }

    [Fact]
    public void Listeners_may_write_and_announce()
    {
        DictionaryObject user = Dic(("a", 1), ("b", 2));
        Data.Root["User"] = user;
        Listen("a", () =>
        {
            // Adds a key to the dictionary being walked. The nested call then reads "b" from
            // Data.Root at once, so "b 2" is logged before the outer pass reaches it.
            user["new"] = 3;
            DataUpdateEvent.Notify("User", "b");
        }, "User", "a");
        Listen("b", "User", "b");
        DataUpdateEvent.Notify("User", user);
        Assert.Equal(["a 1", "b 2", "b 2"], calls);
    }

    [Fact]
    public void Registrations_count()
    {
        Action<object?> action = Listen("x", "User");
        DataUpdateEvent.Add(action, "User");
        DataUpdateEvent.Notify("User");
        DataUpdateEvent.Remove(action, "User");
        DataUpdateEvent.Remove(action, "User", "never", "registered");
        DataUpdateEvent.Notify("User");
        // Two registrations give two calls, and the one left after a single removal gives the
        // third.
        Assert.Equal(3, calls.Count);
    }
}
