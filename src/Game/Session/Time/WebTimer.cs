using Engine;

namespace Brix;

/// <summary>
/// Turns the server's clock into events for the scene: every new second, hour and local day, and alarms.
/// </summary>
public sealed partial class WebTimer : Component
{
    private const int HourSeconds = 3600;

    private static readonly Wait tick = new Wait.Seconds(.1);

    private Alarm[] watched = [];

    public static WebTimer? Instance { get; private set; }

    /// <summary>Where the time is written every second, if anywhere.</summary>
    public DataReference updateStore { get; set; }

    public SceneEvent<long> onUpdatedSeconds { get; } = new();

    /// <summary>With the whole hours since 1970.</summary>
    public SceneEvent<long> onUpdatedHours { get; } = new();

    /// <summary>With the number of the local day.</summary>
    public SceneEvent<long> onUpdatedLocalDays { get; } = new();

    public Alarm[] alarms { get; set; } = [];

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled()
    {
        if (Instance == this) Instance = null;
    }

    protected override void OnStarted() => Run(Count());

    protected override void OnDestroyed()
    {
        foreach (Alarm alarm in watched) DataUpdateEvent.Remove(alarm.Read, alarm.Data.Keys ?? []);
        watched = [];
    }

    private IEnumerator<Wait?> Count()
    {
        long now = Web.Timer.Epoch, hour = now / HourSeconds, day = Web.Timer.TotalLocalDays(now);
        watched = alarms;
        foreach (Alarm alarm in watched)
        {
            alarm.Begin(now);
            DataUpdateEvent.Add(alarm.Read, alarm.Data.Keys ?? []);
        }
        while (true)
        {
            yield return tick;
            if (Web.Timer.Epoch == now) continue;
            now = Web.Timer.Epoch;
            Tell(now, now / HourSeconds != hour, Web.Timer.TotalLocalDays(now) != day);
            hour = now / HourSeconds;
            day = Web.Timer.TotalLocalDays(now);
        }
    }

    /// <summary>A listener that fails must not stop the clock.</summary>
    private void Tell(long now, bool isNewHour, bool isNewDay)
    {
        try
        {
            foreach (Alarm alarm in watched) alarm.Compare(now);
            onUpdatedSeconds.Raise(now);
            if (isNewHour) onUpdatedHours.Raise(now / HourSeconds);
            if (isNewDay) onUpdatedLocalDays.Raise(Web.Timer.TotalLocalDays(now));
            if (updateStore.Set(now)) DataUpdateEvent.Notify(updateStore.Keys!);
        }
        catch (Exception fault)
        {
            Log.Error(fault, Object);
        }
    }
}
