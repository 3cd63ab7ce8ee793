/*
 * Holds one motion of a MotionPlayer at a time by setting its speed to 0 at a chosen second. Bind
 * looks the player up once and ties each State to a motion by name; Hold and Resume then share
 * lastPlay, which is -1 while nothing is held. Disabling the component releases the motion too.
 */
using Engine;

namespace Brix;

/// <summary>Freezes the motions of its object in poses that were chosen beforehand.</summary>
public class HoldAnimation : Component
{
    /// <summary>A clip, and the second of it that is held.</summary>
    public sealed class State(string clip, float time)
    {
        public string clip { get; } = clip;
        public float time { get; } = time;

        internal MotionState? state;
        internal float oldSpeed;
    }

    private MotionPlayer? animation;
    private int lastPlay = -1;

    public State[] states { get; set; } = [];

    public void Hold(int index)
    {
        Bind();
        // Comes before lastPlay moves on, or the motion held until now would stay at speed 0. If
        // the new one then proves unusable, nothing is held.
        Resume();
        State held = states[index];
        if (held.state is not { } state)
            throw new InvalidOperationException($"{this} can't hold \"{held.clip}\": its player has no such motion.");
        animation!.Play(held.clip);
        // 0 means that no speed is saved; Resume sets it back to that.
        if (held.oldSpeed == 0) held.oldSpeed = state.Speed;
        state.Speed = 0;
        state.Time = held.time;
        lastPlay = index;
    }

    /// <summary>Lets the held motion go on as fast as before.</summary>
    public void Resume()
    {
        if (lastPlay < 0) return;
        State held = states[lastPlay];
        held.state!.Speed = held.oldSpeed;
        held.oldSpeed = 0;
        lastPlay = -1;
    }

    protected override void OnCreated() => Bind();
    protected override void OnDisabled() => Resume();

    private void Bind()
    {
        // Runs through only once, so states must be filled before; one put in later has no motion.
        if (animation is not null) return;
        animation = Object.Get<MotionPlayer>()
            ?? throw new InvalidOperationException(
                $"{this} has no motions to hold. Give its object a MotionPlayer first.");
        foreach (State held in states) held.state = animation.States.FirstOrDefault(s => s.Name == held.clip);
    }
}
