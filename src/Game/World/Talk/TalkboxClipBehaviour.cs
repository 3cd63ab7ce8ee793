using Engine;

namespace Brix;

/// <summary>Keeps a bubble open, over its actor, while a talk clip plays.</summary>
internal sealed class TalkboxClipBehaviour(TalkboxClip clip, Talkbox? talkbox, Timeline director) : ITimelineClip
{
    private double lastTime = -1;
    private SceneActor? actor;
    private bool shown;

    public void OnPlay()
    {
        if (director.Time == lastTime || !talkbox.Alive()) return;
        if (SceneActor.Actors.TryGetValue(clip.target, out actor))
        {
            // The actor has its place of this frame only after all else has moved.
            shown = false;
            BehaviourManager.AddEvent(BehaviourManager.Mode.LateFrame, Follow);
            return;
        }
        talkbox.Show(clip.text.Get(""));
        (clip.whisper ? talkbox.onWhisper : talkbox.onNormal).Raise();
    }

    public void OnPause()
    {
        actor = null;
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.LateFrame, Follow);
        if (BehaviourManager.ApplicationQuit || !director.Alive) return;
        lastTime = director.Time;
        talkbox?.Close();
    }

    private void Follow(float _)
    {
        if (!actor.Alive() || !talkbox.Alive()) return;
        if (shown)
        {
            talkbox.UpdatePosition(actor.TalkboxPosition);
            return;
        }
        shown = true;
        talkbox.Show(actor.TalkboxPosition, clip.text.Get(""), actor.ModelName);
        if (clip.whisper) talkbox.onWhisper.Raise();
    }
}
