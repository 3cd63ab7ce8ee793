namespace Brix;

/// <summary>The key actions that lead from a daily mission to the screen where it is done.</summary>
internal sealed class DailyMissionsFixture : Fixture
{
    private static readonly (string Mission, string Door)[] ways =
    [
        ("스테이지_클리어", "Stages"),
        ("마지막_스테이지_클리어", "Stages"),
        ("퀘스트_클리어", "Quests"),
        ("던전_도전", "Dungeons"),
        ("장비_소환", "Summon"),
        ("장비_합성", "Equipment"),
        ("동료_레벨업", "Partners"),
        ("매치3_플레이", "Board"),
    ];

    public override void Install(MainScreen main) =>
        main.Keep("MissionWays").Add(new KeyAction { global = true, keyActions = [.. ways.Select(Way)] });

    private static KeyAction.Key Way((string Mission, string Door) way) =>
        KeyAction.Key.Of(DayMissions.LeadAction + way.Mission, () =>
        {
            bool isBoardOpen = way.Door == Match3.BoardDoor.Id && Doors.IsOpen(way.Door);
            Doors.GoOn("Missions", way.Door);
            if (isBoardOpen) Doors.Get<Match3.Level>(way.Door).CountAsOpened();
        });
}
