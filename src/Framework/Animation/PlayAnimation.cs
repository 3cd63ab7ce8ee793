using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// Plays the motions of its object's player by number, in layers if need be, and tells when one has finished.
/// </summary>
public partial class PlayAnimation : IAnimation
{
    /// <summary>Who moves the motions on, and by which time.</summary>
    public enum TimeMode
    {
        /// <summary>The player itself, in game time.</summary>
        Current,
        /// <summary>This component, in real time.</summary>
        Unscaled,
        /// <summary>This component, in real time; they stand still while the game does.</summary>
        UnscaledOrPause,
    }

    private AnimationInfo[] animations = [];
    private AnimationInfo _lastAnimation;
    private int lastPlay = -1;

    public TimeMode update { get; set; }

    /// <summary>The clips that are shown over others, and how strongly.</summary>
    public AnimationLayer[] layers { get; set; } = [];
    public FinishEvent[] finishEvents { get; set; } = [];

    /// <summary>Raised with the clip that has finished.</summary>
    public SceneEvent<string> onAnyFinishEvent { get; } = new();

    public MotionPlayer Animation { get; private set; } = null!;
    public override int LastPlay => lastPlay;

    /// <summary>The clip started last, other than in a layer of its own.</summary>
    public AnimationInfo LastAnimation
    {
        get => _lastAnimation;
        set
        {
            _lastAnimation = value;
            if (value.state is { } state && update != TimeMode.Current) state.NormalizedSpeed = 0;
        }
    }

    /// <summary>The part of <see cref="LastAnimation"/> that has been played.</summary>
    public float Position
    {
        get => _lastAnimation.state?.NormalizedTime ?? 0;
        set
        {
            if (_lastAnimation.state is { } state) state.NormalizedTime = value;
        }
    }

    public AnimationInfo GetInfo(int index) => animations[index];
    public MotionState GetState(int index) => animations[index].state!;

    public override void Play(int index)
    {
        Begin(animations[index], crossFade: false);
        lastPlay = index;
    }

    /// <summary>The clip takes over gently from the pose of the moment.</summary>
    public void CorssFade(int index) => Begin(animations[index], crossFade: true);

    public override bool PlayAutomatically()
    {
        if (!Animation.PlayAutomatically || Animation.Default is not { } clip) return false;
        int index = Array.FindIndex(animations, a => a.name == clip);
        if (index < 0) return false;
        LastAnimation = animations[index];
        Animation.Play(clip);
        Watch(animations[index]);
        return true;
    }

    public override void Speed(int index, float speed) => GetState(index).Speed = speed;
    public override float GetSpeed(int index) => GetState(index).Speed;

    public override AnimationCurrent GetCurrent()
    {
        MotionState state = GetState(lastPlay);
        return new(state.Length, state.NormalizedTime, state.Speed);
    }

    public void StopAndKeepRotaion()
    {
        Quaternion rotation = Transform.Rotation;
        Animation.Stop();
        Transform.Rotation = rotation;
    }

    protected override void OnCreated()
    {
        Animation = Object.Get<MotionPlayer>()
            ?? throw new InvalidOperationException(
                $"{this} has no motions to play. Give its object a MotionPlayer first.");
        animations = [.. Animation.States.Select(Describe)];
        layerOnFinishs = new Routine?[1 + animations.Max(a => (int?)a.layer.layer).GetValueOrDefault()];
        Animation.Moment.Bind(SendEvent);
    }

    protected override void OnEnabled()
    {
        PlayAutomatically();
        if (update != TimeMode.Current) BehaviourManager.AddEvent(PumpMode, Advance);
    }

    protected override void OnDisabled()
    {
        if (update != TimeMode.Current) BehaviourManager.RemoveEvent(PumpMode, Advance);
        foreach (Routine? watch in layerOnFinishs) Stop(watch);
        Array.Clear(layerOnFinishs);
    }

    private BehaviourManager.Mode PumpMode =>
        update == TimeMode.Unscaled ? BehaviourManager.Mode.UnscaledTime : BehaviourManager.Mode.UnscaledOrPause;

    private void Advance(float seconds)
    {
        if (_lastAnimation.state is { Playing: true } state) state.Time += seconds;
    }

    private AnimationInfo Describe(MotionState state)
    {
        string clip = state.Name;
        Action? finish = Array.Find(finishEvents, f => f.clip == clip).onFinish is { } own ? own.Raise : null;
        if (onAnyFinishEvent.HasBound) finish += () => onAnyFinishEvent.Raise(clip);
        return new(clip, state, Array.Find(layers, l => l.clip == clip), finish);
    }

    private void Begin(in AnimationInfo info, bool crossFade)
    {
        MotionState state = info.state!;
        if (info.layer.clip is not null)
        {
            state.Layer = info.layer.layer;
            state.Weight = info.layer.weight;
            Animation.Play(info.name);
        }
        else
        {
            LastAnimation = info;
            if (crossFade) Animation.CrossFade(info.name);
            else Animation.Play(info.name);
        }
        state.NormalizedTime = 0;
        Watch(info);
    }
}
