/*
 * Checks the rules for gear: enhancing, dismantling, wearing, merging, selling and summoning. Each
 * test writes inventory rows and currencies straight into the player's document, sends requests
 * through Call or Refusal, and compares the JSON text read back by path. A row is [copies, level];
 * its index is the low part of the item's hex id, whose top byte gives the kind, 00 for weapons
 * and 03 for artifacts. Later steps of a test build on the balances left by earlier ones.
 */
namespace Brix.Server.Tests;

public class EquipmentTests
{
    [Fact]
    public void Enhancing_takes_stones_and_at_some_levels_copies_too()
    {
        Player player = With("무기", [[2, 9]]);
        player.UserDocument["장비_강화석"] = 100L;
        // Although 5 is passed, one level is gained: 9 to 10 costs 8 of the 100 stones and no
        // copy. The same request from level 10 costs 9 stones and one copy, hence [1,11] and 83.
        player.Call("ItemLevelUp", new ListObject { "00000000", 5L });
        Assert.Equal(("[[2,10]]", "92"), (player["User/인벤토리/무기"], player["User/장비_강화석"]));
        player.Call("ItemLevelUp", new ListObject { "00000000", 5L });
        Assert.Equal(("[[1,11]]", "83"), (player["User/인벤토리/무기"], player["User/장비_강화석"]));

        player.UserDocument["보석"] = 50L;
        // Costs the 50 jewels, resets level 11 to 0 and brings the copies from 1 back to 2.
        player.Call("ItemDisassembly", "00000000");
        Assert.Equal(("[[2,0]]", "0"), (player["User/인벤토리/무기"], player["User/보석"]));
        Assert.Equal("00000001 소유하지 않은 아이템!", player.Refusal("ItemDisassembly", "00000001"));
    }

    [Theory]
    [InlineData("00000001", "소유하지 않은 아이템 00000001 를 장착하려 함!")]
    [InlineData("03000000", "소유하지 않은 아이템 03000000 를 장착하려 함!")]
    [InlineData("0000FFFF", "0000FFFF 없는 아이템!")]
    public void Only_owned_gear_can_be_worn(string item, string message)
    {
        Player player = With("무기", [[2, 0]]);
        // The player does hold artifact 03000000, so its refusal shows that a row in the inventory
        // isn't enough to wear an artifact.
        player.UserDocument.Dictionary("인벤토리", true)!["유물"] = new ListObject { new ListObject { 1L, 1L } };
        player.Call("ItemEquipment", "00000000");
        Assert.Equal(message, player.Refusal("ItemEquipment", item));
    }

    [Fact]
    public void Five_copies_merge_into_the_next_tier()
    {
        Player player = With("무기", [[14, 0]]);
        // Five copies make one of the next weapon, so 10 of the 14 become 2 and 4 stay behind.
        player.Call("ItemSynthesis", new ListObject { "00000000", 10L });
        Assert.Equal("[[4,0],[2,0]]", player["User/인벤토리/무기"]);
        Assert.NotEqual("null", player["User/미션/일일/장비_합성"]);

        player = With("무기", [[25, 0]]);
        // The batch carries its results upward: 25 copies make 5, and those 5 make 1. A second run
        // finds no five alike and returns false.
        Assert.Equal(true, player.Call("ItemBatchSynthesis", new ListObject { 0L, 99L }));
        Assert.Equal("[[0,0],[0,0],[1,0]]", player["User/인벤토리/무기"]);
        Assert.Equal(false, player.Call("ItemBatchSynthesis", new ListObject { 0L, 99L }));

        player = With("무기", Enumerable.Repeat(new[] { 5L, 0L }, 20).ToArray());
        // Hex 13 is index 19, the last of the 20 weapons, so there is no next one to merge into.
        Assert.Equal("더 이상 합성할 수 없는 아이템!", player.Refusal("ItemSynthesis", new ListObject { "00000013", 1L }));
        Assert.Equal("합성 개수 에러!!", player.Refusal("ItemSynthesis", new ListObject { "00000000", -1L }));
        Assert.Equal("합성 개수 에러!!", player.Refusal("ItemSynthesis", new ListObject { "03000000", 1L }));
        // Each weapon's 5 copies gain 1 from the one below; 5 of the 6 merge and 1 stays. The last
        // can't merge and ends with 6.
        player.Call("ItemBatchSynthesis", new ListObject { 0L, 99L });
        Assert.EndsWith(",[1,0],[1,0],[6,0]]", player["User/인벤토리/무기"]);
    }

