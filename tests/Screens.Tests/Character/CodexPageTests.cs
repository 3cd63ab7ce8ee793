using Brix;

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
        Assert.Equal("첫걸음 Lv.0 | 공격력 +0.0% | 4등급 | Lv.1/1 | 3등급 | 없음 | 레벨 업", Collection("00000000"));
        Assert.False(IsLive("00000000/Up"));

        Play.Set("인벤토리/무기", Json.ToJsonObject("[[1, 11], [1, 10]]")!);
        double before = Buff;
        Tap("00000000/Up");
        Assert.Equal("첫걸음 Lv.10 | 공격력 +10.0% | 4등급 | Lv.11/11 | 3등급 | Lv.10/11 | 레벨 업", Collection("00000000"));
        Assert.Equal(.1, Buff - before, 3);
        Assert.False(IsLive("00000000/Up"));

        Play.Set("인벤토리/무기", Json.ToJsonObject("[[1, 12], [1, 12]]")!);
        Tap("00000000/Up");
        Play.Restart();
        OpenPage("Codex");
        Assert.Equal("첫걸음 Lv.11 | 공격력 +11.0% | 4등급 | Lv.12 | 3등급 | Lv.12 | 최대", Collection("00000000"));
    }

    [Fact]
    public void Skills_and_partners_share_a_tab_and_the_hero_himself_counts_as_met()
    {
        Begin("""{"스킬": {"화염구": {"LV": 1}}}""");
        OpenPage("Codex");
        Play.Set("동료정보/B", Json.ToJsonObject("[2, 0, 0, 0, 0, 0]")!);
        Tap("Codex/3", "04000000/Up");
        Assert.Equal("함께 걷는 길 Lv.2 | 생명력 +2.0% | Lv.2/3 | 레벨 업", Collection("04000000"));
        Assert.Contains("Lv.1/1 | 없음", Collection("03000000"));
        Assert.False(IsLive("03000000/Up"));
    }
}
