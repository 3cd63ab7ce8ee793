using Brix;
using Brix.Kit;
using Brix.Server;
using Brix.UI;
using Engine;
using static Brix.UI.ModelBehaviour.Flags;

namespace Game.Tests.Screens.Shared;

public class FigureTests : WidgetTest
{
    [Fact]
    public void A_preview_shows_whom_its_flags_name_and_is_dressed_anew_until_it_is_hidden()
    {
        Play.Set("동료선택", List("""["C",""]"""));
        Show(Widgets.Preview(200, LoadPartnerB)).Get(out ModelBehaviour nobody);
        SceneObject part = Show(Widgets.Preview(200, LoadPlayer | LoadPartnerA)).Get(out ModelBehaviour preview);
        Assert.Null(nobody.Model);
        Assert.Equal((Player.Figure("A"), "A"), (preview.Model!.Puppet.Data.Name, preview.Helmet));

        Play.Set("장착", List("""[null,null,null,"A","A","B"]"""));
        GamePlay.Pass(2);
        Assert.Equal("B", preview.Helmet);

        object? hat = Worn("투구"), clothes = Worn("코스튬");
        preview.Helmet = "C";
        preview.Costume = "D";
        Assert.False(Equals(hat, Worn("투구")) || Equals(clothes, Worn("코스튬")));

        int heard = 0;
        preview.SetPartner("C", 0, _ => heard++);
        GamePlay.Pass(2);
        preview.SetPartner("D", 0);
        GamePlay.Pass(2);
        Assert.Equal((1, 1), (heard, part.Children.Count));

        preview.SetRangking(BlackboardNet.UserToRankerInfo(Player.User));
        GamePlay.Pass(2);
        Assert.Equal(Player.Figure("A"), preview.Model!.Puppet.Data.Name);

        part.Parent!.Active = false;
        Assert.Empty(part.Children);
        part.Parent.Active = true;
        GamePlay.Pass(2);
        Assert.True(preview.ShowModel);
        preview.flags |= ManualRelease;
        part.Active = false;
        Assert.Single(part.Children);

        object? Worn(string skin) => preview.Model!.GetSkinRenderer(skin)!.Worn;
    }

    [Fact]
    public void A_stat_follows_the_hero_and_a_share_reads_as_its_growth()
    {
        SceneObject stats = Show(Parts.Column(0, Widgets.StatLine("공격력"), Widgets.StatLine("이동속도")));
        string before = Read(stats);
        Assert.EndsWith("이동 속도 | +0%", before);
        Play.Set("골드", 1_000_000L);
        Press.Send("EnhancementLevelUp", new ListObject { "공격력", 50L });
        GamePlay.Pass(2);
        Assert.NotEqual(before, Read(stats));
        Assert.StartsWith($"공격력 | {Numbers.Short(Player.Creature!.Properties!.Numeric("공격력"))} |", Read(stats));
    }

    [Fact]
    public void A_partners_stat_grows_only_with_points_and_below_its_grades_limit()
    {
        List<(int, int)> raised = [];
        SceneObject part = Show(Widgets.PartnerRow((index, presses) => raised.Add((index, presses)), _ => { }))
            .Get(out PartnerProperty row);
        int max = Brix.Q5.Partner.MaxPropertyLv;
        double[] values = [.. Enumerable.Repeat(.25, 4 * max + 1)];
        long last = Brix.Q5.Partner.MaxLv * (Brix.Q5.Partner.MaxGrade + 1);
        (ListObject? Info, int Grade, string? Up, bool Reset)[] cases =
        [
            (null, 0, "동료가 되면 키울 수 있어요.", false),
            ([1L, 0L, 0L, 0L], 0, "동료의 레벨을 올리거나 각성하면 포인트가 생겨요.", false),
            ([1L, 9L, 0L, (long)max], 0, "지금 각성 단계에서는 여기까지예요.", true),
            ([last, 0L, 0L, 1L], 3, "포인트를 모두 썼어요. 초기화하면 다시 나눌 수 있어요.", true),
            ([last, 0L, 0L, 4L * max], 3, "이미 최고 레벨이에요.", true),
            ([1L, 9L, 0L, (long)max], 1, null, true),
        ];
        foreach ((ListObject? info, int grade, string? up, bool reset) in cases)
        {
            row.Initialize("회복력", info, values, grade, attackSpeed: 2);
            Assert.Equal((up, reset), (IsLive("회복력/Up") ? null : Excuse("회복력/Up"), IsLive("회복력/Reset")));
        }
        Assert.Equal($"회복력 50% | Lv.{max} / {2 * max}", Read(part));
        Play.Tap("회복력/Up");
        Assert.Equal([(3, 1)], raised);
    }
}
