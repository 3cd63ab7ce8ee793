/*
 * Checks how a creature's stats take in values from layers, merged data and buffs, and how they
 * give them back. Changes are followed through listeners, which write name and value into a shared
 * list, so a test sees both what changed and what was left unannounced. The buff tests use
 * creatures in place of the bare controller.
 */
using Brix;
using Brix.IdleGame;

namespace Battle.Tests;

public sealed class StatTests : CreatureTest
{
    private readonly List<string> announced = [];
    private readonly PropertyController stats = new(new() { ["공격력"] = 100 }) { FieldKey = "Field.Hero" };

    [Fact]
    public void Only_the_differences_of_a_layer_reach_the_stats()
    {
        Listen("공격력");
        KeepData layer = new(stats, new() { ["공격력"] = 10, ["이름"] = "칼" });
        // Only the difference is added: 10 becomes 15, so 5 is added and 115 announced; the same
        // value again is silent, and an empty layer takes 15 back. After Dispose the layer can
        // still give 1, which is what remains once stats drops its own 100.
        layer.Update(new DictionaryObject { ["공격력"] = 15L });
        layer.Update("공격력", 15);
        layer.Update([]);
        stats.AddKeepProperty("공격력", 0);
        layer.Dispose();
        layer.Update("공격력", 1);
        stats.Dispose();

        Assert.Equal(["공격력 110", "공격력 115", "공격력 100", "공격력 101"], announced);
        Assert.Equal(new DictionaryObject { ["공격력"] = 1L }, stats.Data);
    }

    [Fact]
    public void Merged_values_are_written_only_when_they_differ_as_numbers()
    {
        stats.PutProperties(Parse("""{"zero": 0, "five": 5}"""));
        Listen("공격력", "zero", "five", "A.B");
        // Text counts as 0 here, so it leaves zero alone but replaces 5; 100.0 equals 100 and is
        // not written. The nested value is announced under its path A.B.
        stats.PutProperties(Parse("""{"공격력": 100.0, "zero": "text", "five": "text", "A": {"B": 2}}"""));
        Assert.Equal(["five text", "A.B 2"], announced);
    }

    [Theory]
    [InlineData("", null)]
    [InlineData("Table.공격력", null)]
    [InlineData("User.동료선택", "User/동료선택")]
    [InlineData(".Setting.스킬자동", "Setting/스킬자동")]
    [InlineData("공격력", "Field/Hero/공격력")]
    public void A_parameter_is_announced_along_its_path(string parameter, string? path) =>
        Assert.Equal(path?.Split('/'), stats.ToKeyArray(parameter));

    [Theory]
    [InlineData("end", 5)]
    [InlineData("death", 5)]
    [InlineData("release", 35)]
    [InlineData("revival", 35)]
    [InlineData("rebuilding", 35)]
    public void A_buff_takes_back_what_it_gave_unless_those_stats_are_gone(string cause, long left)
    {
        CreatureBehaviour giver = Fighter(Team.A, 0, Skill(hit: "#버프_힘 = #버프_힘 + 30")), friend = Dummy(Team.A, 2);
        // Held from before the end, so that the same values can be read after a release or a
        // rebuilding.
        DictionaryObject values = friend.Properties!;
        int told = 0;
        friend.Controller.Properties.AddUpdateEvent("버프_힘", _ => told++);
        BuffInteract buff = new(SkillOf(giver), friend.Controller);
        Assert.Equal(1, told);
        // Together with the buff's 30 this makes 35. An ended buff or a death leaves 5; in the
        // other cases the stats it was given to are gone, so nothing may be subtracted.
        friend.Controller.Properties.AddProperty("버프_힘", 5);

        Action end = cause switch
        {
            "death" => friend.OnDeadTrigger,
            "release" => friend.Release,
            "revival" => () => friend.Restore(),
            "rebuilding" => friend.Controller.Properties.Dispose,
            _ => buff.Dispose,
        };
        end();
        Assert.Equal(left, values.Long("버프_힘"));
        buff.Dispose();
        Assert.Equal(left, values.Long("버프_힘"));
        Assert.Empty(BuffInteract.CreaturesBuffs);
    }

    [Fact]
    public void A_buff_goes_on_through_a_rebuilding_that_keeps_it_and_ends_once()
    {
        CreatureBehaviour giver = Fighter(Team.A, 0, Skill(hit: "#버프_힘 = #버프_힘 + 30")), friend = Dummy(Team.A, 2);
        DictionaryObject values = friend.Properties!;
        BuffInteract buff = new(SkillOf(giver), friend.Controller);
        // Keep puts the buff's 30 back on top of the rebuilt 7, giving 37, and the buff can still
        // take it away later.
        BuffInteract.Keep(friend.Controller, () =>
        {
            friend.Controller.Properties.Dispose();
            values["버프_힘"] = 7L;
        });
        Assert.Equal(37, values.Long("버프_힘"));
        buff.Dispose();
        Assert.Equal(7, values.Long("버프_힘"));
    }

    private void Listen(params string[] parameters)
    {
        // Places the stats where FieldKey says they are, so that announcements along the path
        // Field/Hero find them.
        Data.Root.Dictionary("Field", true)["Hero"] = stats.Data;
        foreach (string parameter in parameters)
        {
            Action<object?> listener = value => announced.Add($"{parameter} {value}");
            stats.AddUpdateEvent(parameter, listener);
            // Added twice on purpose: the expected lists hold one entry per change, so a listener
            // must count once.
            stats.AddUpdateEvent(parameter, listener);
        }
    }
}
