/*
 * Tests the fights as a whole: random ones end cleanly, the same seed gives the same hits at any
 * frame rate tried, and running steps keep within limits for allocations and draw calls. Tests
 * that fight here open a Ring, seed the shared random numbers, build a Bout and move time on with
 * Ring.Advance, whose argument is frames a second, so 60 means a step of a sixtieth. Hits are
 * observed through the static event SkillInteraction.Applied.
 */
using Brix.IdleGame;
using Engine;
using Engine.Backend;
using Game.Tests.Fights.Staging;

namespace Game.Tests.Fights;

public sealed class FightTests
{
    private static readonly string[] allSkills =
    [
        "화염구", "회오리베기", "회복", "돌진", "번개", "방패던지기", "별똥별", "땅울림",
        "서리안개", "별빛검무", "달빛각성", "꽃바람", "달빛부메랑", "돈던지기", "등불정령", "꼬마장승",
    ];

    [Fact]
    public void Random_fights_end_within_the_walls_and_leave_nothing_behind() =>
        Assert.Empty(new FightsRun().Run(12, 1, TextWriter.Null));

    [Fact]
    public void Nobody_hides_behind_others() =>
        Assert.Empty(new StagingRun { Stages = [3, 29, 33, 71], Duels = [29] }.Run(3, 1, TextWriter.Null));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_hit_falls_alike_at_any_frame_rate(bool duel)
    {
        string[] smooth = Hits(60, duel);
        // Two empty lists would be equal as well, so the comparisons below prove something only if
        // there are enough hits.
        Assert.True(smooth.Length > 50, $"Only {smooth.Length} hits.");
        Assert.Equal(smooth, Hits(10, duel));
        Assert.Equal(smooth, Hits(144, duel));
    }

    [Fact]
    public void A_step_without_a_hit_or_a_change_of_state_allocates_nothing()
    {
        using Ring ring = new();
        Brix.SharedRandom.Seed(1);
        using Bout bout = new(
            Bout.Party("PromotionA", partners: ["E", "C"], skills: []), [[.. Enumerable.Repeat(("수정달팽이", 10L), 6)]]);
        Ring.Advance(10);
        int events = 0, quiet = 0;
        SkillInteraction.Applied += (_, _) => events++;
        foreach (CreatureBehaviour creature in Creatures.List)
        {
            // With a billion life each, the fight is meant to outlast the 40 seconds that follow:
            // 300 steps of a tenth and 600 of a sixtieth.
            creature.Properties!["생명력"] = creature.Properties["생명력_최대"] = 1_000_000_000L;
            foreach (FSMState state in creature.FSM!.States) state.onEnter += () => events++;
        }
        for (int i = 0; i < 300; i++) Ring.Advance(10); // until all pools and lists have their size

        for (int i = 0; i < 600; i++)
        {
            (int, int, int) before = Changes();
            int inUse = ring.InUse;
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            Ring.Advance(60);
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            // A step in which something happened, or after which more pooled objects are out, may
            // allocate and isn't judged. One that only returns objects to their pools is.
            if (before != Changes() || ring.InUse > inUse) continue;
            // Comparing pairs puts the number of the step into the failure message.
            Assert.Equal((i, 0), (i, bytes));
            quiet++;
        }
        // At least half of the steps must have been judged, or the test would pass by skipping
        // them. At most 599 means that at least one step was skipped, so the counters do notice
        // changes.
        Assert.InRange(quiet, 300, 599);

        // A missile or a buff that comes or goes is a change of state too; the end of a picture is none.
        (int, int, int) Changes() => (events, IProjectile.Projectiles.Count, BuffInteract.CreaturesBuffs.Count);
    }

    [Fact]
    public void With_all_skills_at_once_few_steps_without_a_hit_allocate()
    {
        const int minute = 3600;
        using Ring ring = new();
        using Bout bout = Endless();
        int hits = 0, quiet = 0, allocating = 0;
        SkillInteraction.Applied += (_, _) => hits++;
        // The first minute only lets pools and lists grow; its allocations are not counted.
        for (int i = 0; i < minute; i++) Ring.Advance(60);

        for (int i = 0; i < minute; i++)
        {
            int before = hits;
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            Ring.Advance(60);
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            if (before != hits) continue;
            quiet++;
            if (bytes > 0) allocating++;
        }
        Assert.InRange(quiet, minute / 2, minute);
        // One quiet step in twenty may allocate: 150 of 3000.
        Assert.InRange(allocating, 0, quiet / 20);
    }

    [Fact]
    public void With_all_skills_at_once_a_frame_takes_under_thirty_draw_calls()
    {
        using Ring ring = new();
        Diorama.Build("meadow");
        new SceneObject("Camera").Add<FieldCamera>();
        using Bout bout = Endless();

        // Ring has minimised the screen so that nothing is drawn, but here the draw calls are what
        // counts.
        Screen.Minimised = false;
        int most = 0;
        for (int i = 0; i < 300; i++)
        {
            Ring.Advance(10);
            most = Math.Max(most, ((Recording)Graphics.Device).Batches.Count);
        }
        // The lower bound fails a run in which hardly anything was drawn, which would otherwise
        // pass as cheap.
        Assert.InRange(most, 8, 29);
    }

    /// <summary>The hero and two partners, with all skills, against six whom they never beat.</summary>
    private static Bout Endless()
    {
        Brix.SharedRandom.Seed(1);
        Bout bout = new(
            Bout.Party("PromotionD", "A", ["E", "C"], allSkills), [[.. Enumerable.Repeat(("이끼돌이", 60L), 6)]]);
        Ring.Advance(30);
        foreach (CreatureBehaviour creature in Creatures.List)
            creature.Properties!["생명력"] = creature.Properties["생명력_최대"] = 1_000_000_000_000L;
        return bout;
    }

    /// <summary>
    /// Plays one seeded fight up to step 1200 of the game's timer and gives a line for each hit.
    /// The life left and the position are in it, so fights that drift apart show even if the same
    /// blows fall.
    /// </summary>
    private static string[] Hits(int framesASecond, bool duel)
    {
        const int steps = 20 * 60;
        using Ring ring = new();
        Brix.SharedRandom.Seed(7);
        List<string> hits = [];
        SkillInteraction.Applied += (skill, struck) =>
        {
            int step = Brix.IdleGame.Timer.Frame;
            // A long frame can run past the last step, so later hits are dropped; otherwise the
            // lists would differ in length with the frame rate.
            if (step < steps)
                hits.Add($"{step} {skill.Name} {struck.Object.Name} {struck.Properties!["생명력"]} {struck.Position}");
        };
        var party = Bout.Party("PromotionD", "A", ["E", "C"], allSkills);
        using Bout bout = duel
            ? new(party, Bout.Party("HardE", "B", ["F", "G"], allSkills))
            : new(party,
                Enumerable.Repeat<List<(string, long)>>([("눈더미대왕", 95), ("눈토끼", 95), ("귀마개부엉이", 95), ("밤송이", 95)], 9));
        while (Brix.IdleGame.Timer.Frame < steps) Ring.Advance(framesASecond);
        return [.. hits];
    }
}
