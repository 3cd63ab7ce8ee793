using Engine;

namespace Brix;

/// <summary>
/// The root of a timeline that a script plays: it takes the main camera, unconfined, and brings its music.
/// </summary>
public sealed class Cutscene : CameraViewport
{
    private TimelineBehaviour? timelineBehaviour;

    public Timeline director { get; private set; } = null!;

    /// <summary>Without one the field's music goes on.</summary>
    public AssetReference music { get; set; }

    /// <summary>Raised when the timeline has reached its end, or is stopped.</summary>
    public SceneEvent onTimelineFinished { get; } = new();

    /// <summary>Jumps to the end of the line that is being shown.</summary>
    public void NextKeyPoint() => timelineBehaviour?.NextPosition();

    /// <summary>Reports the end now. The timeline itself goes on until its object is released.</summary>
    public void Stop()
    {
        director.Stopped.Remove(OnTimelineFinished);
        Stop(nameof(WaitForEnd));
        onTimelineFinished.Raise();
    }

    public void OnTimelineFinished() => onTimelineFinished.Raise();

    public override void OnTopOrder()
    {
        base.OnTopOrder();
        Confine(false);
        if (music.HasKey) SoundManager.Instance?.MusicPlay(music);
    }

    public override void OnReleaseOrder()
    {
        if (music.HasKey) MusicPlay.Current?.PlayStart();
        base.OnReleaseOrder();
        Confine(true);
    }

    protected override void OnCreated()
    {
        director = Object.Get<Timeline>()
            ?? throw new InvalidOperationException($"{this} needs a timeline on its object.");
        if (director.End == TimelineEnd.Stop) director.Stopped.Add(OnTimelineFinished);
        else Run(WaitForEnd(), nameof(WaitForEnd));
        timelineBehaviour = Object.Get<TimelineBehaviour>();
    }

    protected override void OnStarted() => Confine(false);

    private static void Confine(bool on) => CameraConfiner.Instance.OrNull()?.Enabled = on;

    private IEnumerator<Wait?> WaitForEnd()
    {
        // One that loops is past its end when its time has gone back.
        double before;
        do
        {
            before = director.Time;
            yield return null;
        }
        while (director.Time < director.Duration && director.Time >= before);
        OnTimelineFinished();
    }
}
