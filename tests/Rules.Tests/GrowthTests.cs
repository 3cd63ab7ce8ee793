/*
 * Runs the growth rules of hero, partners and skills over the real tables and compares the account
 * documents afterwards. Each test builds its own Player, from the plain start document or from
 * "Tester", and sets just the amounts its numbers rest on. Call then changes the documents in
 * place, while Refusal expects a Hack with the exact message and checks that nothing was changed.
 * Calls within a test build on each other, so their order matters.
 */
namespace Brix.Server.Tests;

public class GrowthTests
{
    [Fact]
    public void The_hero_not_chosen_becomes_the_first_partner()
    {
        var player = new Player();
        // The small letter is refused where the capital is a hero, so identifiers are compared by
        // case.
        Assert.Equal("선택 불가능한 캐릭터!!: a", player.Refusal("SelectCharacter", "a"));
        player.Call("SelectCharacter", "B");
        // Choosing B puts A in the first of two partner places and gives it a record of its own;
        // the second place stays empty.
        Assert.Equal(("\"B\"", "[\"A\",\"\"]", "{\"A\":[0]}"),
            (player["User/CreatureID"], player["User/동료선택"], player["User/동료정보"]));
        Assert.Equal("""["00000000","01000000",null,"B",null,"B"]""", player["User/장착"]);
        Assert.Equal(("[[1,1]]", "[[1,0]]", 2u),
            (player["User/인벤토리/무기"], player["User/인벤토리/방패"], player.UserDocument.UInt("Helmet")));
        // Of the six entries sent, those at 3 and 5 change the outfit. The "x" at 0 to 2 leave
        // what was there, the null at 2 included.
        player.Call("Costume", new ListObject { "x", "x", "x", "A", null, "A" });
        Assert.Equal("""["00000000","01000000",null,"A",null,"A"]""", player["User/장착"]);
    }

    /// <summary>
    /// A request for five levels with 128 experience stops after two, which cost 102 together and
    /// bring one point each. Asking for zero levels, or for a stat the table lacks, changes nothing
    /// and isn't refused.
    /// </summary>
    [Theory]
    [InlineData("LevelUp", "5", "{\"LV\":3,\"경험치\":26,\"포인트\":2,\"골드\":20}")]
    [InlineData("LevelUp", "0", "{\"LV\":1,\"경험치\":128,\"포인트\":0,\"골드\":20}")]
    [InlineData("EnhancementLevelUp", """["공격력", 9]""", "{\"LV\":1,\"경험치\":128,\"포인트\":0,\"골드\":0}")]
    [InlineData("EnhancementLevelUp", """["없음", 9]""", "{\"LV\":1,\"경험치\":128,\"포인트\":0,\"골드\":20}")]
    public void Levels_cost_what_the_table_says_and_stop_where_the_purse_ends(
        string rule, string request, string expected)
    {
        var player = new Player();
        player.UserDocument["경험치"] = 128L;
        player.UserDocument["골드"] = 20L;
        player.Call(rule, Json.ToJsonObject(request));
        Assert.Equal(expected, Of(player, "LV", "경험치", "포인트", "골드"));
    }

    [Fact]
    public void Growth_points_go_up_to_the_cap_and_can_be_bought_back()
    {
        var player = new Player();
        player.UserDocument["포인트"] = 30L;
        player.UserDocument["보석"] = 150L;
        // Fifty levels are asked for with 30 points in hand; the cap ends it at 20, so 10 points
        // stay.
        player.Call("GrowthLevelUp", new ListObject { "이동속도", 50L });
        Assert.Equal(("20", "10"), (player["User/성장레벨/이동속도"], player["User/포인트"]));
        // At the cap a further level takes no point: the reset gives back 20 to the 10 kept, which
        // makes 30 again. The reset costs 100 of the 150 jewels, so the 50 left are too few for
        // another.
        player.Call("GrowthLevelUp", new ListObject { "이동속도", 1L });
        player.Call("GrowthReset", "이동속도");
        Assert.Equal(("0", "30", "50"), (player["User/성장레벨/이동속도"], player["User/포인트"], player["User/보석"]));
        Assert.Equal("보석 부족!!", player.Refusal("GrowthReset", "이동속도"));
    }