    [Fact]
    public void Artifacts_rise_by_chance_up_to_their_highest_level_and_sell_for_jewels()
    {
        Player player = With("유물", [[2, 0], [9, 15], [0, 3]]);
        Assert.Equal(true, player.Call("ArtifactsLevelUp", 0x03000000L));
        Assert.Equal("이미 최고 레벨인 유물입니다.", player.Refusal("ArtifactsLevelUp", 0x03000001L));
        // Row 2 exists with no copies and row 9 doesn't exist at all; both must give the same
        // refusal.
        foreach (long none in (long[])[2, 9])
            Assert.Equal($"0300000{none} 아이템 개수가 0입니다.", player.Refusal("ArtifactsLevelUp", 0x03000000L + none));
        Assert.Equal("아이템 개수가 0입니다.", player.Refusal("ArtifactsLevelUpAll", new ListObject { 0L, 0L }));
        // Sells the nine copies of row 1, whose level 15 survives at zero copies. Row 0 shows
        // [1,1] because the earlier level-up used one of its two copies.
        player.Call("ArtifactsSellAll", new ListObject { 1L, 1L, 9L });
        long each = player.Table("Manager").List("유물판매").Long(1, 0);
        Assert.Equal(($"{9 * each}", "[[1,1],[0,15],[0,3]]"), (player["User/보석"], player["User/인벤토리/유물"]));
    }

    [Fact]
    public void Summons_draw_the_same_for_the_same_seed_and_prefer_stones()
    {
        var player = new Player();
        long price = player.Table("Summon").List("소환").List(0).Long(2, 0);
        player.UserDocument["소환석"] = 10L;
        // With both currencies at hand the ten stones are spent and the jewels stay whole. The
        // second player has no stones, so he pays in jewels, and the way of paying must not change
        // the draw.
        player.UserDocument["보석"] = price;
        var drawn = (ListObject)player.Call("SummonItem", new ListObject { "무기", 0L })!;
        Assert.Equal((10, "0", $"{price}", "10"),
            (drawn.Count, player["User/소환석"], player["User/보석"], player["User/소환경험치/무기"]));
        Assert.Equal(10, Enumerable.Range(0, 20).Sum(i => BlackboardNet.InventoryItemCount(player.UserDocument, i)));

        var again = new Player();
        again.UserDocument["보석"] = price;
        Assert.Equal(Json.Serialize(drawn), Json.Serialize(again.Call("SummonItem", new ListObject { "무기", 0L })));
        Assert.Equal("0", again["User/보석"]);
        Assert.Equal("보석 부족!!", again.Refusal("SummonItem", new ListObject { "유물", 0L }));
        Assert.Equal("없는 소환입니다.", again.Refusal("SummonItem", new ListObject { "유물", 2L }));
    }

    [Fact]
    public void Artifacts_at_their_highest_level_are_not_summoned()
    {
        Player player = With("유물", Enumerable.Repeat(new[] { 1L, 15L }, 16).ToArray());
        player.UserDocument["보석"] = player.Table("Summon").List("소환").List(1).Long(2, 0);
        Assert.Equal("모든 유물이 MAX 상태입니다.", player.Refusal("SummonItem", new ListObject { "유물", 0L }));
        // Only row 5 can still rise, so every artifact drawn has to be that one.
        player.UserDocument.Dictionary("인벤토리", true)!.List("유물", true)![5] = new ListObject { 1L, 14L };
        Assert.All((ListObject)player.Call("SummonItem", new ListObject { "유물", 1L })!, id =>
            Assert.Equal(0x03000005L, id));
    }

    /// <summary>
    /// Builds a new player whose rows for one kind are exactly the given ones, in order, so that a
    /// row's position in the argument becomes its item index.
    /// </summary>
    private static Player With(string part, long[][] items)
    {
        var player = new Player();
        var list = new ListObject();
        foreach (long[] item in items) list.Add(new ListObject { item[0], item[1] });
        player.UserDocument.Dictionary("인벤토리", true)![part] = list;
        return player;
    }
}
