namespace Engine;

/// <summary>What a timeline does at its end.</summary>
public enum TimelineEnd { Stop, Hold, Loop }

/// <summary>
/// Shows clips at their times: each is told how far it has come while the time lies within it,
/// and once more at its end.
/// </summary>
public sealed class Timeline : Component
{
    private readonly record struct Clip(double Start, double Length, Action<float> Show);

    private sealed record Played(double Start, double End, ITimelineClip Clip)
    {
        public bool Playing { get; set; }

        public bool Holds(double time) => time >= Start && time < End;
    }

    private readonly List<Clip> clips = [];
    private readonly List<Played> played = [];
    private double shown = -1;

    /// <summary>The end of the last clip, in seconds.</summary>
    public double Duration { get; private set; }
    public TimelineEnd End { get; set; }

    /// <summary>Stands still unless its time is set and <see cref="Evaluate"/> is called.</summary>
    public bool Manual { get; set; }

    /// <summary>In seconds. A new time shows with the next frame, or with <see cref="Evaluate"/>.</summary>
    public double Time { get; set; }

    /// <summary>Raised at the end of a timeline that stops there.</summary>
    public SceneEvent Stopped { get; } = new();

    /// <param name="show">Takes the share of the clip that is over, from 0 to 1.</param>
    public void Add(double start, double length, Action<float> show)
    {
        clips.Add(new(start, length, show));
        Duration = Math.Max(Duration, start + length);
    }

    /// <summary>Adds a clip that is told when it begins and ends.</summary>
    public void Add(double start, double length, ITimelineClip clip)
    {
        played.Add(new(start, start + length, clip));
        Duration = Math.Max(Duration, start + length);
    }

    public void Pause() => Enabled = false;

    /// <summary>Goes on from the very moment of the pause.</summary>
    public void Resume()
    {
        Enabled = true;
        Evaluate();
    }

    /// <summary>Shows the present time at once.</summary>
    public void Evaluate()
    {
        double from = shown, to = shown = Time;
        foreach (Clip clip in clips)
        {
            double end = clip.Start + clip.Length;
            if (to < clip.Start || from >= end && to >= end) continue;
            clip.Show(to >= end ? 1 : (float)((to - clip.Start) / clip.Length));
        }
        // One that ends makes room for one that begins.
        LeaveClips(all: false);
        foreach (Played one in played)
        {
            if (!one.Holds(to)) continue;
            if (!one.Playing)
            {
                one.Playing = true;
                one.Clip.OnPlay();
            }
            one.Clip.OnFrame();
        }
    }

    protected override void OnDisabled() => LeaveClips(all: true);

    protected override void OnFrame(float delta)
    {
        if (Manual) return;
        Time += delta;
        bool over = Time >= Duration;
        if (over && End != TimelineEnd.Loop) Time = Duration;
        Evaluate();
        if (!over) return;
        if (End == TimelineEnd.Loop)
        {
            Time = Duration > 0 ? Time % Duration : 0;
            shown = -1;
        }
        else if (End == TimelineEnd.Stop)
        {
            Enabled = false;
            Stopped.Raise();
        }
    }

    private void LeaveClips(bool all)
    {
        foreach (Played one in played)
        {
            if (!one.Playing || !all && one.Holds(Time)) continue;
            one.Playing = false;
            one.Clip.OnPause();
        }
    }
}
