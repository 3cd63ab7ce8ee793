/*
 * Checks how the catalogue places, spawns, rebuilds and takes back creatures. The constructor
 * fills the shared Data.Root with three monsters and one formula, registers a template and a
 * record for each name, and only then calls Initialize, which goes through the records. The tests
 * compare against figures worked out by hand from that formula. Spawn gives them a single X that
 * has already been sent to 시작.
 */
using System.Numerics;
using Brix;
using Brix.IdleGame;
using Brix.Q5;
using Engine;

namespace Battle.Tests;

public sealed class CatalogueTests : CreatureTest
{
    private readonly Manager catalogue = new() { propertiesSetup = [new(Path("Monsters"), Path("Formulas"))] };

    public CatalogueTests()
    {
        Data.Root["Monsters"] = Parse("""{"X": {"힘": 3}, "Y": {"힘": 5}, "Z": {"힘": 7}}""");
        // X at level 2 gets 3 * 2 = 6; 덤 adds nothing until somebody sets it.
        Data.Root["Formulas"] = new ListObject { DataOperation.Parse("생명력 = Table.힘 * LV + 덤") };
        foreach (string name in (string[])["X", "Y", "Z"])
        {
            CreatureData data = new(name) { figure = "dew", hitSound = "hit_clay" };
            Loadables.AddTemplate(name, root => CreatureTemplate.Build(root, data, 1, 1, withModel: true));
            catalogue.creatures.Add(new(Path("Monsters/" + name), name, data));
        }
        catalogue.Initialize();
    }

    /// <summary>
    /// Places are x,z pairs. Direction −1 mirrors x and leaves z alone. The places of 부채꼴 lie 6
    /// from the origin in steps of 15 degrees, to either side in turn. In 그룹 the names matter too:
    /// the third of XYX stands at 6,0, but in XYZ that is the second one's place and the third is
    /// at 9,0, mirrored here.
    /// </summary>
    [Theory]
    [InlineData(Formation.쐐기꼴, 1, "XXXXXXX", "6,0 7.5,-1 7.5,1 9,0 9,-2 9,2 10.5,-1.5")]
    [InlineData(Formation.쐐기꼴, -1, "XX", "-6,0 -7.5,-1")]
    [InlineData(Formation.부채꼴, 1, "XXXX", "6,0 5.8,-1.6 5.8,1.6 5.2,-3")]
    [InlineData(Formation.그룹, 1, "XYX", "5.2,3 6.2,2 6,0")]
    [InlineData(Formation.그룹, -1, "XYZ", "-5.2,3 -6,0 -9,0")]
    [InlineData(Formation.그룹, 1, "X", "5.8,1.6")]
    [InlineData(Formation.시퀀스, 1, "XY", "0,0 0,0")]
    public void Formations_have_their_places(Formation formation, float direction, string names, string places)
    {
        Vector3[] slots = catalogue.CaclFormations(formation, direction, [.. names.Select(name => ($"{name}", 1L))]);
        // Adding 0 turns a negative zero into a plain one, which would otherwise be written as
        // "-0" and fail the comparison.
        Assert.Equal(places, string.Join(' ', slots.Select(slot =>
            FormattableString.Invariant($"{Math.Round(slot.X, 1) + 0},{Math.Round(slot.Z, 1) + 0}"))));
    }

    [Theory]
    [InlineData(3, -1)]
    [InlineData(0, 1)]
    public void A_wave_stands_towards_the_middle_looks_back_and_each_has_stats_of_its_own(float x, int side)
    {
        List<CreatureBehaviour> wave =
            catalogue.SpawnMonster(new(x, 0, 0), null, Formation.쐐기꼴, [("X", 2), ("X", 2), ("Y", 4)]);
        // The second X has the same name and level, so it would lose its life too if the two
        // shared their stats.
        wave[0].Properties!["생명력"] = 1L;

        // The number in each name is the place in the wave. Lives are 3 * 2 = 6 for the untouched
        // X and 5 * 4 = 20 for Y.
        Assert.Equal(["X_0 1", "X_1 6", "Y_2 20"], wave.Select(monster => $"{monster.Object.Name} {Life(monster)}"));
        // A wave called to x = 3 stands on the lower side and looks up the axis; one called to 0
        // does the reverse.
        Assert.All(wave, monster => Assert.Equal(
            (side, -side, Team.Outside, "홀드"),
            (MathF.Sign(monster.Position.X - x), MathF.Sign(monster.Forward.X), monster.Team.team, monster.State)));
        catalogue.ReleaseAllCreatures();
        Assert.Empty(Creatures.List);
    }

