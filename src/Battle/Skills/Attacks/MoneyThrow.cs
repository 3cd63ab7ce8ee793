using System.Numerics;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class MoneyThrowData : SkillData
{
    private const string Level = "돈던지기.LV";

    public override Type BehaviourType => typeof(MoneyThrowBehaviour);

    /// <summary>Leads to the skill's last level.</summary>
    public DataReference endLevel { get; set; }

    /// <summary>Degrees of the fan, from the fewest coins to the most.</summary>
    public RangeFloat angleRange { get; set; }
    public int minCount { get; private set; }
    public int maxCount { get; private set; }

    public override void Initialize()
    {
        base.Initialize();
        minCount = CountAt(0);
        maxCount = CountAt(INumerics.ToLong(endLevel.Value, 0) * 3);
    }

    public float Fan(int count) =>
        angleRange.Lerp(maxCount == minCount ? 0 : (float)(count - minCount) / (maxCount - minCount));

    protected internal override void Read(DictionaryObject record)
    {
        base.Read(record);
        endLevel = DataReference.Parse(record.String("endLevel", null));
        angleRange = record.ConvertValue("angleRange", angleRange);
    }

    private int CountAt(long level) =>
        INumerics.ToInt(propertiesOperations.GetOperation(갯수).Func((key, _) => key == Level ? level : 0L), 0);
}

/// <summary>Throws a fan of coins that stun whom they hit. The player pays for them with his gold.</summary>
public sealed class MoneyThrowBehaviour : SkillRangeInterval
{
    private const float Ahead = 50, Up = 20;

    public override bool IsImmediate => true;

    public override void Impact()
    {
        int count = Properties.Int(갯수), targetLayer = Target!.Team.layerMask;
        float step = count < 2 ? 0 : ((MoneyThrowData)Data).Fan(count) / (count / 2) * (MathF.PI / 180);
        var first = (Projectile)SpawnProjectile()!;
        Vector3 from = first.Transform.Position, way = (from.Heading(goal) * Ahead).SetY(Up);
        Fire(first, from, from + way, targetLayer);
        for (int coin = 1; coin < count; coin++)
        {
            float angle = (coin + 1) / 2 * (coin % 2 == 1 ? -step : step);
            Fire((Projectile)SpawnProjectile()!, from, from + way.RotateYaw(angle), targetLayer);
        }
        BattleHost.MoneyThrow?.Invoke(Owner, count);
        Raise(eSkillEvent.Impact);
    }

    public override IProjectile? SpawnProjectile()
    {
        IProjectile coin = base.SpawnProjectile()!;
        coin.OnHit.Add(OnHit);
        return coin;
    }

    /// <summary>The coin goes for whoever is closest to its line, or else for the farthest.</summary>
    public static void Fire(Projectile projectile, Vector3 from, Vector3 to, int targetLayer)
    {
        projectile.TargetCreature = Blackboard.Field.FindCreature((from, (to - from).Direction()), targetLayer)
            ?? Blackboard.Field.FindFarCreature(from, float.PositiveInfinity, targetLayer);
        projectile.Fire(to);
    }

    public void OnHit(CreatureBehaviour target)
    {
        // A thrower who died meanwhile has no values any more.
        if (Owner.IsDead) return;
        float seconds = Properties.Float(지속시간);
        target.Controller.Transition(BlackboardQ5.Event.스턴, seconds);
        Blackboard.Field.OnBuff(Owner, Data, target, seconds);
    }
}
