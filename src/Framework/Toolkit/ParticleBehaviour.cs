using Engine;

namespace Brix;

/// <summary>Lets effects run out instead of cutting them off, and tells when the last of them is over.</summary>
public sealed class ParticleBehaviour : Component
{
    private EffectRenderer? own;

    /// <summary>The effect on this very object has ended.</summary>
    public SceneEvent onParticleStopped { get; } = new();

    /// <summary>Seconds after which the effects are stopped by themselves; 0 for never.</summary>
    public float postStop { get; set; }
    public List<EffectRenderer> particles { get; set; } = [];
    public SceneEvent onAllStop { get; } = new();

    /// <summary>Looks every frame whether all effects are over.</summary>
    public bool Checking
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value) BehaviourManager.AddEvent(BehaviourManager.Mode.LateFrame, Check);
            else BehaviourManager.RemoveEvent(BehaviourManager.Mode.LateFrame, Check);
        }
    }

    /// <summary>Stops the effects after a delay of game time, or at once.</summary>
    public void PostStop(float delay)
    {
        if (delay == 0) Stop();
        else Run(StopAfter(delay));
    }

    /// <summary>Nothing new comes out; what is there lives on.</summary>
    public void StopEmitting() => Finish();

    /// <summary>The effects end with the round they are in.</summary>
    public void StopLoop() => Finish();

    public void SetSpeed(float speed)
    {
        foreach (EffectRenderer particle in particles) particle.Speed = speed;
    }

    protected override void OnCreated()
    {
        own = Object.Get<EffectRenderer>();
        own?.Ended.Add(onParticleStopped.Raise);
    }

    protected override void OnEnabled()
    {
        if (postStop > 0) PostStop(postStop);
    }

    protected override void OnDestroyed()
    {
        Checking = false;
        own?.Ended.Remove(onParticleStopped.Raise);
    }

    private IEnumerator<Wait?> StopAfter(float delay)
    {
        yield return new Wait.Seconds(delay);
        Stop();
    }

    private void Stop()
    {
        StopEmitting();
        StopLoop();
    }

    private void Finish()
    {
        foreach (EffectRenderer particle in particles) particle.Finish();
        Checking = true;
    }

    private void Check(float _)
    {
        if (particles.Exists(p => p.EnabledInHierarchy)) return;
        Checking = false;
        onAllStop.Raise();
    }
}
