/*
 * Checks the clock that server and game share, from the local date down to the scene component
 * that passes time on. Web.Timer is set to a fixed moment and zone, then Server.Clock.Pass moves
 * time by hand and Frame lets the components notice it. On and Next serve the scene test: the
 * first builds alarms that write their condition into the events list, the second empties that
 * list, advances one second and returns it.
 */
using Brix;
using Brix.Server;
using Engine;

namespace Game.Tests.Session;

/// <summary>The server's clock and the events it gives to scenes.</summary>
public class ClockTests : SessionTest
{
    private const long Morning = 1_798_236_800; // 22:13:20 in UTC
    private const int Day = 86400, KoreaHours = 9;

    private readonly List<string> events = [];

    [Fact]
    public void Local_days_begin_at_the_players_midnight()
    {
        Web.Timer.Initialize(Morning, 0);
        long utcDay = Web.Timer.TotalLocalDays(Morning);
        Web.Timer.Initialize(Morning, KoreaHours);
        // Morning is 80000 seconds into its UTC day. Nine hours add 32400, which passes 86400, so
        // the local date is already one further, at 07:13:20.
        Assert.Equal(utcDay + 1, Web.Timer.TotalLocalDays(Morning));
        Server.Clock.Pass(90);
        Assert.Equal(Morning + 90, Web.Timer.Epoch);
        Assert.Equal(90, Web.Timer.AccessTime);
        Assert.False(Web.Timer.IsLocalAnotherDay(Morning - 3600));
        Assert.True(Web.Timer.IsLocalAnotherDay(Morning - Day / 2));
    }

    [Theory]
    [InlineData(5.5)]
    [InlineData(-3.5)]
    [InlineData(9)]
    public void Both_sides_know_midnight_in_zones_that_keep_to_no_whole_hours(double zone)
    {
        Server.Clock.Zone = zone;
        Login();
        long offset = (long)(zone * 3600);
        Assert.Equal((offset, offset), (BlackboardNet.LocalSeconds(Stored), BlackboardNet.LocalSeconds(User)));
        // NextDay is a UTC moment; only with the offset added does it fall on a whole day.
        Assert.Equal(0, (Web.Timer.NextDay + offset) % Day);
        Assert.Equal(zone % 1 != 0, Stored.ContainsKey(BlackboardNet.LocalMinutes));

        Server.Clock.Zone = 0;
        Login();
        // The second login must also undo the minutes that a zone such as 5.5 stored at the first.
        Assert.Equal(0, BlackboardNet.LocalSeconds(Stored));
    }

    [Fact]
    public void Scenes_hear_of_seconds_hours_days_and_alarms()
    {
        // The first Korean midnight after Morning: 16:46:40 later, at 15:00 UTC.
        long midnight = Morning - Morning % Day + Day - KoreaHours * 3600L + Day;
        Web.Timer.Initialize(midnight - 2, KoreaHours);
        Data.Root["TestTexts"] = new DictionaryObject { ["end"] = midnight, ["day"] = midnight - Day };
        WebTimer timer = new SceneObject("Timer").Add<WebTimer>(t =>
        {
            t.updateStore = DataReference.Parse("TestTexts/now");
            t.alarms =
            [
                new(DataReference.Parse("TestTexts/end"), WebTimer.When.Seconds, On(WebTimer.Condition.Greater),
                    On(WebTimer.Condition.Equal), On(WebTimer.Condition.Less)),
                new(DataReference.Parse("TestTexts/day"), WebTimer.When.Days, On(WebTimer.Condition.Greater),
                    On(WebTimer.Condition.Equal | WebTimer.Condition.Less)),
            ];
            t.onUpdatedSeconds.Add(_ => events.Add("second"));
            t.onUpdatedHours.Add(_ => events.Add("hour"));
            t.onUpdatedLocalDays.Add(_ => events.Add("day"));
        });
        Frame(20);
        // Each alarm tells its state once at the start. The flags print as "Less, Equal" whichever
        // of the two holds.
        Assert.Equal(["Greater", "Less, Equal"], events);

        Assert.Equal(["second"], Next());
        Assert.Equal(["Equal", "Less, Equal", "second", "hour", "day"], Next());
        Assert.Equal(midnight, Data.Root.Dictionary("TestTexts", true)["now"]);
        Data.Root.Dictionary("TestTexts", true)["day"] = midnight + Day;
        DataUpdateEvent.Notify("TestTexts", "day");
        Assert.Equal(["Less", "Greater", "second"], Next());
        timer.Object.DestroyNow();
    }

    private WebTimer.AlarmEvent On(WebTimer.Condition condition)
    {
        SceneEvent alarm = new();
        alarm.Bind(() => events.Add(condition.ToString()));
        return new(condition, alarm);
    }

    /// <summary>
    /// Returns the shared list itself, so the next call empties what an earlier one returned.
    /// </summary>
    private List<string> Next()
    {
        events.Clear();
        Server.Clock.Pass(1);
        Frame(20);
        return events;
    }
}
