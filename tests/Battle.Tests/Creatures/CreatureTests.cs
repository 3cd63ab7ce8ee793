/*
 * Follows creatures through death, restoration, release and destruction, and checks that events,
 * references and registries keep up. The same creature is listed in several places at once: by
 * team in Creatures, on the Blackboard's field, in the crowd and among the colliders. A change
 * that reaches only some of them would leave a ghost, so AssertNobodyIsListed looks at the lists
 * together after a creature is gone.
 */
using Brix;
using Brix.IdleGame;
using Engine;

namespace Battle.Tests;

public sealed class CreatureTests : CreatureTest
{
    [Fact]
    public void Each_life_has_one_death_and_a_release_leaves_nothing_behind()
    {
        CreatureBehaviour creature = Dummy(Team.A, 0);
        List<string> told = [];
        foreach (CreatureTrigger trigger in Enum.GetValues<CreatureTrigger>())
            creature.AddEvent(trigger, _ => told.Add($"{trigger}"));
        creature.BindEvent(CreatureTrigger.DeadTrigger, _ => told.Add("bound"));
        Creatures.OnReleased += _ => told.Add("released");

        // The second call adds nothing to the list, since the creature is already dead. Restore
        // begins a second life, whose end the bound handler hears again, while the handler added
        // for DeadTrigger hears only the first death.
        creature.OnDeadTrigger();
        creature.OnDeadTrigger();
        creature.Restore();
        Assert.Equal((false, true, 1), (creature.IsDead, creature.OnField, Crowd.Active.Agents.Count));
        creature.Release();
        // A repeated release has to be harmless: "released" stands in the expected text once.
        creature.Release();

        Assert.Equal("bound DeadTrigger Restore InitializedData bound UpdatedTeam released", string.Join(' ', told));
        Assert.Equal((null, null), (creature.Properties, creature.FSM));
        AssertNobodyIsListed();
    }

    [Fact]
    public void Who_listened_to_a_stat_hears_nothing_of_the_next_life()
    {
        CreatureBehaviour foe = Fighter(Team.Outside, 2, Skill()), creature = Dummy(Team.A, 0);
        int hits = 0;
        creature.AddInteractEvent("생명력", Interaction.Trigger.변화, () => hits++);
        DictionaryObject stats = creature.Properties!;
        // The listener is added once, before the loop. The first blow raises hits to 1, and after
        // the release the same stats object is used again, so a listener left behind on it would
        // make 2.
        foreach (int heard in (int[])[1, 1])
        {
            creature.Properties = stats;
            SkillOf(foe).Interact(creature);
            Assert.Equal(heard, hits);
            creature.Release();
            creature.Initialize();
        }
    }

    [Fact]
    public void One_that_is_destroyed_with_its_scene_is_listed_no_more()
    {
        Fighter(Team.A, 0, Skill()).Object.DestroyNow();
        Step();
        AssertNobodyIsListed();
    }

    [Fact]
    public void A_change_of_team_moves_it_in_every_registry()
    {
        CreatureBehaviour first = Dummy(Team.A, 0), second = Dummy(Team.A, 2), third = Dummy(Team.A, 4);
        first.Team = new(Team.Outside);

        // The team list gives the latest arrival first. The field and the collision query below
        // find the creature by its layer, so both show whether the layer moved along with the
        // team.
        Assert.Equal([third, second], Creatures.TeamCreatures[Team.A]);
        Assert.Equal([first], Blackboard.Field.GetCreatures(second.Team.opponentLayerMask));
        Assert.Equal(1, Collision.Range(default, 9, second.Team.opponentLayerMask, null));
    }

    [Fact]
    public void A_reference_lets_go_at_death_or_at_release_and_only_of_the_creature_it_holds()
    {
        CreatureBehaviour first = Dummy(Team.A, 0), second = Dummy(Team.A, 2);
        // The flag picks the moment of letting go: true at death, false at release. A reference
        // made with true to a creature that is already dead is empty from the start.
        CreatureReference untilDeath = new(true, first), untilRelease = new(false, first);
        // This one is pointed at the second creature before the first is released, so that release
        // must not empty it.
        CreatureReference moved = new(false, first) { Creature = second };

        first.OnDeadTrigger();
        Assert.Equal((null, first, null),
            (untilDeath.Creature, untilRelease.Creature, new CreatureReference(true, first).Creature));
        first.Release();
        Assert.Equal((null, second), (untilRelease.Creature, moved.Creature));
    }

    private static void AssertNobodyIsListed()
    {
        // The mask -1 has every bit set, so no layer is left out of the field query.
        Assert.Empty(Creatures.List.Concat(Creatures.TeamCreatures[Team.A]).Concat(Blackboard.Field.GetCreatures(-1)));
        Assert.Equal(
            (0, 0, 0),
            (Blackboard.Field.IdToCreatures.Count, Blackboard.Field.NameToCreature.Count, Crowd.Active.Agents.Count));
    }
}
