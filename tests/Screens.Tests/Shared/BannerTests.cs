using Brix;
using Brix.Kit;
using Engine;

namespace Game.Tests.Screens.Shared;

public class BannerTests : WidgetTest
{
    [Fact]
    public void Above_a_sheet_a_banner_makes_way_for_a_toast()
    {
        Play.Open("Equipment");
        SceneObject part = Show(Banner.Make(seconds: 60, null, Parts.Heading("2-3")));
        part.Get<Banner>()!.Initialize();
        CanvasGroup group = part.Get<CanvasGroup>()!;
        GamePlay.Pass(30);
        Assert.Equal(1, group.Alpha);
        Toast.Show("재료가 부족해요.");
        GamePlay.Pass(30);
        Assert.Equal(0, group.Alpha);
    }
}
