using Engine;

namespace Brix;

/// <summary>The subtitle of that index, for a stretch of a timeline in seconds.</summary>
public sealed record SubtitlesControlClip(double start, double length, int SubtitlesIndex);

/// <summary>The subtitles of a timeline. A tap can skip each of them.</summary>
public sealed class SubtitlesControlTrack(Subtitles? bound, params SubtitlesControlClip[] clips)
{
    public void AddTo(Timeline director)
    {
        foreach (SubtitlesControlClip clip in clips)
        {
            director.Object.Get<TimelineBehaviour>()?.AddClip(new(clip.start, clip.length));
            director.Add(clip.start, clip.length, new SubtitlesControlBehaviour(bound, clip.SubtitlesIndex));
        }
    }

    private sealed class SubtitlesControlBehaviour(Subtitles? subtitles, int index) : ITimelineClip
    {
        public void OnFrame() => subtitles.OrNull()?.OnText(index);

        public void OnPause() => subtitles.OrNull()?.OnDefault();
    }
}
