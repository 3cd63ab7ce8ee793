using Brix;
using Engine;

namespace Game.Tests.Screens.Progression.Adventure;

public sealed class StageListTests : AdventureTest
{
    private static string? Picture => Doors.ScreenOf("Stages")!.GetBelow<DioramaImage>()!.Field;

    [Fact]
    public void The_list_opens_where_he_plays_and_the_chapters_name_leads_to_the_furthest_stage()
    {
        Play.Set("스테이지/현재", "00000102");
        Play.Set("스테이지/오픈", "00000305");
        Play.Tap("맵");
        Play.Tap("Stages");
        SteppedGame.Pass(20);
        Assert.True(IsLive("00000102/Revisit"));

        string? second = Picture;
        Play.Tap("PrevChapter");
        Play.Tap("ChapterName");
        Assert.NotEqual(second, Picture);
        Assert.True(IsLive("00000305/Challenge"));
        Assert.Empty(Controls.Find(Doors.ScreenOf("Stages")!, "00000306/Challenge"));
        Play.Tap("NextChapter");
        Assert.False(IsLive("Challenge"));

        Play.Tap("ChapterName");
        Play.Tap("Challenge");
        SteppedGame.Until(() => Stages.Current == "00000305", "the furthest stage");
        Play.Open("Stages");
        Play.Tap("PrevChapter");
        Doors.Close("Adventure");
        SteppedGame.Pass(20);
        Play.Open("Stages");
        Play.Tap("00000304/Revisit");
        SteppedGame.Until(() => Stages.Current == "00000304", "an earlier one");
    }
}
