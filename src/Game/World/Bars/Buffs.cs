using Engine;

namespace Brix.IdleGame;

/// <summary>The row of icons under a life bar: one for each buff, until its time has run out.</summary>
public sealed class Buffs : Component
{
    private readonly record struct Alram(int image, float time);

    private readonly List<Alram> alrams = new(2);
    private readonly Action<float> step;
    private CreatureBehaviour? creature;

    public Buffs() => step = CountDown;

    /// <summary>The places of the row; a free one holds no picture.</summary>
    public required List<Sprite?> images { get; init; }

    public void Initialize(CreatureBehaviour creature)
    {
        Forget();
        this.creature = creature;
        Blackboard.Field.BuffTargets[creature] = OnBuff;
    }

    /// <param name="another">Who has cast it.</param>
    public void OnBuff(SkillData skill, CreatureBehaviour another, float time)
    {
        if (BuffImage.Find(skill) is not { } sprite) return;
        if (!images.Contains(null)) images.Add(null);
        int free = images.IndexOf(null);
        images[free] = sprite;
        alrams.Add(new(free, time));
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.PhysicsStep, step);
        BehaviourManager.AddEvent(BehaviourManager.Mode.PhysicsStep, step);
    }

    public void Clear()
    {
        images.Clear();
        alrams.Clear();
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.PhysicsStep, step);
    }

    public void Release()
    {
        Clear();
        Forget();
    }

    private void Forget()
    {
        if (creature is not null) Blackboard.Field.BuffTargets.Remove(creature);
        creature = null;
    }

    private void CountDown(float delta)
    {
        for (int i = alrams.Count - 1; i >= 0; i--)
        {
            alrams[i] = alrams[i] with { time = alrams[i].time - delta };
            if (alrams[i].time > 0) continue;
            images[alrams[i].image] = null;
            alrams.RemoveAt(i);
        }
        if (alrams.Count == 0) BehaviourManager.RemoveEvent(BehaviourManager.Mode.PhysicsStep, step);
    }
}