    [Fact]
    public void Unknown_names_give_nobody_and_faulty_records_stop_the_start()
    {
        // A single spawn answers an unknown name with null, while a wave throws.
        Assert.Null(catalogue.SpawnMonster("?", 1, null, default, Quaternion.Identity));
        Assert.Throws<KeyNotFoundException>(() => catalogue.SpawnMonster(default, null, Formation.쐐기꼴, [("?", 1)]));

        Manager.CreatureSpawn record = catalogue.Creatures[0];
        Manager twice = new() { creatures = [record, record], propertiesSetup = catalogue.propertiesSetup };
        // Without propertiesSetup, but with a record that is valid in itself, so that only the
        // lack of formulas can stop it.
        Manager bare = new() { creatures = [record] };
        Assert.Equal("There are two creatures \"X\".", Assert.Throws<InvalidDataException>(twice.Initialize).Message);
        Assert.Equal(
            "No stat formulas are set up for the creature \"X\".",
            Assert.Throws<InvalidDataException>(bare.Initialize).Message);
    }

    [Fact]
    public void Rebuilt_stats_keep_their_layers_and_follow_them()
    {
        PropertyController stats = new(catalogue.InitializeMonsterProperties("X", 2)) { FieldKey = "Field.X" };
        // The layer covers both the level 2 that the stats were made with and the 50 added below.
        KeepData layer = new(stats, new() { ["덤"] = 100, ["LV"] = 1 });
        stats.AddProperty("덤", 50);

        catalogue.InitializeProperties("X", Manager.ClearProperties(stats.Data), stats);
        // 3 * 1 + 100: the layer's values still count after the rebuild. The update below must
        // then reach the formula as well, for 3 * 1 + 200.
        Assert.Equal(103, stats.Data.Long("생명력"));
        layer.Update("덤", 200);
        Assert.Equal(203, stats.Data.Long("생명력"));
        stats.Dispose();
    }

    [Fact]
    public void Blows_are_seen_on_who_stands_but_end_no_stun_and_the_stunned_and_the_fallen_get_up_again()
    {
        CreatureBehaviour hero = Fighter(Team.A, -9, Skill()), monster = Spawn();
        // Enough life to survive both blows; the 3 of a first-level X would not do.
        monster.Properties!["생명력"] = 100L;
        IAnimation clips = monster.Controller.PlayAnimation!;
        monster.Controller.Transition("스턴", .5f);
        SkillOf(hero).Interact(monster);
        // The blow must neither replace the stun's clip nor set the halted idle clip going.
        Assert.Equal((Clips.Stun, 0), (clips.LastPlay, clips.GetSpeed(Clips.Idle)));
        // Outlasts the half second of the stun, so the next blow meets a monster that stands
        // again.
        Step(32);
        SkillOf(hero).Interact(monster);
        Assert.Equal(("정지", Clips.Hurt, 1), (monster.State, clips.LastPlay, clips.GetSpeed(Clips.Idle)));

        monster.Controller.TryDead();
        monster.Restore();
        Assert.Equal(Clips.Idle, clips.LastPlay);
    }

    [Fact]
    public void A_slain_monster_goes_back_by_itself_and_one_put_away_stunned_comes_back_fresh()
    {
        CreatureBehaviour hero = Fighter(Team.A, -9, Skill()), monster = Spawn();
        // The stun, the slowed attack and the effect are three traces that a reused monster could
        // carry over.
        monster.Controller.Transition("스턴", 5f);
        monster.Controller.AttackAnimationSpeed = .4f;
        monster.Controller.MatcapEffect();
        monster.Release();
        Step();

        // Spawning hands out the released object again, so the values below show what was reset,
        // not what a new object starts with.
        Assert.Same(monster, Spawn());
        Assert.Equal((1, 1, Color.Clear), (monster.Controller.PlayAnimation!.GetSpeed(Clips.Idle),
            monster.Controller.AttackAnimationSpeed, monster.Controller.Model!.Puppet.Flash));
        // At 3 life one blow kills. The body stays initialized for the first 60 steps and is taken
        // back within the next 10, with no call to Release.
        SkillOf(hero).Interact(monster);
        Step(60);
        Assert.Equal((true, true), (monster.IsDead, monster.Initialized));
        Step(10);
        Assert.False(monster.Initialized);
    }

    private CreatureBehaviour Spawn()
    {
        CreatureBehaviour made = catalogue.SpawnMonster("X", 1, null, default, Quaternion.Identity)!;
        made.Controller.Transition("시작");
        return made;
    }

    private static DataReference Path(string path) => DataReference.Parse(path);
}
