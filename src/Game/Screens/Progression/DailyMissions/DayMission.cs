using Brix.UI;
using Engine;
using static Brix.Server.BlackboardNet;

namespace Brix;

/// <summary>The row of the daily mission that its object is named after. It follows the mission's record.</summary>
public sealed class DayMission : Component
{
    public enum State { None = -1, Progress, Clear, Ads, Confirm }

    public readonly record struct StateEvent(State state, SceneEvent onEvent);

    public required Progress progressBar { get; init; }
    public required Label progressText { get; init; }
    public required WatchAds Advert { get; init; }
    public List<StateEvent> events { get; } = [];

    /// <summary>Raised with the mission's entry of the table, for what never changes.</summary>
    public SceneEvent<DictionaryReader> onMission { get; } = new();

    /// <summary>Raised with whether what the row shows was done on an earlier day.</summary>
    public SceneEvent<bool> onDateElapsed { get; } = new();

    /// <summary>Raised with whether the record itself says "reached": only then does the rule pay.</summary>
    public SceneEvent<bool> onRecorded { get; } = new();

    public State state
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            events.Find(entry => entry.state == value).onEvent?.Raise();
        }
    } = State.None;

    private DictionaryReader Mission => Tables.Of("MissionsDay").Dictionary(Object.Name);

    private string[] RecordPath => ["User", "미션", "일일", Object.Name];

    public void Refresh() => OnUpdatedPoint(Table.DataFind(Data.Root, 0, RecordPath));

    /// <param name="record">The count or the state, and when it last changed.</param>
    public void OnUpdatedPoint(object? record)
    {
        ListReader list = record as ListObject;
        var condition = (DataCondition)Mission["조건"]!;
        long value = list.Long(0), goal = INumerics.ToLong(condition.SrcNumber, 0);
        onRecorded.Raise(value == MissionState.Clear);
        if (value >= 1 && condition.True) value = MissionState.Clear;

        bool earlier = Web.Timer.IsLocalAnotherDay(list.Long(1));
        onDateElapsed.Raise(earlier && value is not 0 and >= MissionState.Clear);
        if (earlier && value < MissionState.Clear) value = 0;

        State now = value switch
        {
            MissionState.Clear => State.Clear,
            MissionState.Ads => State.Ads,
            MissionState.Complete => State.Confirm,
            _ => State.Progress,
        };
        (progressBar.Value, long count) = now == State.Progress ? ((float)value / goal, value) : (1, goal);
        progressText.Text = $"{count}/{goal}";
        state = now;
    }

    protected override void OnCreated()
    {
        Advert.ID = Object.Name;
        onMission.Raise(Mission);
    }

    protected override void OnEnabled()
    {
        Refresh();
        DataUpdateEvent.Add(OnUpdatedPoint, RecordPath);
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(OnUpdatedPoint, RecordPath);
}
