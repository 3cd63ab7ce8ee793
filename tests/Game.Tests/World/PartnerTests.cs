using Brix;
using Brix.IdleGame;
using Brix.Q5;

namespace Game.Tests.World;

public sealed class PartnerTests : PartyTest
{
    private static PartnerCharacter Party => Partner.Character!;

    [Theory]
    [InlineData(50, false, "Lv.50")]
    [InlineData(7, true, "Lv.7 / 50")]
    [InlineData(51, false, "Lv.1_<color=#FFDDBB>★</color>")]
    [InlineData(200, true, "Lv.50 / 50_<color=#FFDDBB>★★★</color>")]
    public void A_level_is_told_within_its_grade(int total, bool withMost, string text) =>
        Assert.Equal(text, Partner.TotalLv2GradeString(total, "_", withMost));

    [Theory]
    [InlineData(50, 2)]
    [InlineData(101, 4)]
    [InlineData(400, 5)]
    public void Each_grade_grants_one_more_effect(int total, int effects) =>
        Assert.Equal(effects, Partner.MakeBuff("C", total, (_, def) => def).Count);

    [Fact]
    public void Effects_for_everybody_reach_partners_and_all_reach_the_hero()
    {
        DictionaryObject effects = Parse("""{"전체_생명력":0.25,"버프_생명력":0.5,"흥정":1}""");

        Assert.True(Parse("""{"버프_생명력":0.25}""").Compare(Partner.RetentionBuffToPartnerBuff(effects)));
        Assert.True(Parse("""{"버프_생명력":0.75,"흥정":1}""").Compare(Player.RetentionBuffToPlayerBuff(effects)));
    }

    [Fact]
    public void Partners_begin_whole_share_the_document_and_follow_their_growth_and_grade()
    {
        Begin("B", "C");
        CreatureBehaviour healer = Party.GetCreature(1)!;
        DictionaryObject stats = healer.Properties!;
        long life = stats.Long("생명력");
        Assert.Equal(stats.Long("생명력_최대"), life);
        Assert.Same(User, stats.Dictionary("Player", true)["User"]);
        Assert.Empty(Gear(healer.Controller.Model!));

        User.Dictionary("동료정보", true)["C"] = new ListObject { 51L, 0L, 0L, 0L, 20L };
        DataUpdateEvent.Notify("User", "동료정보", "C", "0");
        Party.UpdatePartnerProperties();

        Assert.Equal(["cloak_travel"], Gear(healer.Controller.Model!));
        Assert.Equal((life, .06), (stats.Long("생명력"), Math.Round(stats.Double("버프_방어력"), 6)));
        Assert.True(stats.Long("생명력_최대") > life * 1.3);

        healer.Controller.TryDead();
        Party.Restore(1);
        Assert.Equal((false, "홀드", stats.Long("생명력_최대")), (healer.IsDead, healer.State, stats.Long("생명력")));
    }

    [Theory]
    [InlineData(.6, .5, .5)] // a stronger one is capped by what the old one could have
    [InlineData(.6, 2, .6)]
    [InlineData(0, 1, 0)]
    public void One_who_is_swapped_into_a_fight_takes_over_the_share_of_life(
        double share, double oldToNew, double newShare)
    {
        Begin("D", "C");
        double most = Party.GetCreature(0)!.Properties!.Double("생명력_최대");
        CreatureBehaviour old = Party.GetCreature(1)!;
        Party.GetCreature(0)!.Release();
        old.FSM!.Transition("시작");
        old.Properties!["생명력_최대"] = (long)(most * oldToNew);
        old.Properties["생명력"] = (long)(most * oldToNew * share);

        Choose(1, "", "D");

        CreatureBehaviour next = Party.GetCreature(1)!;
        Assert.Equal(("D", share == 0 ? "죽음" : "정지"), (next.Object.Name, next.State));
        Assert.Equal(newShare, next.Properties!.Double("생명력") / most, .01);
        Assert.Same(next.Properties, Data.Root.Dictionary("Field", true)["Partner_1"]);
    }

    [Theory]
    [InlineData("B", 1, false, "홀드")]
    [InlineData("B", 1, true, "정지")]
    [InlineData("B", 0, false, "홀드")]
    [InlineData("", 1, true, "정지")]
    [InlineData("", 0, true, "정지")]
    public void A_newcomer_starts_only_when_the_party_fights(string first, int slot, bool fighting, string state)
    {
        Begin(first, "");
        if (fighting) Creatures.List.ForEach(creature => creature.FSM!.Transition("시작"));

        Choose(slot, slot == 0 ? "D" : first, slot == 0 ? "" : "D");

        Assert.Equal(state, Party.GetCreature(slot)!.State);
        Assert.Contains($"Partner_{slot}", Data.Root.Dictionary("Field", true).Keys);
    }

    [Fact]
    public void Switched_partners_keep_their_layers_and_take_each_others_places()
    {
        Begin("B", "C");
        CreatureBehaviour healer = Party.GetCreature(1)!;

        Party.SwitchingPartner();
        Party.GetCreature(1)!.Release();
        Party.Restore(0);

        Assert.Equal((healer, null), (Party.GetCreature(0), Party.GetCreature(1)));
        Assert.Equal(Partner.Instance.positions[0], healer.Position);
        Assert.True(healer.Properties!.Double("버프_생명력") > 0);
        Assert.Same(healer.Properties, Data.Root.Dictionary("Field", true)["Partner_0"]);
    }

    private static void Begin(string first, string second)
    {
        Give($$"""{"CreatureID":"A","LV":30,"동료정보":{"B":[0],"C":[0],"D":[0]},"동료선택":["{{first}}","{{second}}"]}""");
        Player.OnInitialized();
    }

    private static void Choose(int slot, string first, string second)
    {
        User["동료선택"] = new ListObject { first, second };
        Party.ChangedPartner(slot);
    }
}
