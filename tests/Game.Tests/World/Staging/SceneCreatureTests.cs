using System.Numerics;
using Brix;
using Brix.IdleGame;

namespace Game.Tests.World.Staging;

public sealed class SceneCreatureTests : StagedTest
{
    private const string Dew = """ "생성": ["이슬방울", {"위치": [4, 0, -1, "주인공"], "시선": [0, "주인공"]}, {"LV": 5}, "적"] """;

    private CreatureBehaviour Monster => Field.Monsters.Single();

    [Theory]
    [InlineData("K", "K K_1"), InlineData(
        " 주 인공", "A"), InlineData("A", "A"), InlineData("파트너_0", "C"), InlineData("파트너_1", "")]
    [InlineData("파트너들", "C"), InlineData(
        "파티", "A C"), InlineData("몬스터들", "K K_1 Kx"), InlineData("크리처들", "K K_1 Kx A C")]
    [InlineData("가까운몬스터", "K"), InlineData("가장먼몬스터", "Kx"), InlineData("k", "")]
    public void Names_select_creatures(string key, string selected)
    {
        foreach ((int x, string name) in ((string[])["K", "K_1", "Kx"]).Index())
        {
            CreatureBehaviour monster = Field.SpawnMonster("이슬방울", 1, new(x, 0, 0), Quaternion.Identity)!;
            monster.Object.Name = name;
            monster.Controller.Transition("시작");
        }
        Assert.Equal(selected,
            string.Join(" ", SceneCreature.Get(key, false, []).Select(creature => creature.Object.Name)));
    }

    [Fact]
    public void A_placed_creature_stands_by_its_anchor_and_is_brought_back_after_its_death()
    {
        Play($$""" "1": { {{Dew}} }, "2": {"이슬방울": {"언데드": true} }, "3": {"대기": {"이슬방울": ["죽음", true]} } """);
        Vector3 place = Hero.Position + new Vector3(4, 0, -1);
        Assert.Equal((place, 5), (Monster.Position, Monster.Properties!.Int("LV")));
        Assert.True(Vector3.Dot(Monster.Forward, Vector3.Normalize(Hero.Position - place)) > .999f);

        Monster.Controller.TryDead();
        Frame(2);
        Assert.Empty(Ended);
        SceneCreature.AddUndead(Monster.Controller, false);
        CreatureBehaviour dead = Monster;
        dead.Controller.TryDead();
        dead.Release();
        Frame(2);
        Assert.Single(Ended);

        Assert.Null(SceneCreature.Find("이슬방울"));
        ScenarioCommand.Commands["부활"](new ListObject { "없는이", "이슬방울" }, () => { });
        CreatureBehaviour back = SceneCreature.Find("이슬방울")!;
        Assert.Equal((place, "홀드", back.Properties!.Double("생명력_최대")),
            (back.Position, back.State, back.Properties.Double("생명력")));
    }

    [Theory]
    [InlineData("<", 3.1, true), InlineData("<", 3, false), InlineData(">", 3, false), InlineData(">", 2.9, true)]
    public void A_distance_holds_only_beyond_its_limit(string sign, double limit, bool holds)
    {
        Play(FormattableString.Invariant($$"""
            "1": {"주인공": {"위치": [0, 0, 0]}, "C": {"위치": [3, 0, 0]}, "대기": {"거리": ["주인공", "C", "{{sign}}", {{limit}}]} }
            """));
        Assert.Equal(holds, Ended.Count == 1);
    }

    [Theory]
    [InlineData(0), InlineData(1.5)]
    public void A_walk_ends_at_its_goal_with_the_speed_and_the_brain_it_found(double speed)
    {
        double own = Hero.Properties!.Double("이동속도");
        Play(FormattableString.Invariant($$""" "1": {"자동이동": false, "주인공": {"이동": [1, 0, [-2, "C"], {{speed}}]} } """));
        Vector3 goal = new(1, 0, Party.Partners.Single().Position.Z - 2);
        Seconds(.5);
        // As a stun does.
        Hero.Controller.Transition("정지");
        Seconds(Vector3.Distance(Hero.Position, goal) / (speed > 0 ? speed : own) - .2);
        Assert.Empty(Ended);
        Seconds(.6);
        Assert.Single(Ended);
        Assert.InRange(Vector3.Distance(Hero.Position, goal), 0, .2f);
        Assert.Equal(("정지", own), (Hero.State, Hero.Properties.Double("이동속도")));
        Assert.Same(Joystick.Instance, ((IControllerOwner)Hero.FSM!.FindState("이동")!).Controller);
    }

    [Fact]
    public void A_walk_into_the_wall_does_not_stop_the_game()
    {
        new Engine.SceneObject("Area").Add<FieldArea>(area => area.size = new(7, 5));
        Play(""" "1": {"주인공": {"이동": [-6, 0, 0, 4]} } """);
        Seconds(3);
        Assert.Empty(Ended);
        Seconds(1.5);
        Assert.Single(Ended);
    }

    [Theory]
    [InlineData("""{"시간": 1}""", 1), InlineData("""{"상호작용": "생명력"}""", 2)]
    public void A_conditional_hold_ends_with_its_condition_or_with_the_run(string condition, double ends)
    {
        Play($$""" "1": { {{Dew}} }, "2": {"이슬방울": {"홀드": {{condition}} }, "대기": 2} """);
        Seconds(ends - .1);
        Assert.Equal("홀드", Monster.State);
        Seconds(.2);
        Assert.True(Monster.OnField);
        Assert.False(SceneCreature.ExistUpdate);
    }

    [Fact]
    public void A_hold_on_the_dead_completes()
    {
        Hero.Controller.TryDead();
        Play(""" "1": {"주인공": {"홀드": false} } """);
        Assert.Single(Ended);
    }
}
