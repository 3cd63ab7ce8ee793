namespace Brix;

/// <summary>Holds a player in its pose, and lets it go on as fast as before.</summary>
public struct AnimationPause
{
    private float speed;
    private int state;
    private IAnimation? animation;

    public readonly bool IsPause => animation is not null && animation.GetSpeed(state) == 0;

    public void Pause(IAnimation? player)
    {
        // A player that has played nothing by number has nothing to hold.
        animation = player is { LastPlay: >= 0 } ? player : null;
        if (animation is null) return;
        state = animation.LastPlay;
        speed = animation.GetSpeed(state);
        animation.Speed(state, 0);
    }

    /// <summary>False when nothing was paused.</summary>
    public bool Resume()
    {
        if (animation is null) return false;
        animation.Speed(state, speed);
        animation = null;
        return true;
    }
}
