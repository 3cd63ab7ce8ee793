using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>A rain: for a while it drops one projectile after the other on random places around its goal.</summary>
public sealed class ProjectileMeteor : ProjectileGroup
{
    private const float Dry = -1;

    private float time = Dry, stepTime;
    private readonly SkillSteps rain = new();

    public float duration { get; set; } = 3;

    /// <summary>Seconds between two meteors.</summary>
    public float step { get; set; } = .3f;
    public float radius { get; set; } = 2;
    public SceneEvent onEnd { get; } = new();

    public bool IsRaining => time != Dry;

    public override void Fire(Vector3 goal)
    {
        // The meteors start from places above the group.
        Transform.Position = this.goal = goal.SetY(0);
        time = 0;
        stepTime = step;
        FireFixedRandom(Objects.Count);
        rain.Start(Object, Rain, OnEnd);
    }

    public override void FireFixedRandom(int endIndex)
    {
        int drawn = SharedRandom.Index(endIndex + 1);
        if (Objects.Count == 0) return;
        SpawnProjectile(drawn % Objects.Count).Fire(goal + (SharedRandom.InsideUnitCircle * radius).GetXYZ(0));
    }

    public void OnEnd()
    {
        if (!IsRaining) return;
        time = Dry;
        rain.Stop();
        onEnd.Raise();
    }

    public override void Release()
    {
        OnEnd();
        base.Release();
    }

    private void Rain()
    {
        stepTime -= Clock.FixedStep;
        if (stepTime <= 0)
        {
            stepTime += step;
            FireFixedRandom(Objects.Count);
        }
        time += Clock.FixedStep;
        if (time >= duration) OnEnd();
    }
}
