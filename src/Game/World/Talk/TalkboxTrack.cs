using Engine;

namespace Brix;

/// <summary>A line for a stretch of a timeline, in seconds.</summary>
/// <param name="target">The scene actor who says it. Without one the bubble shows where it stands.</param>
public sealed record TalkboxClip(
    double start, double length, DataReference text, string target = "", bool whisper = false);

/// <summary>The lines that one bubble shows in a timeline. A tap can skip each of them.</summary>
public sealed class TalkboxTrack(Talkbox? bound, params TalkboxClip[] clips)
{
    public void AddTo(Timeline director)
    {
        foreach (TalkboxClip clip in clips)
        {
            director.Object.Get<TimelineBehaviour>()?.AddClip(new(clip.start, clip.length));
            director.Add(clip.start, clip.length, new TalkboxClipBehaviour(clip, bound, director));
        }
    }
}
