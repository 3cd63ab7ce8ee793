namespace Brix;

/// <summary>The static state of the screens in one place, so that one test cannot reach the next.</summary>
internal static class ScreenState
{
    public static void Reset()
    {
        Widgets.Reset();
        Doors.Reset();
        Arrivals.Reset();
        Q5.Tutorial.Reset();
        Q5.Chattings.Reset();
        QuestList.Reset();
        QuestInfo.Reset();
        UI.Buffs.Reset();
        Press.Reset();
        ShopWords.Reset();
        UI.EventShopBtn.Reset();
        UI.Inventory.Reset();
        UI.Equipment.Reset();
        MainScreen.Reset();
        GrowthLevels.Reset();
        Enhancements.Reset();
        SkillList.Reset();
        NotifyMissions.Reset();
        MissionRecord.Reset();
        Notifications.Reset();
        StickerPool.Reset();
    }
}
