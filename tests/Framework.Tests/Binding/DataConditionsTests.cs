/*
 * Checks conditions, groups of them and triggers that watch the data table and tell listeners of
 * their results. SetLevel changes the one watched value and notifies, Note makes events that write
 * a word into calls, and Take reads and empties that list. The table is static, so the constructor
 * clears it and sets the level to 5 before each test. Parts on an object first evaluate in a
 * frame, so tests call Frame before they expect results.
 */
using Brix;
using Engine;
using static Brix.DataConditions;

namespace Framework.Tests.Binding;

public sealed class DataConditionsTests : FrameworkTest
{
    private readonly List<string> calls = [];

    public DataConditionsTests()
    {
        Data.Root.Clear();
        SetLevel(5);
    }

    private static void SetLevel(long level)
    {
        // The value is written before the notice goes out, so listeners that read the table find
        // the new level.
        Table.DataSet(Data.Root, level, 0, "User", "LV");
        DataUpdateEvent.Notify("User", "LV");
    }

    private SceneEvent Note(string text)
    {
        SceneEvent noted = new();
        noted.Bind(() => calls.Add(text));
        return noted;
    }

    private string Take()
    {
        // Emptying the list makes each check cover just the calls since the one before.
        string taken = string.Join(',', calls);
        calls.Clear();
        return taken;
    }

    /// <summary>
    /// At level 5 the first condition holds and the second does not. An empty group follows the
    /// same logic: all of nothing is true, one of nothing is false.
    /// </summary>
    [Theory]
    [InlineData((ConditionFlags)0, "", true)]
    [InlineData(ConditionFlags.Or, "", false)]
    [InlineData((ConditionFlags)0, "User/LV >= 5|User/LV < 5", false)]
    [InlineData(ConditionFlags.Or, "User/LV >= 5|User/LV < 5", true)]
    public void A_group_holds_by_all_or_by_one(ConditionFlags flags, string conditions, bool holds) =>
        Assert.Equal(holds,
            new Condition(flags,
                [.. conditions.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(DataCondition.Parse)]).True);

    [Fact]
    public void Groups_over_one_condition_keep_their_own_names()
    {
        SetLevel(10);
        // Both groups use the same condition object, so the name given to Enable must be kept in
        // the group. Stored in the condition, the second name would replace the first, and User
        // would no longer be found true.
        DataCondition[] shared = [DataCondition.Parse("{Name}/LV >= 10")];
        Condition first = new(0, shared), second = new(0, shared);
        first.Enable("User");
        second.Enable("Other");
        Assert.Equal((true, false), (first.True, second.True));
    }

    [Fact]
    public void An_object_that_its_first_group_switches_off_leaves_no_listener()
    {
        // The count is static and may include other listeners, so the test compares it with its
        // value from before.
        int before = DataUpdateEvent.ListenerCount;
        SceneObject locked = new("Locked");
        Condition hides = new(ConditionFlags.데이터_변경감지, [DataCondition.Parse("User/LV >= 10")]);
        Condition other = new(ConditionFlags.데이터_변경감지, [DataCondition.Parse("User/LV >= 20")]);
        // At level 5 the result is false, so the object goes inactive in the middle of evaluating
        // its own groups. Neither group may stay subscribed after that.
        hides.onResult.Bind(open => locked.Active = open);
        locked.Add<DataConditions>(c => c.conditions.AddRange(hides, other));
        Frame();
        Assert.Equal((false, before), (locked.Active, DataUpdateEvent.ListenerCount));
    }

    [Fact]
    public void A_group_tells_only_what_changes()
    {
        // The name in braces is filled with the name of the object. Of several entries for the
        // same result the first one runs, so never must not show up.
        Condition group = new(ConditionFlags.데이터_변경감지, [DataCondition.Parse("{Name}/LV >= 10")],
            new(ConditionEvent.Result.True, Note("open")),
            new(ConditionEvent.Result.True, Note("never")),
            new(ConditionEvent.Result.False, Note("shut")));
        group.onResult.Bind(r => calls.Add($"{r}"));
        DataConditions part = new SceneObject("User").Add<DataConditions>(c => c.conditions.Add(group));
        Assert.Equal("", Take());
        Frame();
        // The general result event comes before the entry that matches.
        Assert.Equal("False,shut", Take());
        SetLevel(9);
        // Level 9 still fails the condition, and an unchanged result is not told again.
        Assert.Equal("", Take());
        SetLevel(10);
        Assert.Equal("True,open", Take());
        part.Object.Active = false;
        SetLevel(1);
        Assert.Equal("", Take());
        part.Object.Active = true;
        // While inactive the part missed the drop to 1; it catches up on activation, without
        // waiting for a frame.
        Assert.Equal("False,shut", Take());
        part.Restart("Other");
        // A restart tells the result even if it is the same as before.
        Assert.Equal("False,shut", Take());
    }

    [Fact]
    public void A_group_that_is_off_tells_once_when_asked()
    {
        DataConditions part = new SceneObject("row").Add<DataConditions>(c =>
        {
            c.result = DataConditions.Run.Off;
            c.conditions.Add(new(ConditionFlags.데이터_변경감지, [DataCondition.Parse("User/LV >= 5")],
                new ConditionEvent(ConditionEvent.Result.True, Note("open"))));
        });
        Frame();
        Assert.Equal("", Take());
        // Asking evaluates at level 5 and tells open. The group does not start watching by this,
        // or the step from 1 to 7 would tell it a second time.
        part.Result(0);
        SetLevel(1);
        SetLevel(7);
        Assert.Equal("open", Take());
    }

    [Fact]
    public void A_trigger_fires_once_for_each_arming()
    {
        // Conditions are armed when the part starts and again by Triggers. The first already holds
        // at level 5 when armed and stays silent throughout.
        DataTriggers triggers = new SceneObject("row").Add<DataTriggers>(t =>
            t.triggers.AddRange(
                [
                    new(DataCondition.Parse("User/LV >= 5"), Note("at once")),
                    new(DataCondition.Parse("User/LV >= 10"), Note("ten")),
                ]));
        Frame();
        triggers.Triggers();
        triggers.Object.Active = false;
        SetLevel(9);
        Assert.Equal("", Take());
        SetLevel(10);
        SetLevel(11);
        // Two armings give two calls at level 10, and 11 brings no more. Switching the object off
        // does not disarm it.
        Assert.Equal("ten,ten", Take());

        SetLevel(1);
        triggers.Triggers();
        // Destroying the object does disarm it, so reaching 20 calls nothing.
        triggers.Object.DestroyNow();
        SetLevel(20);
        Assert.Equal("", Take());
    }
}
