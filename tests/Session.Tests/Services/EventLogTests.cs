/*
 * Checks the event log that the analytics service writes to events.log in the player's folder.
 * Real scene changes and server replies must reach it through AnalyticsManager, its size must stay
 * bounded, and a failing disk must be reported once only.
 */
using Brix;
using Engine;
using Game.Tests.Session;

namespace Game.Tests.Services;

public class EventLogTests : SessionTest
{
    [Fact]
    public void Real_rules_are_heard_and_the_stand_in_writes_them_down()
    {
        Login();
        AttributionScript attribution = new SceneObject("Attribution").Add<AttributionScript>();
        new SceneObject("Analytics").Add(new AnalyticsManager { APIGateway = Gateway, _attribution = attribution });
        Engine.Scenes.Load("Beside", () => { });
        Gateway.SendObject("Roulette");
        Frame(3);
        string[] lines = File.ReadAllLines(Path.Combine(PlayerFolder.Root, "events.log"));
        Assert.Equal("event SCENE: TYPE = Beside", lines[1]);
        Assert.Contains(lines, line =>
            line.StartsWith("event ROULETTE_REWARD: COUNT_1 = INDEX_", StringComparison.Ordinal));

        // However long the game is open, the list never fills the disk.
        const int megabyte = 1 << 20;
        // Five events of 1 MiB make 5 MiB, yet the file must end between 1 and 3 MiB, so older
        // content has to go.
        for (int i = 0; i < 5; i++, Frame()) PlatformServices.Analytics.LogEvent(new string('x', megabyte));
        Assert.InRange(new FileInfo(Path.Combine(PlayerFolder.Root, "events.log")).Length, megabyte, 3 * megabyte);
    }

    [Fact]
    public void A_disk_that_takes_no_events_is_told_of_once()
    {
        // A directory with the log's name makes every write fail; three events may still log just
        // one line.
        Directory.CreateDirectory(Path.Combine(PlayerFolder.Root, "events.log"));
        for (int i = 0; i < 3; i++, Frame()) PlatformServices.Analytics.LogEvent("event");
        Assert.Single(TakeLog());
    }
}
