using Engine;

namespace Brix;

/// <summary>
/// Plays the animations of an object whose animator chooses by parameters: each number stands for an event that sets
/// them.
/// </summary>
public partial class PlayAnimator : IAnimation
{
    private Animator animator = null!;
    private int lastAnimation = -1;

    public SceneEvent onPlayAutomatically { get; } = new();
    public Paramater[] paramaters { get; set; } = [];
    public Item[] animations { get; set; } = [];
    public override int LastPlay => lastAnimation;

    /// <summary>Gives an animator's parameter the value that was set for it.</summary>
    public void ApplyParameter(int index) => paramaters[index].Apply!();

    public override void Play(int index)
    {
        animator.Speed = animations[index].speed;
        animations[index].onPlay.Raise();
        lastAnimation = index;
    }

    public override bool PlayAutomatically()
    {
        onPlayAutomatically.Raise();
        return true;
    }

    /// <summary>Counts from the animation's next start on.</summary>
    public override void Speed(int index, float speed) => animations[index].speed = speed;
    public override float GetSpeed(int index) => animations[index].speed;

    public override AnimationCurrent GetCurrent()
    {
        MotionState? state = animator.State;
        return new(state?.Length ?? 0, state?.NormalizedTime ?? 0, animations[lastAnimation].speed);
    }

    protected override void OnCreated()
    {
        animator = Object.Get<Animator>()
            ?? throw new InvalidOperationException($"{this} has nothing to drive. Give its object an Animator first.");
        foreach (Paramater parameter in paramaters) parameter.Bind(animator);
        foreach (Item item in animations) item.speed = 1;
        animator.Player.Moment.Bind(SendEvent);
    }
}
