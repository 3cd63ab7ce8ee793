using Brix;
using Engine;

namespace Game.Tests.Screens.Character;

public sealed class CodexPageTests : HeroPageTest
{
    private static double Buff => Player.Character!.Properties.Double("버프_공격력", 0);

    private static string Collection(string key) => Row<ItemCollection>("Codex", key);

    [Fact]
    public void A_collection_follows_its_members_and_rises_to_the_lowest_of_them()
    {
        Begin("{}");
        OpenPage("Codex");
        Assert.Equal("첫걸음 Lv.0 | 공격력 +0.0% | 다음 +1.0% | 4등급 | Lv.1/1 | 3등급 | 없음 | 레벨 업", Collection("00000000"));
        Assert.False(IsLive("00000000/Up"));

        Play.Set("인벤토리/무기", Json.ToJsonObject("[[1, 11], [1, 10]]")!);
        Assert.Contains("공격력 +0.0% | 다음 +10.0% | 4등급 | Lv.11/1 ", Collection("00000000"));
        double before = Buff;
        Tap("00000000/Up");
        Assert.Equal(
            "첫걸음 Lv.10 | 공격력 +10.0% | 마지막 단계 +1.0% | 4등급 | Lv.11/11 | 3등급 | Lv.10/11 | 레벨 업",
            Collection("00000000"));
        Assert.Equal(.1, Buff - before, 3);
        Assert.False(IsLive("00000000/Up"));

        Play.Set("인벤토리/무기", Json.ToJsonObject("[[1, 12], [1, 12]]")!);
        Tap("00000000/Up");
        Play.Restart();
        OpenPage("Codex");
        Assert.Equal("첫걸음 Lv.11 | 공격력 +11.0% | 4등급 | Lv.12 | 3등급 | Lv.12 | MAX", Collection("00000000"));
    }

    [Fact]
    public void Whoever_comes_finds_the_first_collection_that_can_rise_and_is_left_alone_while_he_stays()
    {
        Begin("{}");
        Play.Set("인벤토리/무기", Json.ToJsonObject(Weapons(1))!);
        OpenPage("Codex");
        Assert.True(IsInSight("00000003"));

        // Another that is ready draws nobody away.
        Play.Set("인벤토리/방패", Json.ToJsonObject("[[1, 1], [1, 1]]")!);
        Tap("00000003/Up");
        Assert.True(IsInSight("00000003"));
        Return();
        Assert.True(IsInSight("01000000"));

        // Where none is ready the page stays as he left it.
        Tap("01000000/Up", "Codex/0");
        RowOf<ItemCollection>("Codex", "00000000").Revealed();
        Return();
        Assert.True(IsInSight("00000000"));
        Play.Set("인벤토리/무기", Json.ToJsonObject(Weapons(2))!);
        Tap("Codex/2");
        Return();
        Assert.True(IsInSight("00000003"));

        void Return()
        {
            Tap("Character/Growth", "Character/Codex");
            GamePlay.Pass(3);
        }

        static string Weapons(int level) =>
            $"[{string.Join(", ", Enumerable.Range(0, 12).Select(i => i < 8 ? "[0, -1]" : $"[1, {level}]"))}]";

        static bool IsInSight(string key)
        {
            SceneObject? row = Doors.ScreenOf("Codex")!.GetAllBelow<ItemCollection>()
                .SingleOrDefault(row => row.CollectionKey == key)?.Object;
            if (row is null) return false;
            Rect place = MainScreen.InWindow(row), list = MainScreen.InWindow(row.GetUp<ScrollView>()!.Object);
            return place.Y >= list.Y - 1 && place.YMax <= list.YMax + 1;
        }
    }

    [Fact]
    public void Skills_and_partners_share_a_tab_and_the_hero_himself_counts_as_met()
    {
        Begin("""{"스킬": {"화염구": {"LV": 1}}}""");
        OpenPage("Codex");
        Play.Set("동료정보/B", Json.ToJsonObject("[2, 0, 0, 0, 0, 0]")!);
        Tap("Codex/3", "04000000/Up");
        Assert.Equal("함께 걷는 길 Lv.2 | 생명력 +2.0% | 다음 +1.0% | Lv.2/3 | 레벨 업", Collection("04000000"));
        Assert.Contains("Lv.1/1 | 없음", Collection("03000000"));
        Assert.False(IsLive("03000000/Up"));
    }
}
