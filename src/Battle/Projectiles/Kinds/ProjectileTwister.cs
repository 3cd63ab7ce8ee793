using System.Numerics;
using Engine;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

/// <summary>Wanders after an enemy, and may hit the same creatures again after each interval.</summary>
public sealed class ProjectileTwister : Projectile
{
    private readonly DictionaryObject property = [];
    private float time, step;

    public float speed { get; set; }

    public override float Duration => float.PositiveInfinity;

    /// <summary>Takes over how long it lasts and how often it hits. Once for each life.</summary>
    public void Initialize(DictionaryObject skillProperty)
    {
        property.Add(지속시간, skillProperty.Float(지속시간));
        property.Add(히트간격, skillProperty.Float(히트간격));
    }

    protected override void OnMove()
    {
        base.OnMove();
        TargetCreature ??= Blackboard.Field.FindFarCreature(Transform.Position, float.PositiveInfinity, LayerMask);
        if (TargetCreature is { } target)
        {
            Vector3 way = target.Position - Transform.Position;
            float stride = speed * Clock.FixedStep;
            Transform.Position += way.Length() <= stride ? way : way.Direction() * stride;
        }

        step += Clock.FixedStep;
        if (step >= property.Float(히트간격))
        {
            ClearHitCratures();
            step -= property.Float(히트간격);
        }
        time += Clock.FixedStep;
        if (time >= property.Float(지속시간)) onArrived.Raise();
    }

    protected override void OnRelease()
    {
        base.OnRelease();
        property.Clear();
        time = 0;
        step = 0;
    }
}
