/*
 * Checks that the rule names which devices rely on are still registered. The Methods constructor
 * fills the dictionary it is given, and the test compares its keys with the fixed list of names.
 */
namespace Brix.Server.Tests;

public class MethodsTests
{
    /// <summary>They stand in packets that devices have sent or still keep. Further ones may join them.</summary>
    private const string Names = """
        StartBattle Battle MoneyThrow Gameclear PromotionClear Gameover DungeonClear DungeonSweep QuestPreformStart QuestPreformFinish
        ArenaShowdown ArenaClear ArenaReward ArenaSeasonStart SelectCharacter Costume LevelUp GrowthLevelUp GrowthReset EnhancementLevelUp
        PartnerContract PartnerLevelUp PartnerAwaken PartnerPropertyUp PartnerPropertyReset PartnerSelect
        SkillAcquired SkillLevelUp SkillDisassembly SkillSlot ItemEquipment ItemDisassembly ItemLevelUp ItemSynthesis ItemBatchSynthesis
        ArtifactsLevelUp ArtifactsLevelUpAll ArtifactsSell ArtifactsSellAll SummonItem
        NetworkRecovery GamePause AccountMission TempRecord UserMask MissionChecker MissionProgress MissionComplete MissionRemoveADS
        DayMissionBoxOpen DayMissionReward CheckAutorecharge
        InAppPurchase InApp InAppFreeorGoods SetHiddenShop SetEventShopOpen ShopPurchasesFree
        Advertising AdsDungeonKey AdsQuestKey SetApplyBuffs UpdateAdminBuff SetGamePlaySpeed
        ChestLevelUp ChestLevelConfirm ChestBoxOpen LetterboxRefresh LetterboxOpen OfflineRewards OfflineAds
        SetPassReward SetPassAllReward SetDayPassAdd SetDayPassReward SetAllDayPassReward
        SetMissionsAchieve SetAllMissionsAchieve SetMissionsRepeat SetAllMissionsRepeat SetSevenDays
        Account TutorialComplete Attendance Coupon GameInivtes Roulette SetSideSkillPreset SetStageSkillPreset FastForward
        SetForgingLvelUp SetCollections FiefdomFarm FiefdomFarmFinish FiefdomBlacksmithStore FiefdomTraining FiefdomTrainingFinish
        FiefdomResearch FiefdomUpgrade FiefdomLevelUp
        Match3Start Match3End Match3Action Match3Shuffle Match3Reset Match3Ads Match3Item Match3Refill
        """;

    [Fact]
    public void Every_name_that_is_fixed_has_its_rule()
    {
        // A dictionary of its own is used, since the one that the Player accounts share is filled
        // only once and a second filling throws.
        var rules = new Dictionary<string, Rule>();
        _ = new Methods(rules);
        // A null separator splits at white space, line breaks included, and the cast picks the
        // overload. Except leaves the names that have no rule, so a renamed rule shows up in the
        // failure, while a rule absent from the list passes.
        Assert.Empty(Names.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Except(rules.Keys));
        // Registering into a filled dictionary must throw instead of replacing rules, so two rules
        // under one name can't hide each other.
        Assert.Throws<ArgumentException>(() => new Methods(rules));
    }
}
