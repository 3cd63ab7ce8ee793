namespace Engine;

/// <summary>
/// Something that a timeline plays for a stretch of its time. A stretch that is jumped over whole is not played.
/// </summary>
public interface ITimelineClip
{
    /// <summary>The time has entered the clip, or goes on within it after a pause.</summary>
    void OnPlay() { }

    /// <summary>For every moment that is shown within the clip.</summary>
    void OnFrame() { }

    /// <summary>The time has left the clip, or the timeline was paused or switched off within it.</summary>
    void OnPause() { }
}
