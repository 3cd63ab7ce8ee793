using Engine;

namespace Brix;

/// <summary>Skips the rest of what a timeline is showing.</summary>
public sealed class TimelineBehaviour : Component
{
    private readonly SortedList<double, RangeDouble> keyPositions = [];
    private Timeline? player;

    /// <summary>Marks a stretch that can be skipped. One with the same start replaces the earlier.</summary>
    public void AddClip(RangeDouble clip) => keyPositions[clip.start] = clip;

    /// <summary>
    /// Goes to the end of the stretch that is being shown; never out of one that begins the timeline.
    /// </summary>
    public void NextPosition()
    {
        if (player is null) return;
        foreach (RangeDouble clip in keyPositions.Values)
        {
            if (!clip.IsContains(player.Time)) continue;
            if (clip.start == 0) return;
            player.Time = clip.end;
            if (player.Manual) player.Evaluate();
            return;
        }
    }

    protected override void OnCreated() => player = Object.Get<Timeline>();
}
