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
        animation = player;
        if (player is null) return;
        state = player.LastPlay;
        speed = player.GetSpeed(state);
        player.Speed(state, 0);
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