    [Fact]
    public void Partners_grow_grade_by_grade()
    {
        var player = new Player("Tester");
        // The partner starts at level 49, one short of what awakening asks for. Five levels are
        // requested below, yet level-up and awakening together end at 51, so the request is cut at
        // the grade's last level.
        player.UserDocument.Dictionary("동료정보", true)!["Z"] = new ListObject { 49L, 0L, 7L, 0L, 0L, 0L };
        player.UserDocument["동료경험치"] = 1_000_000L;
        Assert.Equal("최대레벨에 도달해야 합니다.", player.Refusal("PartnerAwaken", "Z"));
        player.Call("PartnerLevelUp", new ListObject { "Z", 5L });
        // Read after the level-up, so that the difference of 500 is the price of the awakening
        // alone.
        long jewels = player.UserDocument.Long("보석", 0);
        player.Call("PartnerAwaken", "Z");
        Assert.Equal(("[51,2,0,0,0,0]", $"{jewels - 500}"), (player["User/동료정보/Z"], player["User/보석"]));
        // Entry 1 holds the free points and entry 3 the property raised. Nine are asked for but
        // two exist, so two move over, and the reset moves them back.
        player.Call("PartnerPropertyUp", new ListObject { "Z", 3L, 9L });
        Assert.Equal("[51,0,0,2,0,0]", player["User/동료정보/Z"]);
        player.Call("PartnerPropertyReset", new ListObject { "Z", 3L });
        Assert.Equal("[51,2,0,0,0,0]", player["User/동료정보/Z"]);
        // Position 0 of the record is the level, so it is refused as a property.
        Assert.Equal("0 없는 능력치!", player.Refusal("PartnerPropertyUp", new ListObject { "Z", 0L, 1L }));
        Assert.Equal("Q 미계약!", player.Refusal("PartnerSelect", new ListObject { "Z", "Q" }));
        Assert.Equal("Z 이미 선택한 동료!", player.Refusal("PartnerSelect", new ListObject { "Z", "Z" }));
        player.Call("PartnerSelect", new ListObject { "Z", "C" });
        Assert.Equal("""["Z","C"]""", player["User/동료선택"]);
    }

    [Fact]
    public void A_partner_is_contracted_once_for_its_price()
    {
        var player = new Player();
        Assert.Equal("C 계약 조건이 완료되지 않음!", player.Refusal("PartnerContract", "C"));
        player = new Player("Tester");
        // C is taken out of the advanced account and the second partner place emptied, so the
        // contract has to create the record and also fill the free place.
        player.UserDocument.Dictionary("동료정보", true)!.Remove("C");
        player.UserDocument["동료선택"] = new ListObject { "B", "" };
        long jewels = player.UserDocument.Long("보석", 0);
        player.Call("PartnerContract", "C");
        Assert.Equal(("[0,0,0,0,0,0]", """["B","C"]"""), (player["User/동료정보/C"], player["User/동료선택"]));
        Assert.True(player.UserDocument.Long("보석", 0) < jewels);
        Assert.Equal("C 이미 계약한 동료!", player.Refusal("PartnerContract", "C"));
        Assert.Equal("A 계약 조건이 완료되지 않음!", player.Refusal("PartnerContract", "A"));
    }

    [Fact]
    public void A_skill_returns_what_its_levels_cost()
    {
        var player = new Player("Tester");
        player.UserDocument.Dictionary("스킬", true)!["화염구"] = new DictionaryObject { ["LV"] = 0L };
        string before = Of(player, "골드", "스킬_강화석", "보석");
        player.Call("SkillLevelUp", "화염구");
        player.Call("SkillLevelUp", "화염구");
        Assert.NotEqual(before, Of(player, "골드", "스킬_강화석", "보석"));
        // Acquiring a skill that already has levels leaves them at 2 instead of starting it anew.
        player.Call("SkillAcquired", "화염구");
        Assert.Equal("2", player["User/스킬/화염구/LV"]);
        player.Call("SkillDisassembly", "화염구");
        // Gold and stones come back in full, while 100 jewels stay spent; adding them here lets
        // one comparison with the first state cover the three amounts.
        player.UserDocument["보석"] = player.UserDocument.Long("보석", 0) + 100;
        Assert.Equal((before, "0"), (Of(player, "골드", "스킬_강화석", "보석"), player["User/스킬/화염구/LV"]));
    }

    [Fact]
    public void Skills_and_slots_must_be_open_to_be_used()
    {
        var player = new Player();
        // Slot 1 isn't open for this account but already holds 돌진. Sending 돌진 back in its place is
        // accepted below, while putting 화염구 there is refused.
        player.UserDocument["스킬슬롯"] = new ListObject { new ListObject { "", "돌진" } };
        Assert.Equal("1 슬롯이 활성화되지 않았습니다.",
            player.Refusal("SkillSlot", new ListObject { new ListObject { "", "화염구" } }));
        Assert.Equal("없음 스킬 조건이 충족되지 않았습니다.", player.Refusal("SkillSlot", new ListObject { new ListObject { "없음" } }));
        // Empty names at the end of a row are dropped, so the second row becomes []. The one
        // before 돌진 stays, as it keeps the skill at index 1.
        player.Call("SkillSlot", new ListObject { new ListObject { "", "돌진" }, new ListObject { "" } });
        Assert.Equal("""[["","돌진"],[]]""", player["User/스킬슬롯"]);
    }

    private static string Of(Player player, params string[] keys)
    {
        var values = new DictionaryObject();
        // A missing key reads as 0, so it can't be told from a stored zero. The expected texts
        // name the keys in the order passed here.
        foreach (string key in keys) values[key] = player.UserDocument.Long(key, 0);
        return Json.Serialize(values);
    }
}
